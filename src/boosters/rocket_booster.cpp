/*
 * Answers the spending of a rocket by renewing the orders of the guests who can be served, and
 * then invokes onRocket on the RocketBooster components in the scenes.
 */
#include "boosters/rocket_booster.h"

#include "boosters/booster_name.h"
#include "engine/scene/scenes.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "level/guests/guest.h"

namespace Corvane {

void RocketBooster::Describe(engine::Type<RocketBooster>& type) {
  type.Field("onRocket", &RocketBooster::onRocket);
  Hears(type, &RocketBooster::OnBoosterSpent);
}

void RocketBooster::Use() {
  for (Guest* guest : engine::AtWork<Guest>::All()) {
    if (!guest->IsServable()) continue;
    guest->order->Renew();
    // IgnoreRocket holds back only the happy emote; the order has been renewed by then.
    if (!guest->IgnoreRocket) guest->PlayEmote(Character::Emote::Happy);
  }
  for (RocketBooster* one : engine::Scenes::Get().All<RocketBooster>()) one->onRocket.Invoke(one->Object());
}

void RocketBooster::OnBoosterSpent(const Booster_Spent& event) {
  if (event.BoosterName == BoosterName::Rocket) Use();
}

}  // namespace Corvane
