#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/decimal.h"
#include "engine/describe/assets.h"
#include "engine/draw/sprite_content.h"

namespace Corvane {

/// So much of what `data` names, such as "crystals". The subtype says where it goes: "balance", "booster" or "other".
struct ProductPayout {
  static void Describe(engine::Type<ProductPayout>& type);

  std::string data;
  double quantity = 0;
  std::string subtype{};
};

enum class ProductType { Consumable, NonConsumable, Subscription };

/// What the store sells under one identifier.
struct Product {
  static void Describe(engine::Type<Product>& type);

  std::string id;
  std::vector<ProductPayout> payouts{};
  ProductType type = ProductType::Consumable;
  engine::Decimal price{};
  std::string currency{};  ///< Its code.
  std::shared_ptr<const engine::Sprite> picture{};

  // Of one that was bought
  std::string transaction{};  ///< No other purchase has the same, whoever made it.
  std::string receipt{};      ///< What the store says of it: JSON, for other services.

  std::string TitleTerm() const { return "InApps/" + id; }
  std::string DescriptionTerm() const { return TitleTerm() + "/Description"; }
  // In the player's language
  std::string Title() const;
  std::string Description() const;
  std::string PriceText() const { return price.Text() + " " + currency; }
};

/// What there is to buy, and the play money for it.
class ProductCatalogue : public engine::Asset {
 public:
  static void Describe(engine::Type<ProductCatalogue>& type);

  std::string currency;
  engine::Decimal moneyADay;  ///< Comes into the purse by itself, until that holds `mostMoney`.
  engine::Decimal mostMoney;
  std::vector<Product> products;

  void OnLoaded() override;
};

}  // namespace Corvane

template <>
struct engine::Content<engine::Decimal> {
  static constexpr const char* expected = "an amount such as 1.99";
  static bool Text(Decimal& value, std::string_view text, const ContentPlace&) { return Decimal::Read(text, value); }
};
