/*
 * Counts the level's time and holds it just short of the limit while extra time runs. Start lets
 * the clock go, Update advances it, and Reset stops it. The score objective and the guest
 * objective must exist by then, as they decide about extra time.
 */
#include "level/objectives/time_objective.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "configuration/level_info.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/objectives/objectives_controller.h"

namespace Corvane {

void ITimeObjective::Reload(const LevelInfo& level) {
  time = 0;
  maxTime = float(level.timeLimit);
  isGentle = level.isGentle;
}

void ITimeObjective::Reset() {
  time = waited = extra = 0;
  scoreSeen = 0;
  TimerStarted = false;
}

bool ITimeObjective::IsPaidMeanwhile() {
  // Remembers the score at each call, so a rise is reported once.
  const int before = std::exchange(scoreSeen, ObjectivesController::ScoreObjective->CurrentScore());
  return scoreSeen > before;
}

bool ITimeObjective::IsGoalInSight() const {
  constexpr float inSight = 0.4f;
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  return !score.IsComplete() && (isGentle || float(score.CurrentScore()) >= inSight * float(score.CurrentGoal()));
}

void ITimeObjective::AddTime(float seconds) {
  time -= seconds;
  // Clearing both allows a new round of extra time when the limit is reached again.
  waited = extra = 0;
}

/// The fewer are left, the more, so that slow hands keep up, and nobody can rest.
int ITimeObjective::ExtraForPayment() const {
  constexpr int least = 2;
  // With 6.5 seconds left a payment adds 10 - 6 = 4; with 12 left it adds the least, 2.
  return std::max(least, lastSeconds - int(WaitLeft()));
}

void ITimeObjective::Update() {
  if (!TimerStarted) return;
  const float seconds = engine::Clock::Get().Delta();
  time += seconds;
  // Asked on each running frame, even without extra time, or an earlier payment would later pass
  // for a new one.
  const bool isPaid = IsPaidMeanwhile();
  if (extra > 0 && isPaid)
    extra += ExtraForPayment();
  else if (time >= maxTime && extra == 0 &&
           (IsGoalInSight() || ObjectivesController::GuestsObjective->IsGoalWithinReach()))
    extra = firstExtra;
  if (time >= maxTime && waited < extra) {
    waited += seconds;
    // The largest float below the limit keeps ForceLevelEnd false. Once waited has caught up with
    // extra, time stays at the limit and the update below is fired.
    time = std::nextafter(maxTime, 0.0f);
  }
  EventManager::Fire(Objective_TimeTick{});
  if (time >= maxTime) EventManager::Fire(Objective_Update{ObjectiveType::None});
}

}  // namespace Corvane
