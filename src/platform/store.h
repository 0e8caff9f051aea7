#pragma once

#include <string>

#include "engine/base/services.h"
#include "engine/scene/ref.h"
#include "platform/product.h"

namespace Corvane {

/// Hears of purchases on the main thread, also of one that was begun in an earlier run.
class StoreListener {
 public:
  virtual ~StoreListener() = default;
  virtual void OnPurchaseStarted(const std::string& productId) = 0;
  virtual void OnPurchasesComplete(const std::string& productId) = 0;
  virtual void OnPurchasesFailed(const std::string& productId, const std::string& reason) = 0;
};

/// Where products are bought for real money.
class Store {
 public:
  static Store& Get() { return engine::Services::Get().Find<Store>(); }
  virtual ~Store() = default;

  /// Whether it can sell. One that cannot tries again when it is asked to, and knows in a later frame.
  virtual bool Initialized() const { return true; }
  virtual void Initialize() {}

  /// Tells the listener at once that it has started, and in a later frame how it ended.
  virtual void Buy(const std::string& productId) = 0;

  virtual const std::vector<Product>& Products() const = 0;

  engine::Ref<StoreListener> listener;
};

}  // namespace Corvane
