#pragma once

#include "level/orders/order_asset.h"
#include "level/rooms/suite_type.h"

namespace Corvane {

class ReceptionDesk;
class Suite;

/// A guest's check-in at the reception or, once it lives in a suite, its check-out.
class MoveInOrder : public RoutineOrder {
 public:
  /// Names the match key in the suite's colour.
  std::string MatchKeyName() const;
  bool IsMoveOut() const { return moveOut; }
  /// It would love one kind of suite more than others.
  bool HasDream() const;
  /// Whether the guest dreams of such a suite, or of none.
  bool IsRight(const Suite& suite) const;
  bool DreamsOf(const Suite& suite) const { return HasDream() && IsRight(suite); }
  /// Long enough in sight for the player to have it in mind.
  bool IsKnown() const;
  /// It had hoped for another kind; once the goal is reached, nobody minds.
  bool WouldSigh(const Suite& suite) const;
  /// It would live there, even if with a sigh.
  bool IsGoodEnough(const Suite& suite) const;
  /// It had hoped for one kind, and now, with the goal seen to be reached, would be glad of any.
  bool HasGivenUpDream() const;
  /// None that is right is ready.
  bool LacksSuite() const { return lacksSuite; }
  /// The guest takes the suite, if that is of a kind that it accepts.
  bool TryMoveIn(Suite& suite);
  /// The guest takes the free suite that it likes best; null when there is none for it.
  Suite* MoveInAnywhere();

  /// Counts for the goal, as somebody is sure to get the suite of their dreams, which is seen at that place. Whoever
  /// was promised it before waits again.
  void CountDream(MoveInOrder* before, engine::SceneObject& place);
  bool IsDreamCounted() const { return isDreamCounted; }

  Corvane::Interactable* Interactable() const override;
  void InitBehavior(engine::BehaviorTree& routine) override;
  OrderReward GetReward() override;
  void OnEnd() override;
  void Update(float seconds) override;

 protected:
  void OnStateChange() override;
  bool IsLate(float in) const override;

 private:
  bool moveOut = false;
  bool lacksSuite = false;
  bool isDreamCounted = false;  ///< Before the guest sets off.
  double shownSince = 0;
  SuiteType suiteType;
  engine::Ref<ReceptionDesk> desk;
};

class MoveInAsset : public GuestRoutineOrder<MoveInOrder> {
 public:
  static void Describe(engine::Type<MoveInAsset>& type);

  std::string matchKeyPrefix;
  engine::OrderedMap<SuiteType, Inplaceable<Order::RewardConfig>> suites;  ///< What the guest accepts, and pays for it.
  SuiteType correctSuiteType;                                              ///< Earns a match key.
  bool isEasygoing = false;  ///< Whoever dreams of one kind goes to another one at once, if with a sigh.
  bool moveOut = false;
};

}  // namespace Corvane
