/*
 * Gives the engine the names under which it finds each member; a catalogue nests products and
 * these nest payouts, so all three types are described.
 */
#include "platform/product.h"

namespace Corvane {

void ProductPayout::Describe(engine::Type<ProductPayout>& type) {
  type.Field("subtype", &ProductPayout::subtype)
      .Field("data", &ProductPayout::data)
      .Field("quantity", &ProductPayout::quantity);
}

void Product::Describe(engine::Type<Product>& type) {
  type.Field("id", &Product::id).Field("payouts", &Product::payouts);
}

void ProductCatalogue::Describe(engine::Type<ProductCatalogue>& type) {
  type.Field("products", &ProductCatalogue::products);
}

}  // namespace Corvane
