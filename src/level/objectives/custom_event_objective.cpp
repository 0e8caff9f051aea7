/*
 * Counts down each time the level's behavior tree raises a named event, and announces every new
 * count.
 */
#include "level/objectives/custom_event_objective.h"

#include "configuration/level_info.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_director.h"

namespace Corvane {

void ICustomEventObjective::Reload(const LevelInfo& level) {
  count = maxCount = level.custom.count;
  eventName = level.custom.eventName;
  // An unknown name gives None, which keeps the objective inactive.
  if (!engine::ReadEnum(eventName, type)) type = ObjectiveType::None;
}

void ICustomEventObjective::Start() {
  // Keeps a second Start from listening twice.
  StopListening();
  const LevelDirector* director = LevelDirector::Instance();
  heard = director ? director->Behavior() : nullptr;
  // Kept apart because SetEventName may change the other name while this one is still needed to
  // stop listening.
  heardEvent = eventName;
  if (heard) heard->Listen(heardEvent, this, &ICustomEventObjective::OnCustomEvent);
}

void ICustomEventObjective::StopListening() {
  if (heard) heard->Unlisten(heardEvent, this, &ICustomEventObjective::OnCustomEvent);
  heard = nullptr;
}

void ICustomEventObjective::SetCount(int value) {
  count = value;
  EventManager::Fire(Objective_OnCustomCountChange{count});
  EventManager::Fire(Objective_Update{type});
}

}  // namespace Corvane
