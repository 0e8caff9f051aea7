/*
 * Reports a purchase as started at once and as complete in a posted task.
 */
#include "platform/local_store.h"

#include "engine/system/main_thread.h"

namespace Corvane {

void LocalStore::Buy(const std::string& productId) {
  if (listener) listener->OnPurchaseStarted(productId);
  // The listener of this moment is kept, even if another is set before the task runs.
  engine::MainThread::Post([told = listener, productId] {
    if (told) told->OnPurchasesComplete(productId);
  });
}

const std::vector<Product>& LocalStore::Products() const {
  static const std::vector<Product> none;
  const auto* catalogue = engine::Assets::Get().Load<ProductCatalogue>("Configs/Products");
  return catalogue ? catalogue->products : none;
}

}  // namespace Corvane
