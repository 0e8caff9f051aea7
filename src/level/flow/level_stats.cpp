/*
 * Counts how orders and guests fare during a level and sends the result to analytics when it ends.
 * Init subscribes to the events that feed two maps of counters, and each level start empties them.
 * LevelEnded and OnQuit both lead to Report, which settles on one result and attaches it to the
 * separate events for boosters, orders and scores.
 */
#include "level/flow/level_stats.h"

#include <fmt/format.h>

#include "boosters/boosters_controller.h"
#include "engine/base/text.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/objectives/objectives_controller.h"
#include "level/second_chance/second_chance_controller.h"
#include "player/progress/progress_controller.h"
#include "services/analytics/analytics_controller.h"
#include "services/analytics/analytics_utils.h"

namespace Corvane {

using Parameter = AnalyticsUtils::Parameter;
using Value = AnalyticsUtils::Value;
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
  // Expired orders share the map with the completed ones, which are keyed by speed, so Report can
  // send them all in one loop. Other states are not counted.
  if (change.state == Order::State::EXPIRED) ++OrdersOnLevel[ExpiredKey];
  if (change.state == Order::State::COMPLETE) ++OrdersOnLevel[KeyOf(change.order->GetSpeed())];
}

void LevelStats::OnGuestLeave(const Game_GuestLeaveFromReception& event) {
  ++GuestLeavedOnLevel[event.MoveOut ? GuestLeaveOnMoveOutKey : GuestLeaveOnMoveInKey];
}

// A key that was never counted reads as 0 and is not added to the map.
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
  // The attempt is the number of fails plus one, so a level without fails so far is on attempt 1.
  AnalyticsController::LevelStarted({{Parameter::LevelAttempt, Attempt()}});
  Clear();
}

/// As a fraction with at most two decimals.
static std::string GoalReached(const IScoreObjective& score) {
  // A goal of 0 or less counts as fully reached, which also avoids dividing by zero. A score of 37
  // for a goal of 120 gives 0.308, told as 0.31; 150 gives 1.25, as nothing caps it at 1.
  const float goal = float(score.CurrentGoal());
  const float reached = goal > 0 ? float(score.CurrentScore()) / goal : 1;
  return fmt::format("{}", std::round(reached * 100) / 100);
}

std::string LevelStats::GetLoseReasonString() {
  // The order decides when several constraints have failed: trash comes before banished, and
  // banished before expired. Inactive constraints are passed over.
  const std::pair<const ILevelConstraint&, const char*> reasons[] = {
      {*ObjectivesController::NoTrash, Value::LevelLoseReasonTrash},
      {*ObjectivesController::NoBanished, Value::LevelLoseReasonBanished},
      {*ObjectivesController::NoExpired, Value::LevelLoseReasonExpired}};
  for (const auto& [constraint, reason] : reasons)
    if (constraint.IsActive() && constraint.IsFailed()) return reason;
  return Value::LevelLoseReasonGoal;
}

void LevelStats::LevelEnded(bool allComplete, bool exited, bool ragequit) {
  if (LevelStats* stats = Instance()) stats->Report(allComplete, exited, ragequit);
}

void LevelStats::Report(bool allComplete, bool exited, bool ragequit) {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  // Attempt reads the fail count from the player's progress, so a fail recorded before this point
  // would make the number one too high. Time left is rounded down: 12.9 seconds are told as 12.
  Parameters end = {{Parameter::LevelAttempt, Attempt()},
                    {Parameter::LevelTimeleft, int(std::floor(ObjectivesController::TimeObjective->Time()))},
                    {Parameter::LevelGoalPercent, GoalReached(score)},
                    {Parameter::LevelSecondChance, SecondChanceController::Instance()->UsedChancesCount()}};
  // The first flag that holds wins: a level that is complete but was exited is told as quit. The
  // branches below must keep the same order, or the event and its result would disagree.
  const std::string result = ragequit      ? Value::LevelResultRageQuit
                             : exited      ? Value::LevelResultQuit
                             : allComplete ? Value::LevelResultWin
                                           : Value::LevelResultLose;
  if (result == Value::LevelResultLose) end[Parameter::LevelLoseCondition] = GetLoseReasonString();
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
  boosters[Parameter::LevelResult] = result;
  AnalyticsController::LevelBoosters(boosters);

  Parameters orders;
  // Only keys that were counted are sent, so a speed at which no order was completed is missing
  // rather than 0.
  for (const auto& [speed, count] : OrdersOnLevel) orders[speed] = count;
  orders[Parameter::LevelResult] = result;
  // Sent with every result, not just a lost one, and leaves out guests who left while moving out.
  orders[Parameter::LevelLoseBanishedGuests] = LeavedMoveInGuestsCount();
  AnalyticsController::LevelOrders(orders);

  AnalyticsController::LevelScores({{Parameter::LevelResult, result},
                                    {Parameter::LevelScoresGold, score.GoldScore()},
                                    {Parameter::LevelScoresLikes, score.LikesScore()},
                                    {Parameter::LevelScoresSmiles, score.SmileScore()},
                                    {Parameter::LevelScoresMatches, score.MatchKeysScore()},
                                    {Parameter::LevelScoresKeys, score.KeysScore()}});
}

// Quitting in the middle of play is told as a rage quit, whatever the goals say; outside play
// nothing is sent.
void LevelStats::OnQuit() {
  if (LevelController::Playing()) Report(false, false, true);
}

}  // namespace Corvane
