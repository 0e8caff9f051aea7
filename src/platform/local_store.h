#pragma once

#include "platform/store.h"

namespace Corvane {

/// Sells all that "Configs/Products" lists, and takes no money.
class LocalStore : public Store {
 public:
  void Buy(const std::string& productId) override;
  const std::vector<Product>& Products() const override;
};

}  // namespace Corvane
