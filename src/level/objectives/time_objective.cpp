#include "level/objectives/time_objective.h"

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
  time = waited = 0;
  scoreSeen = 0;
  TimerStarted = false;
}

bool ITimeObjective::IsPaidMeanwhile() {
  const int before = std::exchange(scoreSeen, ObjectivesController::ScoreObjective->CurrentScore());
  return scoreSeen > before;
}

void ITimeObjective::Update() {
  if (!TimerStarted) return;
  const float seconds = engine::Clock::Get().Delta();
  time += seconds;
  if (time < maxTime || (isGentle && IsPaidMeanwhile())) waited = 0;
  if (time >= maxTime && waited < longestWait &&
      (IsWaiting() || isGentle || !ObjectivesController::GuestsObjective->LastHopes().empty())) {
    waited += seconds;
    time = std::nextafter(maxTime, 0.0f);
  }
  EventManager::Fire(Objective_TimeTick{});
  if (time >= maxTime) EventManager::Fire(Objective_Update{ObjectiveType::None});
}

}  // namespace Corvane
