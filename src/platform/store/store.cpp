/*
 * Looks up a product by its id and returns a pointer into the store's own list.
 */
#include "platform/store/store.h"

#include <algorithm>

namespace Corvane {

const Product* Store::Find(const std::string& productId) const {
  const std::vector<Product>& products = Products();
  const auto found = std::ranges::find(products, productId, &Product::id);
  return found == products.end() ? nullptr : &*found;
}

}  // namespace Corvane
