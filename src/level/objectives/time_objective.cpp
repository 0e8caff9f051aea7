#include "level/objectives/time_objective.h"

#include <cmath>
#include <limits>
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
  longestExtra = isGentle ? std::numeric_limits<float>::max() : level.isHard ? 40 : 55;
}

void ITimeObjective::Reset() {
  time = waited = extra = 0;
  scoreSeen = 0;
  TimerStarted = false;
}

bool ITimeObjective::IsPaidMeanwhile() {
  const int before = std::exchange(scoreSeen, ObjectivesController::ScoreObjective->CurrentScore());
  return scoreSeen > before;
}

bool ITimeObjective::IsGoalInSight() const {
  constexpr float inSight = 0.4f;
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  return !score.IsComplete() && (isGentle || float(score.CurrentScore()) >= inSight * float(score.CurrentGoal()));
}

void ITimeObjective::Update() {
  if (!TimerStarted) return;
  const float seconds = engine::Clock::Get().Delta();
  time += seconds;
  const bool goesOn = extra < longestExtra && IsGoalInSight();
  if (time < maxTime || (IsPaidMeanwhile() && goesOn)) waited = 0;
  if (time >= maxTime && waited < longestWait &&
      (IsWaiting() || goesOn || !ObjectivesController::GuestsObjective->LastHopes().empty())) {
    waited += seconds;
    extra += seconds;
    time = std::nextafter(maxTime, 0.0f);
  }
  EventManager::Fire(Objective_TimeTick{});
  if (time >= maxTime) EventManager::Fire(Objective_Update{ObjectiveType::None});
}

}  // namespace Corvane
