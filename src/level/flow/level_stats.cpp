#include "level/flow/level_stats.h"

#include <fmt/format.h>

#include "engine/base/text.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/objectives/objectives_controller.h"
#include "meta/boosters/boosters_controller.h"
#include "meta/progress/progress_controller.h"
#include "meta/second_chance/second_chance_controller.h"
#include "services/analytics/analytics_controller.h"

namespace Corvane {

using Parameters = AnalyticsController::Parameters;

void LevelStats::Init() {
  Clear();
  EventManager::Subscribe(this, &LevelStats::OnLevelStarted);
  EventManager::Subscribe(this, &LevelStats::OnOrderStateChange);
  EventManager::Subscribe(this, &LevelStats::OnGuestLeave);
}

void LevelStats::Clear() {
  OrdersOnLevel.Clear();
  GuestLeavedOnLevel.Clear();
}

// Counting

static std::string KeyOf(Order::Speed speed) { return engine::LowerCase(engine::EnumName(speed)) + "_orders"; }

void LevelStats::OnOrderStateChange(const Order::StateChange& change) {
  if (change.state == Order::State::EXPIRED) ++OrdersOnLevel[ExpiredKey];
  if (change.state == Order::State::COMPLETE) ++OrdersOnLevel[KeyOf(change.order->GetSpeed())];
}

void LevelStats::OnGuestLeave(const Game_GuestLeaveFromReception& event) {
  ++GuestLeavedOnLevel[event.MoveOut ? GuestLeaveOnMoveOutKey : GuestLeaveOnMoveInKey];
}

int LevelStats::CountOf(const Counts& counts, const std::string& key) {
  const int* count = counts.Find(key);
  return count ? *count : 0;
}

int LevelStats::GetBubblesOnLevel(Order::Speed speed) const { return CountOf(OrdersOnLevel, KeyOf(speed)); }

int LevelStats::LeavedGuestsCount() const {
  int sum = 0;
  for (const auto& [key, count] : GuestLeavedOnLevel) sum += count;
  return sum;
}

// Telling

static int Attempt() { return ProgressController::Instance()->FailCount() + 1; }

void LevelStats::OnLevelStarted(const Level_Started&) {
  AnalyticsController::LevelStarted({{"attempt", Attempt()}});
  Clear();
}

/// As a fraction with at most two decimals.
static std::string GoalReached(const IScoreObjective& score) {
  const float goal = float(score.CurrentGoal());
  const float reached = goal > 0 ? float(score.CurrentScore()) / goal : 1;
  return fmt::format("{}", std::round(reached * 100) / 100);
}

std::string LevelStats::GetLoseReasonString() {
  const std::pair<const ILevelConstraint&, const char*> reasons[] = {{*ObjectivesController::NoTrash, "trash"},
                                                                     {*ObjectivesController::NoBanished, "banished"},
                                                                     {*ObjectivesController::NoExpired, "expired"}};
  for (const auto& [constraint, reason] : reasons)
    if (constraint.IsActive() && constraint.IsFailed()) return reason;
  return "goal";
}

void LevelStats::LevelEnded(bool allComplete, bool exited, bool ragequit) {
  if (LevelStats* stats = Instance()) stats->Report(allComplete, exited, ragequit);
}

void LevelStats::Report(bool allComplete, bool exited, bool ragequit) {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  Parameters end = {{"attempt", Attempt()},
                    {"timeleft", int(std::floor(ObjectivesController::TimeObjective->Time()))},
                    {"goal_percent", GoalReached(score)},
                    {"second_chance", SecondChanceController::Instance()->UsedChancesCount()}};
  const std::string result = ragequit ? "ragequit" : exited ? "quit" : allComplete ? "win" : "lose";
  if (result == "lose") end["lose_condition"] = GetLoseReasonString();
  if (ragequit)
    AnalyticsController::LevelRageQuit(end);
  else if (exited)
    AnalyticsController::LevelQuit(end);
  else if (allComplete)
    AnalyticsController::LevelWin(end);
  else
    AnalyticsController::LevelLose(end);

  Parameters boosters;
  for (const auto& [name, count] : BoostersController::Instance()->GetActivatedBoostersPerLevel())
    boosters[engine::LowerCase(name)] = count;
  boosters["result"] = result;
  AnalyticsController::LevelBoosters(boosters);

  Parameters orders;
  for (const auto& [speed, count] : OrdersOnLevel) orders[speed] = count;
  orders["result"] = result;
  orders["banished_guest"] = LeavedMoveInGuestsCount();
  AnalyticsController::LevelOrders(orders);

  AnalyticsController::LevelScores({{"result", result},
                                    {"scores_gold", score.GoldScore()},
                                    {"scores_likes", score.LikesScore()},
                                    {"scores_smiles", score.SmileScore()},
                                    {"scores_matches", score.MatchKeysScore()},
                                    {"scores_keys", score.KeysScore()}});
}

void LevelStats::OnQuit() {
  if (LevelController::Playing()) Report(false, false, true);
}

}  // namespace Corvane
