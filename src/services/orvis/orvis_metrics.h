/*
 * Declares how the game reports numbers and purchases to the SDK, and the Android form, which
 * forwards them to one Java object. A purchase given as a product is first taken apart into texts
 * and then goes the way of the text overload.
 */
#pragma once

#include "services/orvis/orvis_facade.h"
#include "services/orvis/orvis_helper.h"

namespace Corvane {
// Named only, since references are enough here; code that reads its fields must include the
// product's own header.
struct Product;
}

namespace Orvis {

/// What the SDK counts, purchases among it.
class OrvisMetrics : public OrvisFacade<OrvisMetrics> {
 public:
  virtual void AddMetric(int32_t id, int32_t value, int32_t level, int32_t objectId) = 0;
  virtual void AddMetric(const std::string& code, int32_t value, int32_t level, int32_t objectId) = 0;
  virtual void AddPurchase(const std::string& skuDetails, const std::optional<std::string>& purchaseData,
                           const std::optional<std::string>& dataSignature) = 0;
  /// One that was bought, with its receipt.
  virtual void AddPurchase(const Corvane::Product& product) = 0;
};

class OrvisMetricsAndroid final : public OrvisMetrics {
 public:
  void AddMetric(int32_t id, int32_t value, int32_t level, int32_t objectId) override {
    metrics.Call("addMetric", id, value, level, objectId);
  }
  void AddMetric(const std::string& code, int32_t value, int32_t level, int32_t objectId) override {
    // The Java name is the same as for a numeric id; only the type of the first argument differs.
    metrics.Call("addMetric", code, value, level, objectId);
  }
  void AddPurchase(const std::string& skuDetails, const std::optional<std::string>& purchaseData,
                   const std::optional<std::string>& dataSignature) override {
    metrics.Call("addPurchase", skuDetails, purchaseData, dataSignature);
  }
  void AddPurchase(const Corvane::Product& product) override;

 private:
  // Looked up once, when this object is made, and used again by each call.
  JavaObject metrics = OrvisHelper::Class("OrvisMetrics");
};

}  // namespace Orvis
