#pragma once

#include <algorithm>

#include "level/objectives/level_objective.h"

namespace Corvane {

/// The level's clock, which ends it in any case. There is extra time if the goal is in sight by then, or if guests who
/// can be served at once would bring it, and more of it for each payment.
class ITimeObjective : public ILevelObjective {
 public:
  ObjectiveType Type() const override { return ObjectiveType::Time; }
  bool IsActive() const override { return true; }
  bool IsComplete() const override { return true; }
  bool ForceLevelEnd() const override { return time >= maxTime; }
  void Reload(const LevelInfo& level) override;
  void Reset() override;
  void Start() override { TimerStarted = true; }

  float Time() const { return time; }  ///< Seconds played.
  float MaxTime() const { return maxTime; }
  /// Whole ones.
  int SecondsLeft() const { return std::max(0, int(maxTime - time)); }
  bool IsNearlyUp() const { return TimerStarted && SecondsLeft() <= lastSeconds; }

  /// Every frame, whatever the level does.
  void Update();
  void EndNow() { time = maxTime; }
  /// It is extra time.
  bool IsWaiting() const { return waited > 0; }
  int Extra() const { return extra; }  ///< All seconds of it that have been given.
  float WaitLeft() const { return float(extra) - waited; }
  float PartWaited() const { return waited / float(extra); }  ///< From 0 to 1.
  /// So many seconds more to play.
  void AddTime(float seconds);

  bool TimerStarted = false;  ///< The clock stands still without it.

 private:
  static constexpr int lastSeconds = 10;
  /// Enough to choose suites for two guests without haste, in seconds.
  static constexpr int firstExtra = 15;

  bool IsPaidMeanwhile();
  bool IsGoalInSight() const;
  int ExtraForPayment() const;

  float time = 0, maxTime = 0, waited = 0;
  int extra = 0;
  bool isGentle = false;
  int scoreSeen = 0;
};

}  // namespace Corvane
