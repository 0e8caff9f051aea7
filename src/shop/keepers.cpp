/*
 * Passes a finished purchase on to all listeners as a Purchase_Complete event.
 */
#include "shop/keepers.h"

#include "events/event_manager.h"
#include "events/meta_events.h"

namespace Corvane {

void PurchasesController::PurchaseComplete(const std::string& productId) {
  EventManager::Fire(Purchase_Complete{productId});
}

}  // namespace Corvane
