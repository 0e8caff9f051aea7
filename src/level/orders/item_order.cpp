/*
 * Lets a guest wait for a thing and take it when it arrives. InitBehavior sets the guest's
 * receiver to the accepted kinds and listens to its onDone; the handler then keeps the item
 * together with its bonus, which GetReward adds to the gold. OnEnd undoes the listening and
 * consumes the item, so both calls belong together. The variant order accepts further kinds and
 * pays another bonus for the one that came.
 */
#include "level/orders/item_order.h"

#include "engine/collections/pick.h"
#include "engine/scene/scenes.h"
#include "engine/tree/behavior_tree.h"
#include "engine/tree/tree_asset.h"
#include "hotel/places/room_base.h"
#include "level/guests/generosity.h"
#include "level/guests/guest.h"
#include "level/items/item.h"
#include "level/rooms/suite.h"
#include "level/stations/item_consumer.h"

namespace Corvane {

using engine::Ref;

Interactable* OrderItem::Interactable() const { return itemReceiver.Get(); }

// Needs the guest and the accepted kinds in place, so it has to run after CreateOrder has filled
// the order.
void OrderItem::InitBehavior(engine::BehaviorTree& routine) {
  RoutineOrder::InitBehavior(routine);
  item = nullptr;
  itemReceiver = guest->itemReceiver;
  if (itemReceiver) {
    // The item stays in the guest's slot until OnEnd consumes it.
    itemReceiver->dontConsume = true;
    // Accepted is virtual, so a variant's further kinds get in here as well.
    itemReceiver->Accept(Accepted());
    itemReceiver->onDone.Add(this, &OrderItem::Receive);
    itemReceiver->servantRole = servant;
  } else {
    engine::Log::Error("{} has nothing to receive {} with", guest->Object().Path(), itemType.key);
  }
  FindLocation(routine);
}

// Where the guest waits for it: unless the behaviour knows a place, in its suite.
void OrderItem::FindLocation(engine::BehaviorTree& routine) const {
  engine::VariableTable& variables = routine.Variables();
  // Only a tree that declares "location" and has left it empty is given one.
  if (!variables.Has("location") || variables.Read<Ref<engine::SceneObject>>("location")) return;
  Ref<engine::SceneObject> place;
  if (Suite* suite = guest->GetSuite()) {
    place = suite->Object();
  } else if (engine::BehaviorTree* life = guest->LogicBehavior(); life && life->Variables().Has("suite")) {
    place = life->Variables().Read<Ref<engine::SceneObject>>("suite");
  }
  // Neither the guest nor its life knows a suite, so any room will do. Without rooms the variable
  // is updated with an empty reference.
  if (!place) {
    engine::Log::Warning("Gran-gran eats wherever she wants!");
    const auto rooms = engine::Scenes::Get().All<RoomBase>();
    if (!rooms.empty()) place = engine::PickAny(rooms)->Object();
  }
  variables.Update("location", place);
}

// The receiver is on only while the order can be served or is in service, and past completion only
// if the asset leads on; an expired or cancelled order switches it off. The door is opened here
// but closed in OnEnd.
void OrderItem::OnStateChange() {
  if (!itemReceiver || !guest) return;  // Both go with the hotel, and one of them first.
  const bool isOpen = GetState() == State::SERVABLE || GetState() == State::IN_SERVICE;
  const bool isComplete = GetState() == State::COMPLETE;
  // What comes next is not known yet.
  if (isComplete) itemReceiver->Accept({});
  itemReceiver->Object().SetActive(isOpen || (isComplete && asset && asset->leadsOn));
  if (Suite* suite = guest->GetSuite(); suite && isOpen) suite->SetDoorOpen(true);
}

// The routine hears of the delivery even when there is no item. Without a slot the item's bonus
// still counts, but the item is not kept, and OnEnd has nothing to consume.
void OrderItem::OnItemReceived(const ItemType&, Item* received) {
  if (guest->RoutineBehavior()) guest->RoutineBehavior()->SendEvent("item-received");
  if (!received) return;
  bonus = {};
  received->Object().Each<Generosity>(engine::Inactive::Include, [this](Generosity& one) { bonus.Apply(one.bonus); });
  if (!guest->itemSlot) return;
  item = received;
  engine::SceneObject& object = received->Object();
  // The parent comes first, as the position, rotation and scale below are relative to the slot.
  object.SetParent(guest->itemSlot.Get(), engine::Keep::Local);
  object.SetLocalPosition({});
  object.SetLocalRotation(0);
  object.SetLocalScale(received->scale);
  object.SetActive(true);
}

// Payment calls this on completion, so the item has to be received before the order is set to
// COMPLETE.
Order::OrderReward OrderItem::GetReward() {
  OrderReward reward = Order::GetReward();
  reward.Gold.Apply(bonus);
  return reward;
}

void OrderItem::OnEnd() {
  if (itemReceiver) {
    itemReceiver->onDone.Remove(this, &OrderItem::Receive);
    itemReceiver->Accept({});
  }
  if (Suite* suite = guest ? guest->GetSuite() : nullptr) suite->SetDoorOpen(false);
  if (item) item->Consume();
}

void OrderItemAsset::Describe(engine::Type<OrderItemAsset>& type) {
  type.Base<GuestRoutineOrder>().Field("itemType", &OrderItemAsset::itemType);
}

std::shared_ptr<Order> OrderItemAsset::CreateOrder(Guest& guest) {
  auto order = MakeRoutine(guest);
  order->itemType = itemType;
  return order;
}

// The main kind comes first, then the variants, whose map must have been set by CreateOrder.
std::vector<ItemType> OrderItemVariant::Accepted() const {
  std::vector<ItemType> all = OrderItem::Accepted();
  for (const auto& [type, bonus] : *variants) all.push_back(type);
  return all;
}

void OrderItemVariant::OnItemReceived(const ItemType& type, Item* item) {
  OrderItem::OnItemReceived(type, item);
  itemReceived = type;
}

// A kind without an entry in the map, as the main one may be, earns no more than the item's own
// bonus.
Order::OrderReward OrderItemVariant::GetReward() {
  OrderReward reward = OrderItem::GetReward();
  if (const Modifier* ofVariant = variants->Find(itemReceived)) reward.Gold.Apply(*ofVariant);
  return reward;
}

void OrderItemVariantAsset::Describe(engine::Type<OrderItemVariantAsset>& type) {
  type.Base<GuestRoutineOrder>()
      .Field("itemType", &OrderItemVariantAsset::itemType)
      .Field("variants", &OrderItemVariantAsset::variants);
}

std::shared_ptr<Order> OrderItemVariantAsset::CreateOrder(Guest& guest) {
  auto order = MakeRoutine(guest);
  order->itemType = itemType;
  // The order points into the asset's map without a copy, so the asset must outlive it.
  order->variants = &variants;
  return order;
}

}  // namespace Corvane
