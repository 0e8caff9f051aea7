#include "meta/keepers.h"

#include "core/configuration/confs_controller.h"

namespace Corvane {

const LocationInfo* ProgressController::CurrentLocation() const {
  for (const RegionInfo& region : ConfsController::Instance()->regions)
    for (const LocationInfo& location : region.locations)
      if (!location.wip) return &location;
  return nullptr;
}

}  // namespace Corvane
