#pragma once

#include <algorithm>

#include "level/objectives/level_objective.h"

namespace Corvane {

/// The level's clock, which ends it in any case. In its last moment it waits for a while if guests who can be served at
/// once would bring the goal. A gentle one waits for the next payment, and then for the one after it.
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
  /// It does that now.
  bool IsWaiting() const { return waited > 0; }
  float WaitLeft() const { return longestWait - waited; }
  float PartWaited() const { return waited / longestWait; }  ///< From 0 to 1.
  /// So many seconds more to play.
  void AddTime(float seconds) { time -= seconds; }

  bool TimerStarted = false;  ///< The clock stands still without it.

 private:
  static constexpr int lastSeconds = 10;
  /// Enough to choose suites for two guests without haste, in seconds.
  static constexpr float longestWait = 15;

  bool IsPaidMeanwhile();
  bool IsGoalInSight() const;

  float time = 0, maxTime = 0, waited = 0;
  /// Seconds that the clock waited in all, and the most that it does for as long as guests go on paying.
  float extra = 0, longestExtra = 0;
  bool isGentle = false;
  int scoreSeen = 0;
};

}  // namespace Corvane
