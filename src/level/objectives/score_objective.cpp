/*
 * Keeps five scores and picks one of them as the level's goal. When an order is complete, its
 * reward passes through Collect, which settles the doubling, to ApplyOrderReward, which adds to
 * the scores; a single event follows. The table of kinds ties each type to its goal and its score,
 * so that the current type, goal and score agree. At the end FillEarnedCoins turns scores into
 * coins.
 */
#include "level/objectives/score_objective.h"

#include <fmt/format.h>

#include "boosters/boosters_controller.h"
#include "configuration/confs_holder.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/objectives/objectives_controller.h"

namespace Corvane {

// Member pointers let one row serve any instance: the goal is read from goals, the score from the
// objective itself.
struct IScoreObjective::Kind {
  ObjectiveType type;
  int LevelInfo::IScores::* goal;
  int IScoreObjective::* score;
};

/// In the order in which they become the level's goal; the last one needs no goal for that.
const IScoreObjective::Kind IScoreObjective::Kinds[] = {
    {ObjectiveType::Likes, &LevelInfo::IScores::likesGoal, &IScoreObjective::likesScore},
    {ObjectiveType::Smile, &LevelInfo::IScores::smilesGoal, &IScoreObjective::smilesScore},
    {ObjectiveType::Key, &LevelInfo::IScores::keyGoal, &IScoreObjective::keyScore},
    {ObjectiveType::MatchKey, &LevelInfo::IScores::matchKeyGoal, &IScoreObjective::matchKeyScore},
    {ObjectiveType::Gold, &LevelInfo::IScores::goldGoal, &IScoreObjective::goldScore}};

IScoreObjective::IScoreObjective() { EventManager::Subscribe(this, &IScoreObjective::OnOrderStateChange); }
IScoreObjective::~IScoreObjective() { EventManager::Drop(this); }

void IScoreObjective::OnOrderStateChange(const Order::StateChange& change) {
  if (change.state != Order::State::COMPLETE) return;
  // Collecting comes first and is silent, so listeners see the whole reward at once and not one
  // kind after another.
  Collect(*change.order);
  EventManager::Fire(Objective_Update{Type()});
}

const IScoreObjective::Kind& IScoreObjective::Current() const {
  // With goals of 0 likes, 5 smiles and 100 gold the level is about smiles. If no goal is above
  // zero, gold is returned with whatever goal it has.
  for (const Kind& kind : Kinds)
    if (goals.*kind.goal > 0) return kind;
  return *std::rbegin(Kinds);
}

ObjectiveType IScoreObjective::Type() const { return Current().type; }
int IScoreObjective::CurrentGoal() const { return goals.*Current().goal; }
int IScoreObjective::CurrentScore() const { return this->*Current().score; }

int IScoreObjective::Worth(Order& order) const {
  if (CountsGuests()) return 1;
  const Order::OrderReward reward = order.Payment();
  if (Type() == ObjectiveType::Likes) return int(reward.Likes.Calculate());
  // Doubling applies to gold alone: a golden order of 30 is worth 60, while likes above are
  // returned as they are.
  return (IsPaidTwice(order) ? 2 : 1) * int(reward.Gold.Calculate());
}

static void SetAndTell(int& score, int value, ObjectiveType type) {
  score = value;
  // Fires even if the value is the same as before.
  EventManager::Fire(Objective_Update{type});
}
void IScoreObjective::SetGoldScore(int value) { SetAndTell(goldScore, value, ObjectiveType::Gold); }
void IScoreObjective::SetLikesScore(int value) { SetAndTell(likesScore, value, ObjectiveType::Likes); }
void IScoreObjective::SetSmileScore(int value) { SetAndTell(smilesScore, value, ObjectiveType::Smile); }
void IScoreObjective::SetKeysScore(int value) { SetAndTell(keyScore, value, ObjectiveType::Key); }
void IScoreObjective::SetMatchKeysScore(int value) { SetAndTell(matchKeyScore, value, ObjectiveType::MatchKey); }

void IScoreObjective::Reset() {
  // Goes through the setters, so listeners get five events, one for each kind. The goals stay, as
  // they belong to Reload.
  SetGoldScore(0);
  SetLikesScore(0);
  SetSmileScore(0);
  SetKeysScore(0);
  SetMatchKeysScore(0);
}

bool IScoreObjective::IsUnlocked(ObjectiveType type) {
  const ConfsHolder* confs = ConfsHolder::Current();
  // Without a configuration nothing is locked.
  return !confs || !confs->IsLocked("ObjectiveType" + engine::EnumName(type));
}

bool IScoreObjective::IsGoldDoubled() {
  const BoostersController* boosters = BoostersController::Instance();
  // Double pay as thanks needs both conditions, whereas the booster is enough by itself.
  const bool isThanked = LevelController::IsPayDoubled() && LevelController::TakesTasks();
  return isThanked || (boosters && boosters->IsBoosterActive(BoosterName::DoubleIncome));
}

// A caller who leaves out the second argument gets IsGoldDoubled as it is at that call, which
// knows nothing of golden orders; Collect passes the order's own answer.
void IScoreObjective::ApplyOrderReward(const Order::OrderReward& reward, bool isPaidTwice) {
  const auto collect = [](int& score, ObjectiveType type, int amount) {
    if (IsUnlocked(type)) score += amount;
  };
  // The amount is cut to a whole number before it is doubled, so 7.6 would give 14, not 15.
  collect(goldScore, ObjectiveType::Gold, (isPaidTwice ? 2 : 1) * int(reward.Gold.Calculate()));
  collect(likesScore, ObjectiveType::Likes, int(reward.Likes.Calculate()));
  collect(smilesScore, ObjectiveType::Smile, reward.Smiles);
  collect(keyScore, ObjectiveType::Key, reward.Keys);
  collect(matchKeyScore, ObjectiveType::MatchKey, reward.MatchKeys);
}

void IScoreObjective::Collect(Order& paid) {
  // Settled before the reward is added, so that an order's own payment cannot change how it is
  // paid.
  paid.isPaidTwice = IsPaidTwice(paid);
  paid.isThanks = LevelController::IsPayDoubled();
  ApplyOrderReward(paid.Reward, paid.isPaidTwice);
}

void IScoreObjective::FillEarnedCoins(engine::OrderedMap<ObjectiveType, int>& coins) const {
  // A locked kind is written as 0, replacing what the map held. With everything unlocked, 30 gold,
  // 5 likes and 2 match keys give 30, 10 and 8 coins.
  const auto earn = [&](ObjectiveType type, int amount) { coins[type] = IsUnlocked(type) ? amount : 0; };
  const auto worth = [](ObjectiveType type) { return ObjectivesController::ObjectivesCoins(type); };
  earn(ObjectiveType::Gold, goldScore);
  earn(ObjectiveType::Likes, likesScore * worth(ObjectiveType::Likes));
  earn(ObjectiveType::Key, Type() == ObjectiveType::Key ? keyScore * worth(ObjectiveType::Key) : 0);
  earn(ObjectiveType::MatchKey, matchKeyScore * worth(ObjectiveType::MatchKey));
}

}  // namespace Corvane
