#pragma once

#include <string>
#include <vector>

#include "engine/describe/assets.h"

namespace Corvane {

/// So much of what `data` names, such as "crystals". The subtype says where it goes: "balance", "booster" or "other".
struct ProductPayout {
  static void Describe(engine::Type<ProductPayout>& type);

  std::string data;
  float quantity = 0;
  std::string subtype{};
};

/// What the store sells under one identifier.
struct Product {
  static void Describe(engine::Type<Product>& type);

  std::string id;
  std::vector<ProductPayout> payouts{};
};

class ProductCatalogue : public engine::Asset {
 public:
  static void Describe(engine::Type<ProductCatalogue>& type);

  std::vector<Product> products;
};

}  // namespace Corvane
