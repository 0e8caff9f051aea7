#pragma once

#include <set>

#include "engine/scene/component.h"
#include "menu/activities/activity_generator.h"

namespace Corvane {

/// Runs the menu's activities, one at a time.
class ActivityExecutor {
 public:
  explicit ActivityExecutor(engine::Component& routineHost) : routineHost(routineHost) {}

  bool IsRunning() const { return isRunning; }
  /// Whether the generator has neither declined nor finished an activity yet.
  bool IsOnLaunchActivity(const IActivityGenerator& generator) const { return !checkedActivities.contains(&generator); }
  bool TryRunActivity(IActivityGenerator& generator);
  void Interrupt();

 private:
  engine::Routine Run(FocusActivity activity, IActivityGenerator* generator);

  engine::Component& routineHost;
  bool isRunning = false;
  engine::RoutineHandle runningRoutine;
  IActivityGenerator* currentGenerator = nullptr;
  std::set<const IActivityGenerator*> checkedActivities;
};

}  // namespace Corvane
