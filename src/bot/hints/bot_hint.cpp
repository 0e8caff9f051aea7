#include "bot/hints/bot_hint.h"

#include "bot/taps/click_helper.h"
#include "hotel/places/waypoint.h"
#include "level/guests/guest.h"
#include "level/orders/order_asset.h"

namespace Corvane {

void BotHint::ProcessAll(ExecOrder order) {
  for (BotHint* hint : engine::AtWork<BotHint>::All())
    if (hint->execOrder == order) hint->Process();
}

void CompanyBotHint::Describe(engine::Type<CompanyBotHint>& type) {
  type.Field("order", &CompanyBotHint::order).Field("count", &CompanyBotHint::count);
}

bool CompanyBotHint::AdvisesToWait(const Order& order) {
  if (order.lacksCompany) return true;
  if (order.GetSpeed() != Order::Speed::FAST || order.DecayWarning()) return false;
  return engine::AtWork<CompanyBotHint>::First([&](const CompanyBotHint& hint) {
    if (hint.order != order.asset) return false;
    const auto guests = engine::AtWork<Guest>::All();
    return std::ranges::count_if(guests, [&](const Guest* guest) {
             return guest->IsServable() && guest->order->asset == hint.order;
           }) < hint.count;
  });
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
