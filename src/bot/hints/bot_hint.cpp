#include "bot/hints/bot_hint.h"

#include "bot/taps/click_helper.h"
#include "hotel/places/waypoint.h"

namespace Corvane {

void BotHint::ProcessAll(ExecOrder order) {
  for (BotHint* hint : engine::AtWork<BotHint>::All())
    if (hint->execOrder == order) hint->Process();
}

void ClickChildColliderBotHint::Describe(engine::Type<ClickChildColliderBotHint>& type) {
  type.Base<BotHint>()
      .Field("objectWayPointTag", &ClickChildColliderBotHint::objectWayPointTag)
      .Field("decision", &ClickChildColliderBotHint::decision);
}

// What is to be tapped may come and go while a level is played.
void ClickChildColliderBotHint::Process() {
  const engine::SceneObject* target = Waypoint::TryGetEnabledFast(objectWayPointTag);
  if (target && decision && decision->IsTrue()) ClickHelper::ClickSceneObject(*target);
}

}  // namespace Corvane
