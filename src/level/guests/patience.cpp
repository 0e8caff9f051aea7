/*
 * Merges the patience modifiers found on an object into one, stage by stage, and lets the guest's
 * current order know whenever such a component is switched on or off. Get starts from a default
 * modifier, so an object without any yields just that.
 */
#include "level/guests/patience.h"

#include "level/guests/guest.h"

namespace Corvane {

void Patience::PatienceMod::Describe(engine::Type<PatienceMod>& type) {
  type.Field("fast", &PatienceMod::fast).Field("medium", &PatienceMod::medium).Field("slow", &PatienceMod::slow);
}

// Puts plain stage lengths into the first value of each modifier, so that they can be multiplied
// with other modifiers and read back by Times.
Patience::PatienceMod::PatienceMod(const Order::TimeConfig& times)
    : fast{times.fast, 0, 0, 0}, medium{times.medium, 0, 0, 0}, slow{times.slow, 0, 0, 0} {}

Order::TimeConfig Patience::PatienceMod::Times() const {
  return {fast.Calculate(), medium.Calculate(), slow.Calculate()};
}

Patience::PatienceMod Patience::PatienceMod::operator*(const PatienceMod& other) const {
  PatienceMod both;
  both.fast = fast * other.fast;
  both.medium = medium * other.medium;
  both.slow = slow * other.slow;
  return both;
}

Patience& Patience::PatienceMod::Apply(engine::SceneObject& target) const {
  Patience& added = target.Add<Patience>();
  added.patience = *this;
  return added;
}

void Patience::Describe(engine::Type<Patience>& type) { type.Field("patience", &Patience::patience); }

Patience::PatienceMod Patience::Get(const engine::SceneObject& target) {
  PatienceMod all;
  for (const auto& component : target.Components())
    if (const auto* one = engine::SceneObject::As<Patience>(*component)) all = all * one->patience;
  return all;
}

void Patience::TellGuest() {
  // Inactive parents count too, so a guest that is switched off is still found. Without an order
  // there is nobody to tell.
  Guest* guest = InParents<Guest>(engine::Inactive::Include);
  if (guest && guest->order) guest->order->OnPatienceChanged();
}

}  // namespace Corvane
