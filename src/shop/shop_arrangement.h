#pragma once

#include <vector>

#include "shop/offers/offers_config.h"

namespace Corvane {

/// What the shop can sell, in the store's order.
struct ShopStock {
  std::vector<const Offer*> packs;    ///< Of one thing each.
  std::vector<const Offer*> bundles;  ///< Of several.
  const Offer* bankOffer = nullptr;   ///< The one that is on sale for a while, if the shop sells it too.
};

/// What it shows, in its order.
struct ShopArrangement {
  std::vector<const Offer*> shown;
  const Offer* expensive = nullptr;  ///< The bundle that is marked as the best one.
};

/// A few things to begin with. Who has paid before sees the offer first, and no longer the cheapest pack.
ShopArrangement ArrangeLittleShop(ShopStock stock, bool hasPaid);
/// Everything. Who has never paid sees the dearest bundle first.
ShopArrangement ArrangeBigShop(ShopStock stock, bool hasPaid);

}  // namespace Corvane
