/*
 * Runs another behaviour tree as one step of this one. OnStart begins to listen for its end, the
 * first tick runs it, later ticks wait for `ended` and pass on its status, and OnEnd stops
 * listening.
 */
#include "level/tree/targeted_behavior.h"

#include "engine/base/log.h"

namespace Corvane {

using engine::TaskStatus;

void TargetedBehavior::WarnIfRunning() const {
  if (behavior && behavior->Running())
    engine::Log::Warning("{} : Routine action called on already running routine behavior tree. Don't do this!",
                         Object().Name());
}

void TargetedBehavior::OnStart() {
  if (!behavior) return;
  behaviorStarted = behaviorComplete = false;
  behavior->ended.Add(this, &TargetedBehavior::BehaviorEnded);
}

TaskStatus TargetedBehavior::OnTick() {
  if (!behavior) return TaskStatus::Failure;
  // Runs the tree on the first tick after OnStart; even if it ends within Run, that is reported a
  // tick later.
  if (!std::exchange(behaviorStarted, true)) {
    behavior->Run();
    return TaskStatus::Running;
  }
  return behaviorComplete ? behavior->Status() : TaskStatus::Running;
}

void TargetedBehavior::OnEnd() {
  if (behavior) behavior->ended.Remove(this, &TargetedBehavior::BehaviorEnded);
}

}  // namespace Corvane
