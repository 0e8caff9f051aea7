/*
 * Turns a bought product and its receipt into the three texts that the other AddPurchase hands to
 * Java. The receipt is JSON whose "Payload" is a text that holds JSON again, so it is parsed
 * twice, and the purchase data and signature come from the inner one.
 */
#include "services/orvis/orvis_metrics.h"

#include "engine/base/log.h"
#include "platform/store/product.h"
#include "services/orvis/orvis_json.h"

namespace Orvis {

static const char* KindOf(Corvane::ProductType type) {
  switch (type) {
    case Corvane::ProductType::Consumable:
      return "cons";
    case Corvane::ProductType::NonConsumable:
      return "noncons";
    case Corvane::ProductType::Subscription:
      return "subs";
  }
  return "";
}

void OrvisMetricsAndroid::AddPurchase(const Corvane::Product& product) {
  const Value receipt = Json::Deserialize(product.receipt);
  const Value payload = Json::Deserialize(OrvisJSONHelper::safeGetTextFromDictionary(receipt, "Payload"));
  // Deserialize gives null for no text or a broken one, so a purchase without a readable payload
  // is logged and not counted.
  if (!payload.is_object())
    return engine::Log::Info("The receipt for {} says nothing that the metrics understand.", product.id);
  // A price of 4.99 stands here as 4990000 micros.
  const Value details{{"productId", product.id},
                      {"type", KindOf(product.type)},
                      {"title", product.Title()},
                      {"description", product.Description()},
                      {"price", product.PriceText()},
                      {"price_amount_micros", (product.price * 1'000'000).Text()},
                      {"price_currency_code", product.currency}};
  AddPurchase(Json::Serialize(details), OrvisJSONHelper::safeGetTextFromDictionary(payload, "json"),
              OrvisJSONHelper::safeGetTextFromDictionary(payload, "signature"));
}

}  // namespace Orvis
