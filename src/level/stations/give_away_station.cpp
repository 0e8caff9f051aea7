/*
 * Delivers items directly to the order of the guest who is current in the queue. Both ways in look
 * that order up through CurrentOrder and do nothing without one. GiveAway passes on a mere type,
 * while GiveAwayFrom takes a real object from a pool and leaves a balloon in the guest's hand.
 */
#include "level/stations/give_away_station.h"

#include "engine/collections/object_pool.h"
#include "hotel/decorations/balloon.h"
#include "level/guests/guest.h"
#include "level/guests/guest_queue.h"
#include "level/items/item.h"
#include "level/orders/item_order.h"
#include "level/staff/hint.h"

namespace Corvane {

void GiveAwayStation::Describe(engine::Type<GiveAwayStation>& type) {
  type.Field("queue", &GiveAwayStation::queue)
      .Call("GiveAway", &GiveAwayStation::GiveAway)
      .Call("GiveAwayFrom", &GiveAwayStation::GiveAwayFrom);
}

// Null without a queue, without a current guest, or when the guest's order is of another kind,
// which the cast sorts out.
std::shared_ptr<OrderItem> GiveAwayStation::CurrentOrder() const {
  engine::SceneObject* object = queue ? queue->Current() : nullptr;
  const Guest* guest = object ? object->Get<Guest>() : nullptr;
  return guest ? std::dynamic_pointer_cast<OrderItem>(guest->order) : nullptr;
}

void GiveAwayStation::GiveAway(const ItemType& type) {
  if (auto order = CurrentOrder()) order->OnItemReceived(type, nullptr);
}

void GiveAwayStation::GiveAwayFrom(engine::Ref<engine::ObjectPool> pool) {
  // Looked up before the pool is touched, so nothing is taken from it in vain.
  auto order = CurrentOrder();
  if (!order || !pool) return;
  engine::SceneObject& object = pool->Get();
  Item* item = object.Get<Item>();
  if (!item) return;
  // The hand is the parent of the guest's item slot. If there is none, a balloon is delivered like
  // anything else.
  engine::SceneObject* hand = order->guest && order->guest->itemSlot ? order->guest->itemSlot->Parent() : nullptr;
  if (object.Get<Balloon>() && hand) {
    // It stays in the guest's hand, and is no longer anything that is used up.
    object.SetParent(hand, engine::Keep::Local);
    object.SetLocalPosition({});
    object.SetActive(true);
    // The order gets only the type, so the object is not handed to it. This has to come before
    // Destroy, as the type is read from the item.
    order->OnItemReceived(item->type, nullptr);
    item->Destroy();
  } else {
    order->OnItemReceived(item->type, item);
  }
  // What was given away is no longer something that can be fetched.
  if (auto* hint = object.Get<Hint>()) hint->Destroy();
}

}  // namespace Corvane
