/*
 * Counts served orders by showing children of its object, where an inactive child is a free place.
 * A state change to COMPLETE for one of the listed assets leads to Add, which fills the first free
 * place or, when there is none, puts the guest on the late list. Renew frees places and then sends
 * the late ones through Add again. A flight only changes where a child is seen on its way, not
 * which place it takes.
 */
#include "level/orders/order_tally.h"

#include <algorithm>
#include <utility>

#include "engine/animation/rig_player.h"
#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "level/guests/guest.h"
#include "level/orders/order_asset.h"

namespace Corvane {

void OrderTally::Describe(engine::Type<OrderTally>& type) {
  type.Field("order", &OrderTally::orders)
      .Field("page", &OrderTally::page)
      .Field("flight", &OrderTally::flight)
      .Field("wait", &OrderTally::wait)
      .Field("beside", &OrderTally::beside)
      .Call("Renew", &OrderTally::Renew);
  Hears(type, &OrderTally::OnStateChange);
}

void OrderTally::OnActivate() {
  // All are at their places again.
  for (const engine::Tween& one : std::exchange(flights, {})) one.Complete();
  for (const auto& child : Object().Children()) child->SetActive(false);
  late.clear();
}

void OrderTally::Renew() {
  // Taken out first, since OnActivate clears the list and Add may fill it again while these are
  // being placed.
  const auto next = std::exchange(late, {});
  if (page == 0) OnActivate();
  // Hidden children go to the end, so the next oldest is in front for the next round. With
  // children A B C D E and a page of 2, the order becomes C D E A B, and A and B are free. A page
  // above 0 needs at least one child.
  for (int i = 0; i < page; ++i) {
    engine::SceneObject& oldest = *Object().Children().front();
    oldest.SetActive(false);
    oldest.ToLast();
  }
  for (const Served& guest : next) Add(guest);
}

void OrderTally::OnStateChange(const Order::StateChange& change) {
  if (change.state != Order::State::COMPLETE || !std::ranges::count(orders, change.order->asset)) return;
  const Guest* guest = change.order->guest.Get();
  // An order whose guest is gone still counts; without a skin the child keeps the look it has.
  if (!guest) return Add({});
  const auto* body = guest->InChildren<engine::RigPlayer>();
  Add({body ? body->Skin() : "", guest->Object().Position()});
}

void OrderTally::Add(const Served& guest) {
  const auto children = Object().Children();
  const auto next = std::ranges::find_if(children, [](const auto& child) { return !child->ActiveSelf(); });
  if (next == children.end()) return late.push_back(guest);
  engine::SceneObject& child = **next;
  auto* likeness = child.InChildren<engine::RigPlayer>(engine::Inactive::Include);
  if (likeness && !guest.skin.empty()) likeness->SetSkin(guest.skin);
  if (flight > 0) {
    // The home must be read before the child is moved to the guest, as it is where the flight
    // ends. The child is shown only after that, so it first appears beside the guest.
    const engine::Vec3 place = child.LocalPosition();
    child.SetPosition(guest.place + engine::Vec3{beside.x, beside.y, 0});
    flights.push_back(engine::MoveLocalTo(child, place, flight).Ease(engine::Easing::InOutQuad).Delay(wait).Play());
  }
  child.SetActive(true);
}

}  // namespace Corvane
