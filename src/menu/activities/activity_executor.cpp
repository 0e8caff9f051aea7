/*
 * Asks a generator for an activity and runs it as a routine. TryRunActivity notes the generator in
 * currentGenerator before it starts Run, and Interrupt clears that again, which is how both notice
 * that they were cut off.
 */
#include "menu/activities/activity_executor.h"

#include "engine/base/log.h"

namespace Corvane {

bool RequirableActivityGenerator::TryGetActivity(FocusActivity& activity) {
  if (!isRequired) return false;
  isRequired = false;
  activity = [this] { return Activity(); };
  return true;
}

static std::string Where() { return "an activity of the menu"; }

engine::Routine PlayActivity(FocusActivity activity) {
  try {
    // The parameter keeps the callable in this coroutine's frame, so what its lambda captured
    // lives until the wait is over.
    co_await activity();
  } catch (const std::exception& exception) {
    engine::Log::Exception(exception, Where());
  }
}

bool ActivityExecutor::TryRunActivity(IActivityGenerator& generator) {
  FocusActivity activity;
  bool hasOne = false;
  engine::Guarded([&] { hasOne = generator.TryGetActivity(activity); }, &Where);
  if (!hasOne) {
    checkedActivities.insert(&generator);
    return false;
  }
  currentGenerator = &generator;
  const engine::RoutineHandle started = routineHost.Start(Run(std::move(activity), &generator));
  if (currentGenerator == &generator)
    runningRoutine = started;
  else
    started.Stop();  // Its very first step has interrupted it.
  return true;
}

engine::Routine ActivityExecutor::Run(FocusActivity activity, IActivityGenerator* generator) {
  isRunning = true;
  co_await PlayActivity(std::move(activity));
  // An activity that interrupted itself still gets here, with currentGenerator already cleared. It
  // must not count as checked, nor reset isRunning under a successor.
  if (currentGenerator != generator) co_return;
  checkedActivities.insert(generator);
  isRunning = false;
}

void ActivityExecutor::Interrupt() {
  isRunning = false;
  IActivityGenerator* interrupted = std::exchange(currentGenerator, nullptr);
  if (!interrupted) return;
  // The activity itself may have asked for this; it then runs on to its next wait.
  runningRoutine.Stop();
  runningRoutine = {};
  interrupted->Interrupt();
}

}  // namespace Corvane
