#pragma once

#include <memory>
#include <vector>

#include "engine/collections/deck.h"
#include "engine/draw/sprite_content.h"
#include "level/orders/order.h"
#include "values/inplaceable.h"

namespace engine {
class BehaviorTree;
class TreeAsset;
}  // namespace engine

namespace Corvane {

/// Where orders come from. An asset describes one kind of order, or chooses among others.
class OrderAsset : public engine::Asset {
 public:
  /// Null when there is nothing to order.
  virtual std::shared_ptr<Order> CreateOrder(Guest& guest) = 0;
};

/// An order that a guest places itself.
class GuestOrderAsset : public OrderAsset {
 public:
  static void Describe(engine::Type<GuestOrderAsset>& type);

  Inplaceable<const engine::Sprite*> icon;
  Inplaceable<Order::TimeConfig> config;
  Inplaceable<Order::RewardConfig> rewardConfig;       ///< Gold.
  Inplaceable<Order::RewardConfig> likesRewardConfig;  ///< Likes.
  ServantRole servant = ServantRole::Bellboy;
  int more = 0;                    ///< So many like it are wanted right after it, and may be brought together with it.
  bool makesUpForWaiting = false;  ///< Whoever gets it late still smiles.
  bool showsPay = false;           ///< It pays so well that one sees it at the wish.
  bool leadsOn = false;            ///< Another one follows at the same place, and taps for that count already.

 protected:
  template <class T>
  std::shared_ptr<T> Make(Guest& guest) const {
    auto order = std::make_shared<T>();
    order->Initialize(guest, config.Value(), rewardConfig.Value(), likesRewardConfig.Value(), icon.Value(), servant);
    order->asset = this;
    return order;
  }
};

/// An order that is played out by a behaviour of its own, on the guest's "Routine" tree.
class RoutineOrder : public Order {
 public:
  /// Gives the tree the behaviour, and all variables of the guest's life.
  virtual void InitBehavior(engine::BehaviorTree& routine);

  engine::TreeAsset* externalBehavior = nullptr;
};

template <class T>
class GuestRoutineOrder : public GuestOrderAsset {
 public:
  static void Describe(engine::Type<GuestRoutineOrder>& type) {
    type.template Base<GuestOrderAsset>().Field("behaviorAsset", &GuestRoutineOrder::behaviorAsset);
  }

  std::shared_ptr<Order> CreateOrder(Guest& guest) override { return MakeRoutine(guest); }

 protected:
  std::shared_ptr<T> MakeRoutine(Guest& guest) const {
    auto order = Make<T>(guest);
    order->externalBehavior = behaviorAsset;
    return order;
  }

 private:
  engine::TreeAsset* behaviorAsset = nullptr;
};

class CustomRoutineOrder : public GuestRoutineOrder<RoutineOrder> {};

/// An order that is complete from the start.
class EmptyOrder : public Order {
 public:
  EmptyOrder() { BeginIn(State::COMPLETE); }
};

class EmptyOrderAsset : public OrderAsset {
 public:
  std::shared_ptr<Order> CreateOrder(Guest&) override { return std::make_shared<EmptyOrder>(); }
};

/// Gives out each of its options once before it begins anew, to all guests together.
class OrderDeck : public OrderAsset {
 public:
  static void Describe(engine::Type<OrderDeck>& type);
  std::shared_ptr<Order> CreateOrder(Guest& guest) override;

 private:
  std::vector<OrderAsset*> options;
  bool dontShuffle = false;
  std::unique_ptr<engine::Deck<OrderAsset*>> deck;
};

/// Any of its options, each time anew.
class RandomOrder : public OrderAsset {
 public:
  static void Describe(engine::Type<RandomOrder>& type) { type.Field("options", &RandomOrder::options); }
  std::shared_ptr<Order> CreateOrder(Guest& guest) override;

 private:
  std::vector<OrderAsset*> options;
};

/// A deck whose options each want an upgrade of the hotel.
class AvailableOrderDeck : public OrderAsset {
 public:
  struct Option {
    static void Describe(engine::Type<Option>& type);
    bool IsAvailable() const;

    std::string upgradeKey;
    float tier = 0;
    OrderAsset* orderAsset = nullptr;
  };

  static void Describe(engine::Type<AvailableOrderDeck>& type);
  std::shared_ptr<Order> CreateOrder(Guest& guest) override;

 private:
  std::vector<Option> options;
  bool dontShuffle = false;
  std::unique_ptr<engine::Deck<Option>> deck;
};

}  // namespace Corvane
