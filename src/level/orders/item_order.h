/*
 * Declares orders for things that are brought to a guest, and the assets that create them. An
 * asset copies its item type into each new order; the order then takes what the guest's receiver
 * reports, and works the item's bonus into the reward. The variant pair does the same for several
 * kinds.
 */
#pragma once

#include "level/items/item_type.h"
#include "level/orders/order_asset.h"

namespace Corvane {

class Item;
class ItemConsumerVariant;

/// Something that is to be brought to the guest.
class OrderItem : public RoutineOrder {
 public:
  virtual void OnItemReceived(const ItemType& type, Item* item);

  // The qualifier is needed, as the bare name means this method inside the class.
  Corvane::Interactable* Interactable() const override;
  void InitBehavior(engine::BehaviorTree& routine) override;
  OrderReward GetReward() override;
  void OnEnd() override;

  ItemType itemType;

 protected:
  /// All that the guest takes.
  virtual std::vector<ItemType> Accepted() const { return {itemType}; }
  void OnStateChange() override;

 private:
  // Passes the receiver's report on to the virtual handler, so that a variant can note the kind as
  // well.
  void Receive(ItemType type, engine::Ref<Item> received) { OnItemReceived(type, received.Get()); }
  void FindLocation(engine::BehaviorTree& routine) const;

  engine::Ref<ItemConsumerVariant> itemReceiver;
  engine::Ref<Item> item;  ///< What was brought.
  // Gathered anew from each item received, and applied to the gold in GetReward.
  Modifier bonus;
};

class OrderItemAsset : public GuestRoutineOrder<OrderItem> {
 public:
  static void Describe(engine::Type<OrderItemAsset>& type);
  std::shared_ptr<Order> CreateOrder(Guest& guest) override;
  const ItemType& Thing() const { return itemType; }

 private:
  ItemType itemType;
};

/// The same for one of several things, each with a bonus of its own.
class OrderItemVariant : public OrderItem {
 public:
  using Bonuses = engine::OrderedMap<ItemType, Modifier>;

  void OnItemReceived(const ItemType& type, Item* item) override;
  OrderReward GetReward() override;

  // Owned by the asset; must be set before Accepted or GetReward runs.
  const Bonuses* variants = nullptr;

 protected:
  std::vector<ItemType> Accepted() const override;

 private:
  // Kept apart from the item, which may be null when the report comes.
  ItemType itemReceived;
};

class OrderItemVariantAsset : public GuestRoutineOrder<OrderItemVariant> {
 public:
  static void Describe(engine::Type<OrderItemVariantAsset>& type);
  std::shared_ptr<Order> CreateOrder(Guest& guest) override;

 private:
  ItemType itemType;
  OrderItemVariant::Bonuses variants;
};

}  // namespace Corvane
