#pragma once

#include "engine/tree/behavior_tree.h"
#include "engine/tree/task.h"

namespace Corvane {

/// Has another tree of the person run, and ends as that does.
class TargetedBehavior : public engine::Task {
 public:
  void OnStart() override;
  engine::TaskStatus OnTick() override;
  void OnEnd() override;

 protected:
  /// The tree is about to be given something else to do, which nobody should do while it is at work.
  void WarnIfRunning() const;
  /// Waits again, since the tree has been given something else to do.
  void Expect() { behaviorComplete = false; }

  engine::Ref<engine::BehaviorTree> behavior;

 private:
  void BehaviorEnded(engine::BehaviorTree*) { behaviorComplete = true; }

  bool behaviorStarted = false, behaviorComplete = false;
};

}  // namespace Corvane
