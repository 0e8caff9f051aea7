/*
 * Describes the fields of products and their catalogue to the engine, and fills in what the
 * described fields leave out: translated texts and the currency.
 */
#include "platform/store/product.h"

#include "engine/text/localization.h"

namespace Corvane {

void ProductPayout::Describe(engine::Type<ProductPayout>& type) {
  type.Field("subtype", &ProductPayout::subtype)
      .Field("data", &ProductPayout::data)
      .Field("quantity", &ProductPayout::quantity);
}

void Product::Describe(engine::Type<Product>& type) {
  type.Field("id", &Product::id)
      .Field("type", &Product::type)
      .Field("price", &Product::price)
      .Field("picture", &Product::picture)
      .Field("payouts", &Product::payouts);
}

// Without a translation the title falls back to the id, while the description stays empty.
std::string Product::Title() const { return engine::Localization::Get().Translate(TitleTerm()).value_or(id); }
std::string Product::Description() const {
  return engine::Localization::Get().Translate(DescriptionTerm()).value_or("");
}

void ProductCatalogue::Describe(engine::Type<ProductCatalogue>& type) {
  type.Field("currency", &ProductCatalogue::currency)
      .Field("moneyADay", &ProductCatalogue::moneyADay)
      .Field("mostMoney", &ProductCatalogue::mostMoney)
      .Field("products", &ProductCatalogue::products);
}

// The currency stands once in the catalogue and is no described field of a product, so each
// product gets it here for PriceText.
void ProductCatalogue::OnLoaded() {
  for (Product& product : products) product.currency = currency;
}

}  // namespace Corvane
