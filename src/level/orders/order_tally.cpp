#include "level/orders/order_tally.h"

#include <algorithm>
#include <utility>

#include "engine/animation/rig_player.h"
#include "events/event_manager.h"
#include "level/guests/guest.h"
#include "level/orders/order_asset.h"

namespace Corvane {

void OrderTally::Describe(engine::Type<OrderTally>& type) {
  type.Field("order", &OrderTally::orders).Field("smiling", &OrderTally::smiling).Call("Renew", &OrderTally::Renew);
  Hears(type, &OrderTally::OnStateChange);
}

void OrderTally::OnActivate() {
  for (const auto& child : Object().Children()) child->SetActive(false);
  late.clear();
}

void OrderTally::Renew() {
  const auto next = std::exchange(late, {});
  OnActivate();
  for (const std::string& skin : next) Add(skin);
}

void OrderTally::OnStateChange(const Order::StateChange& change) {
  if (change.state != Order::State::COMPLETE || !std::ranges::count(orders, change.order->asset)) return;
  if (smiling && change.order->guest && !change.order->guest->isSmiling) return;
  const Guest* guest = change.order->guest.Get();
  const auto* body = guest ? guest->InChildren<engine::RigPlayer>() : nullptr;
  Add(body ? body->Skin() : "");
}

void OrderTally::Add(const std::string& skin) {
  const auto children = Object().Children();
  const auto next = std::ranges::find_if(children, [](const auto& child) { return !child->ActiveSelf(); });
  if (next == children.end()) return late.push_back(skin);
  auto* likeness = (*next)->InChildren<engine::RigPlayer>(engine::Inactive::Include);
  if (likeness && !skin.empty()) likeness->SetSkin(skin);
  (*next)->SetActive(true);
}

}  // namespace Corvane
