#pragma once

#include <string>

#include "engine/base/services.h"
#include "engine/scene/ref.h"
#include "platform/store/product.h"

namespace Corvane {

/// Why nothing was bought.
enum class PurchaseFailure {
  Declined,  ///< The player did not want to pay.
  Refused,   ///< The store did not sell.
};

/// Hears of purchases on the main thread, also of one that was begun in an earlier run.
class StoreListener {
 public:
  virtual ~StoreListener() = default;
  /// The player has agreed, and the store is at work.
  virtual void OnPurchaseStarted(const std::string& productId) = 0;
  /// It is paid, and comes again until it is confirmed.
  virtual void OnPurchasesComplete(const Product& product) = 0;
  virtual void OnPurchasesFailed(const std::string& productId, PurchaseFailure reason) = 0;
};

/// Where products are bought.
class Store {
 public:
  static Store& Get() { return engine::Services::Get().Find<Store>(); }
  virtual ~Store() = default;

  /// Whether it can sell. One that cannot tries again when it is asked to, and knows in a later frame.
  virtual bool Initialized() const { return true; }
  virtual void Initialize() {}

  virtual const std::vector<Product>& Products() const = 0;
  /// What the player has left to pay with; empty when the store keeps that to itself.
  virtual std::string Money() { return {}; }
  /// Null when it sells nothing of that name.
  const Product* Find(const std::string& productId) const;

  /// Asks the player, and tells the listener in later frames what comes of it.
  virtual void Buy(const std::string& productId) = 0;
  /// Delivers again what was paid and never confirmed.
  virtual void Restore() = 0;
  /// What was bought in this transaction cannot be lost any more.
  virtual void Confirm(const std::string& transaction) = 0;

  engine::Ref<StoreListener> listener;
};

}  // namespace Corvane
