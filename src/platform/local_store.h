#pragma once

#include "platform/store.h"

namespace Corvane {

/// Sells everything and takes no money.
class LocalStore : public Store {
 public:
  void Buy(const std::string& productId) override;
};

}  // namespace Corvane
