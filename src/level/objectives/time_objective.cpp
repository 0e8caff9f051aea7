#include "level/objectives/time_objective.h"

#include "configuration/level_info.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"

namespace Corvane {

void ITimeObjective::Reload(const LevelInfo& level) {
  time = 0;
  maxTime = float(level.timeLimit);
}

void ITimeObjective::Reset() {
  time = 0;
  TimerStarted = false;
}

void ITimeObjective::Update() {
  if (!TimerStarted) return;
  time += engine::Clock::Get().Delta();
  EventManager::Fire(Objective_TimeTick{});
  if (time >= maxTime) EventManager::Fire(Objective_Update{ObjectiveType::None});
}

}  // namespace Corvane
