/*
 * Checks which goods the little and the big shop show, in what order, and which bundle is named as
 * the expensive one. The arranging functions get a stock and whether the player has paid before,
 * and the result is compared as one line of text.
 */
#include "shop/shop_arrangement.h"

#include <gtest/gtest.h>

#include <deque>

namespace Corvane {
namespace {

/// Names the things by their prices: "b" is a bundle, "p" a pack.
class ShopArranges : public ::testing::Test {
 protected:
  // The offer keeps a pointer to its product, and the stock keeps pointers to offers. A deque
  // leaves its elements in place when it grows at the end, which a vector would not.
  const Offer* Sold(const std::string& id, int price) {
    Product& product = products.emplace_back(Product{.id = id, .price = price});
    offers.emplace_back(id).SetProduct(&product);
    return &offers.back();
  }
  static std::string TextOf(const ShopArrangement& shop) {
    std::string text;
    for (const Offer* offer : shop.shown) text += offer->id + " ";
    return text + "| " + (shop.expensive ? shop.expensive->id : "none");
  }

  // Both have to be declared before the stock, whose initialiser already fills them through Sold.
  std::deque<Product> products;
  std::deque<Offer> offers;
  // Deliberately out of order, so the sorting has to come from the shop.
  const ShopStock stock{.packs = {Sold("p3", 3), Sold("p1", 1), Sold("p5", 5), Sold("p2", 2), Sold("p4", 4)},
                        .bundles = {Sold("b8", 8), Sold("b9", 9), Sold("b6", 6), Sold("b7", 7)}};
  const Offer* const bank = Sold("bank", 2);
};

TEST_F(ShopArranges, ByWhoHasPaidAndWhatIsOnOffer) {
  const struct {
    ShopArrangement (*arrange)(ShopStock stock, bool hasPaid);
    bool hasPaid, hasOffer;
    const char* shown;
  } cases[] = {
      {&ArrangeLittleShop, false, false, "b6 b7 p1 p2 p3 | b9"},
      {&ArrangeLittleShop, false, true, "b6 bank p1 p2 p3 | b9"},
      {&ArrangeLittleShop, true, false, "b6 b7 p2 p3 p4 | b7"},
      {&ArrangeLittleShop, true, true, "bank b6 p2 p3 p4 | b7"},
      {&ArrangeBigShop, false, false, "b9 b8 b7 b6 p1 p2 p3 p4 p5 | b9"},
      {&ArrangeBigShop, false, true, "b9 b8 b7 b6 bank p1 p2 p3 p4 p5 | b9"},
      {&ArrangeBigShop, true, false, "b6 b7 b8 b9 p1 p2 p3 p4 p5 | b9"},
      {&ArrangeBigShop, true, true, "b6 b7 b8 b9 bank p1 p2 p3 p4 p5 | b9"},
  };
  // In the little shop the bank offer takes the place of one bundle: "b6 b7" becomes "b6 bank", or
  // "bank b6" for somebody who has paid. The big shop drops nothing and puts it between bundles
  // and packs.
  for (const auto& [arrange, hasPaid, hasOffer, shown] : cases) {
    ShopStock all = stock;
    if (hasOffer) all.bankOffer = bank;
    EXPECT_EQ(TextOf(arrange(all, hasPaid)), shown);
  }
}

TEST_F(ShopArranges, TheLittleThatThereIs) {
  for (const bool hasPaid : {false, true}) {
    EXPECT_EQ(TextOf(ArrangeLittleShop({}, hasPaid)), "| none");
    // A payer is not shown the cheapest pack when there are enough of them, but here it is the
    // only one and stays.
    EXPECT_EQ(TextOf(ArrangeLittleShop({{Sold("p1", 1)}, {Sold("b1", 1)}}, hasPaid)), "b1 p1 | b1");
    EXPECT_EQ(TextOf(ArrangeBigShop({{}, {}, bank}, hasPaid)), "bank | none");
  }
}

}  // namespace
}  // namespace Corvane
