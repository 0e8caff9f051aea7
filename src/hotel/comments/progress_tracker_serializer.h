#pragma once

#include <memory>
#include <string>

#include "hotel/comments/progress_tracker.h"

namespace Corvane {

/// Makes trackers out of XML, in which the attribute "alias" names the kind. What it cannot make is reported and null.
namespace ProgressTrackerSerializer {

std::shared_ptr<IProgressTracker> CreateTracker(const std::string& alias);
std::shared_ptr<IProgressTracker> Load(pugi::xml_node node, LoadFlags flags);
/// Appends an element "progressTracker" and returns it.
pugi::xml_node Save(pugi::xml_node parent, IProgressTracker& tracker, const std::string& id);

}  // namespace ProgressTrackerSerializer
}  // namespace Corvane
