#include "level/orders/order_tally.h"

#include <algorithm>

#include "engine/animation/rig_player.h"
#include "events/event_manager.h"
#include "level/guests/guest.h"
#include "level/orders/order_asset.h"

namespace Corvane {

void OrderTally::Describe(engine::Type<OrderTally>& type) {
  type.Field("order", &OrderTally::orders).Field("smiling", &OrderTally::smiling);
  Hears(type, &OrderTally::OnStateChange);
}

void OrderTally::OnActivate() {
  for (const auto& child : Object().Children()) child->SetActive(false);
}

void OrderTally::OnStateChange(const Order::StateChange& change) {
  if (change.state != Order::State::COMPLETE || !std::ranges::count(orders, change.order->asset)) return;
  if (smiling && change.order->guest && !change.order->guest->isSmiling) return;
  Add(change.order->guest.Get());
}

void OrderTally::Add(Guest* guest) {
  using engine::RigPlayer;
  const auto children = Object().Children();
  const auto next = std::ranges::find_if(children, [](const auto& child) { return !child->ActiveSelf(); });
  if (next == children.end()) return;
  auto* body = guest ? guest->InChildren<RigPlayer>() : nullptr;
  if (auto* likeness = (*next)->InChildren<RigPlayer>(engine::Inactive::Include); likeness && body)
    likeness->SetSkin(body->Skin());
  (*next)->SetActive(true);
}

}  // namespace Corvane
