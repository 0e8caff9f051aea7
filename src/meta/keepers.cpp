/*
 * Finds the first location in the configuration's order that is not marked wip, and announces a
 * completed purchase by an event that carries the product's id.
 */
#include "meta/keepers.h"

#include "core/configuration/confs_controller.h"
#include "events/event_manager.h"
#include "events/meta_events.h"

namespace Corvane {

const LocationInfo* ProgressController::CurrentLocation() const {
  for (const RegionInfo& region : ConfsController::Instance()->regions)
    for (const LocationInfo& location : region.locations)
      if (!location.wip) return &location;
  // Null when there are no locations or all are wip, so callers have to check.
  return nullptr;
}

void PurchasesController::PurchaseComplete(const std::string& productId) {
  EventManager::Fire(Purchase_Complete{productId});
}

}  // namespace Corvane
