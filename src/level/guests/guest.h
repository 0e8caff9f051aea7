#pragma once

#include <memory>
#include <string>
#include <vector>

#include "configuration/objective_type.h"
#include "engine/describe/listeners.h"
#include "engine/scene/at_work.h"
#include "hotel/people/character.h"
#include "level/items/item_type.h"
#include "level/orders/order.h"

namespace engine {
class TreeAsset;
}

namespace Corvane {

class Interactable;
class ItemConsumerVariant;
class Suite;
struct Level_End;

/// Someone who stays at the hotel. Its "Logic" tree is its life, from the door to the door; the "Routine" tree plays
/// out the order that it has just now.
class Guest : public Character {
 public:
  static void Describe(engine::Type<Guest>& type);
  /// Those whose order can be served at the station now, in the order in which they came.
  static std::vector<Guest*> WaitingFor(const Interactable& station);
  /// How many of a thing can be brought to guests now.
  static int CountWanted(const ItemType& type);

  // The suite that it lives in

  /// It has come for one, and may still get it.
  bool NeedsSuite() const;
  /// Even if it has left its suite by now, and only pays.
  bool HasMovedIn() const { return suite || hasCheckedIn; }
  Suite* GetSuite() const { return suite.Get(); }
  /// By its suite. Nobody minds after the goal.
  bool IsLetDown() const;
  /// Moves the guest in, or out with null.
  void SetSuite(Suite* value);
  void ForceMoveIn(engine::Ref<engine::SceneObject> room);
  /// Moves out, and leaves the suite as guests do.
  void ForceVacate();

  /// For those without a suite: what they order is brought to this place.
  void BeServedAt(engine::Ref<engine::SceneObject> place);

  /// It has an order that can be served now.
  bool IsServable() const { return order && order->GetState() == Order::State::SERVABLE; }
  /// It waits, and is not in its last stage.
  bool IsPatient() const { return IsServable() && order->GetSpeed() != Order::Speed::SLOW; }
  /// Some wait for as long as they have to.
  bool IsAboutToLeave() const { return IsServable() && !IsPatient() && !order->config.neverExpires; }
  /// Not before those are there with whom it wants to be served.
  bool IsReady() const { return IsServable() && !order->lacksCompany; }
  /// The same, and nobody has been sent to do so.
  bool IsWaiting() const;
  /// Somebody of the staff serves it or is on the way. At the desk that is one at a time.
  bool IsServed() const;
  /// A suite is kept for it.
  bool HasPromise() const;
  /// Its first patience is not over.
  bool IsCalm() const;
  /// A suite is kept for it, or the player has just chosen it for the next suite. Its patience rests.
  bool IsContent() const;
  /// Somebody else waits for its suite.
  bool IsInTheWay() const;
  /// Nobody has been sent yet, but what it waits for is in somebody's hands.
  bool SeesItsWish() const;
  bool WaitsFor(const ItemType& thing) const;
  /// It walks at least as fast from now on.
  void Hurry(float speed = 560);
  bool IsSmiling() const { return isSmiling; }
  /// It has lost its smile, or being served now would no longer save that. Nobody minds once the goal is reached.
  bool IsSad() const;
  /// Somebody else is there who looks like this.
  bool Meets(const std::string& skin) const;
  bool MeetsItsDouble() const;

  // Coming and going, as the goals of a level count it

  void Arrive();
  void Evict();
  bool IsEvicted() const { return isEvicted; }
  /// Its last order, and what became of it; empty until it has left.
  const std::string& LeaveReason() const { return leaveReason; }

  // Luggage

  /// Asks for it to be brought to the suite; the "Routine" tree is told "luggage-done".
  void RequestLuggage();
  void SpawnLuggage(engine::Ref<engine::SceneObject> place);
  void CollectLuggage();

  // The order

  void DecayOrderToRed();
  /// Forgets how long it has waited, and is glad.
  void CheerUp();
  /// Joins the party.
  void Cheer();
  void SetOrderState(Order::State state);
  /// Tells the "Routine" tree that it has what it wants. Its patience cannot end any more before the tree hears of it.
  template <class... Arguments>
  void TellServed(const std::string& event, const Arguments&... arguments) {
    if (IsServable()) SetOrderState(Order::State::IN_SERVICE);
    if (RoutineBehavior()) RoutineBehavior()->SendEvent(event, arguments...);
  }
  /// Whether it has an order left that it might pay for, now or later.
  bool CanStillPay() const { return !isEvicted && ((HasMovedIn() && !hasCheckedOut) || !order || !order->IsOver()); }
  /// Whether it might still add to a goal of that kind: each guest has one key to get, and one smile to leave with.
  bool CanStillAddTo(ObjectiveType goal) const;

  /// For those who listen to one guest alone.
  using OrderListeners = engine::Listeners<const std::shared_ptr<Order>&>;
  OrderListeners OnOrderUpdate;  ///< Its state or its lock changed.
  OrderListeners OnOrderDecay;   ///< Patience reached another stage, or soon will.

  std::shared_ptr<Order> order;
  Order::TimeConfig currentOrderConfig;
  engine::Ref<ItemConsumerVariant> itemReceiver;
  engine::Ref<engine::SceneObject> itemSlot;  ///< Where something that it was given is seen.
  ItemType luggage;
  bool isSmiling = true;
  bool hasCheckedIn = false, hasCheckedOut = false;
  bool missesDream = false;  ///< It has got another kind of suite than it had hoped for.
  bool ignoresGuestCounter = false;
  bool DestroyOnDisable = false;
  bool IgnoreReset = false;  ///< Until it is activated again.
  bool IgnoreRocket = false;

  /// What it does when the level begins anew.
  void SetResetBehavior(engine::TreeAsset* tree) { resetBehavior = tree; }

  void Reset(const Level_Reset&) override;
  void OnCreate() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void OnDestroy() override;

 private:
  void OnLifeStarted(engine::BehaviorTree*);
  void OnLifeEnded(engine::BehaviorTree*) { Evict(); }
  void OnLuggageBrought();
  void OnLevelEnd(const Level_End& event);
  /// Where the luggage is to stand, with the station that takes it; null without a suite.
  engine::SceneObject* LuggagePlace() const;

  engine::Ref<Suite> suite;
  engine::TreeAsset* resetBehavior = nullptr;
  bool isEvicted = false, hasArrived = false;
  std::string leaveReason;
  engine::Ref<engine::SceneObject> luggageInstance, luggageGhost;
};

}  // namespace Corvane
