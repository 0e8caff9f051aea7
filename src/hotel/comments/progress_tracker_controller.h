#pragma once

#include <memory>
#include <string>

#include "hotel/comments/progress_tracker.h"
#include "save/keeper.h"

namespace Corvane {

/// Will save the progress trackers that others register. So far there are none.
class ProgressTrackerController : public Keeping<StateController<ProgressTrackerController>> {
 public:
  using Keeping::Keeping;

  void Register(std::shared_ptr<IProgressTracker> /*tracker*/, const std::string& /*id*/) {}
  void Unregister(const std::string& /*id*/) {}
  /// Null when there is none of that id.
  std::shared_ptr<IProgressTracker> TryGetTracker(const std::string& /*id*/) const { return nullptr; }
};

}  // namespace Corvane
