#pragma once

#include <memory>

#include "hotel/comments/progress_tracker.h"

namespace Corvane {

/// A new tracker of that kind, which hears nothing until it is enabled.
std::shared_ptr<IProgressTracker> MakeTracker(TrackerAlias alias);

}  // namespace Corvane
