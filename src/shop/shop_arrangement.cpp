/*
 * Chooses which offers the shop shows, and in what order. Both functions take the stock by value,
 * so sorting leaves the caller's lists alone; equal prices keep the store's order.
 */
#include "shop/shop_arrangement.h"

#include <algorithm>
#include <ranges>

namespace Corvane {

using Offers = std::vector<const Offer*>;

static const engine::Decimal& PriceOf(const Offer* offer) { return offer->Product()->price; }
static void CheapestFirst(Offers& offers) { std::ranges::stable_sort(offers, {}, &PriceOf); }

/// As many as there are.
static void Add(Offers& shown, const Offers& offers, size_t from = 0, size_t count = std::string::npos) {
  // The min keeps the huge default count within the signed type that take expects.
  for (const Offer* offer : offers | std::views::drop(from) | std::views::take(std::min(count, offers.size())))
    shown.push_back(offer);
}

ShopArrangement ArrangeLittleShop(ShopStock stock, bool hasPaid) {
  auto& [packs, bundles, bankOffer] = stock;
  ShopArrangement shop;
  // Must precede the sort: for a payer it is the last bundle in the store's order, otherwise the
  // dearest.
  if (hasPaid && !bundles.empty()) shop.expensive = bundles.back();
  CheapestFirst(packs);
  CheapestFirst(bundles);
  if (!hasPaid && !bundles.empty()) shop.expensive = bundles.back();
  Add(shop.shown, bundles, 0, bankOffer ? 1 : 2);
  if (bankOffer) shop.shown.insert(hasPaid ? shop.shown.begin() : shop.shown.end(), bankOffer);
  constexpr size_t wanted = 3;
  // Of 5 packs a payer sees the second to fourth cheapest; of 3, all.
  Add(shop.shown, packs, hasPaid && packs.size() > wanted ? 1 : 0, wanted);
  return shop;
}

ShopArrangement ArrangeBigShop(ShopStock stock, bool hasPaid) {
  auto& [packs, bundles, bankOffer] = stock;
  ShopArrangement shop;
  CheapestFirst(packs);
  CheapestFirst(bundles);
  if (!bundles.empty()) shop.expensive = bundles.back();
  if (!hasPaid) std::ranges::reverse(bundles);
  Add(shop.shown, bundles);
  if (bankOffer) shop.shown.push_back(bankOffer);
  Add(shop.shown, packs);
  return shop;
}

}  // namespace Corvane
