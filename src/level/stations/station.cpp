/*
 * Shows or hides a station's object as levels are prepared and left. Both events end in SetNeeded,
 * which stores the answer and applies it through Show.
 */
#include "level/stations/station.h"

#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/places/waypoint.h"
#include "level/flow/level_director.h"

namespace Corvane {

void Station::Describe(engine::Type<Station>& type) {
  type.Base<UpgradeableObjectBase>().Field("thing", &Station::thing).Field("onlyInLevels", &Station::onlyInLevels);
}

void Station::OnCreate() {
  isNeeded = !onlyInLevels;
  EventManager::Subscribe(this, &Station::OnLevelPrepare);
  EventManager::Subscribe(this, &Station::OnLevelOut);
}

void Station::OnLevelPrepare(const Level_Prepare&) {
  const LevelDirector* director = LevelDirector::Instance();
  const Waypoint* name = thing ? thing->Get<Waypoint>() : nullptr;
  // An object without a waypoint is always needed; one with a waypoint needs a director who asks
  // for its tag.
  SetNeeded(!name || (director && director->Needs(name->tag)));
}

void Station::SetNeeded(bool value) {
  isNeeded = value;
  Show();
}

void Station::Show() {
  if (thing) thing->SetActive(isNeeded && (upgradeId.empty() || tier >= 0));
}

}  // namespace Corvane
