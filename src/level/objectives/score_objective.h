#pragma once

#include "configuration/level_info.h"
#include "engine/base/ordered_map.h"
#include "level/objectives/level_objective.h"
#include "level/orders/order.h"

namespace Corvane {

/// What guests pay: gold, likes, smiles, keys and match keys. One of them is the level's goal and decides whether it is
/// won; the others only earn coins.
class IScoreObjective : public ILevelObjective {
 public:
  IScoreObjective();
  ~IScoreObjective() override;

  /// The first kind that has a goal, gold last.
  ObjectiveType Type() const override;
  bool IsActive() const override { return true; }
  bool IsComplete() const override { return CurrentScore() >= CurrentGoal(); }
  void Reload(const LevelInfo& level) override { goals = level.scores; }
  void Reset() override;

  int GoldGoal() const { return goals.goldGoal; }
  int LikesGoal() const { return goals.likesGoal; }
  int SmileGoal() const { return goals.smilesGoal; }
  int KeyGoal() const { return goals.keyGoal; }
  int MatchKeyGoal() const { return goals.matchKeyGoal; }
  int CurrentGoal() const;
  /// Each guest adds one at most, such as a smile or a key.
  bool CountsGuests() const { return Type() != ObjectiveType::Gold && Type() != ObjectiveType::Likes; }

  int GoldScore() const { return goldScore; }
  int LikesScore() const { return likesScore; }
  int SmileScore() const { return smilesScore; }
  int KeysScore() const { return keyScore; }
  int MatchKeysScore() const { return matchKeyScore; }
  int CurrentScore() const;
  /// What the order would add to it, if it were served now.
  int Worth(Order& order) const;

  // These tell everyone.

  void SetGoldScore(int value);
  void SetLikesScore(int value);
  void SetSmileScore(int value);
  void SetKeysScore(int value);
  void SetMatchKeysScore(int value);

  /// Tells nobody: a level does not end while a guest is still paying.
  void ApplyOrderReward(const Order::OrderReward& reward, bool isPaidTwice = IsGoldDoubled());
  /// The same for an order, which remembers whether it was paid twice.
  void Collect(Order& paid);
  /// Kinds that the player has not come to yet are neither collected nor paid.
  static bool IsUnlocked(ObjectiveType type);
  /// By a booster, or because the goal is reached and the player can still serve somebody.
  static bool IsGoldDoubled();
  /// For all orders, or for golden ones alone.
  static bool IsPaidTwice(const Order& order) { return IsGoldDoubled() || order.IsGolden(); }
  void FillEarnedCoins(engine::OrderedMap<ObjectiveType, int>& coins) const;

 private:
  void OnOrderStateChange(const Order::StateChange& change);

  struct Kind;
  static const Kind Kinds[];
  const Kind& Current() const;

  LevelInfo::IScores goals;
  int goldScore = 0, likesScore = 0, smilesScore = 0, keyScore = 0, matchKeyScore = 0;
};

}  // namespace Corvane
