#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/tree/shared.h"
#include "hotel/places/scene_position.h"
#include "level/orders/order_asset.h"
#include "level/tree/targeted_behavior.h"

namespace Corvane {

class GuestBubble;

/// The guest places an order and waits until it is done with, whatever comes of it. Its patience runs only meanwhile.
class PerformOrder : public TargetedBehavior {
 public:
  /// Told to everyone when a guest has placed an order.
  struct OrderAssigned {
    std::shared_ptr<Corvane::Order> Order;
  };

  static void Describe(engine::Type<PerformOrder>& type);

  void OnStart() override;
  engine::TaskStatus OnTick() override;
  void OnEnd() override;

 protected:
  /// The "Routine" tree was told "get-angry".
  virtual void GetAngry() {}
  void FindGuest();
  void SetOrder(std::shared_ptr<Order> value);

  engine::Shared<OrderAsset*> orderAsset;
  std::shared_ptr<Order> order;
  engine::Ref<Guest> guest;

 private:
  /// The task whose order the guest plays out just now, or null. It goes on with the order that takes its place.
  PerformOrder* PresentOne() const;
  void OnOrderUpdate(const std::shared_ptr<Order>& changed);
  void ShowBubble();
  engine::TaskStatus Expired() const;
  engine::TaskStatus Forget();

  bool returnSuccess = true;                                     ///< Whether an expired order counts as well.
  std::shared_ptr<engine::VariableOf<Order::State>> orderState;  ///< Lets the "Routine" tree see it.
  bool noRoutine = false;
  engine::Ref<GuestBubble> bubble;
};

/// Moves the guest's order to another state. It cannot be served before the level is played.
class SetOrderState : public engine::Task {
 public:
  static void Describe(engine::Type<SetOrderState>& type) { type.Field("state", &SetOrderState::state); }
  engine::TaskStatus OnTick() override;

 private:
  engine::Shared<Order::State> state;
};

/// The same for another guest.
class SetOrderStateDirected : public SetOrderState {
 public:
  static void Describe(engine::Type<SetOrderStateDirected>& type);
  void OnStart() override;

 private:
  engine::Shared<engine::Ref<engine::SceneObject>> character;
};

/// Waits until some guest's order is in a state.
class WaitForOrder : public engine::Task {
 public:
  static void Describe(engine::Type<WaitForOrder>& type);
  void OnStart() override;
  engine::TaskStatus OnTick() override;

 private:
  void OnStateChange(const Order::StateChange& event);
  bool Matches(const std::shared_ptr<Order>& order);

  std::vector<OrderAsset*> orders;  ///< Any when there is none.
  Order::State state = Order::State::NON_SERVABLE;
  engine::Shared<engine::Ref<engine::SceneObject>> guest, resultGuest;
  engine::Shared<engine::Ref<engine::SceneObject>> besides;  ///< Another guest than this one.
  bool waitForNew = false;                                   ///< Orders that are in the state already do not count.
  bool success = false;
};

/// Names the station that serves the guest's order.
class SetOrderInteractable : public engine::Task {
 public:
  static void Describe(engine::Type<SetOrderInteractable>& type) {
    type.Field("interactable", &SetOrderInteractable::InteractableObject);
  }
  engine::TaskStatus OnTick() override;

 private:
  SceneObject InteractableObject;
};

}  // namespace Corvane
