/*
 * Checks the real price list against itself: the crossed-out price of a bargain equals the sum of
 * its goods bought singly, and bigger packs are cheaper for one piece. Store products, offers and
 * booster prices are joined by their ids, so a change in one of them can break the others.
 */
#include "configuration/confs_controller.h"
#include "platform/store/store.h"
#include "shop/offers/offers_config.h"
#include "support/real_game_test.h"

namespace Corvane {
namespace {

class Prices : public RealGameTest {
 protected:
  /// In shells. What is sold in packs costs what the smallest pack asks for one.
  static double Singly(const ProductPayout& payout) {
    const Product& pack = *Store::Get().Find("crystals_small");
    const double crystal = pack.price.ToDouble() / pack.payouts.front().quantity;
    if (payout.data == "crystals") return payout.quantity * crystal;
    BoosterName booster{};
    if (!engine::ReadEnum(payout.data, booster)) return 0;  // Time without losing hearts is on top: nobody can buy it.
    const BoosterInfo& info = ConfsController::Instance()->GetBoosterInfo(booster);
    // Boosters are sold in packs for crystals. Six of them, at 30 crystals for a pack of three,
    // count as 60 crystals.
    return payout.quantity * info.price / info.packAmount * crystal;
  }
};

TEST_F(Prices, WhatIsCrossedOutIsWhatTheGoodsCostSingly) {
  int bargains = 0;
  for (const Product& product : Store::Get().Products()) {
    const Offer* offer = OffersConfig::GetById(product.id);
    ASSERT_TRUE(offer) << product.id;
    if (offer->saleValue <= 0) continue;
    ++bargains;
    double singly = 0;
    for (const ProductPayout& payout : product.payouts) singly += Singly(payout);
    // The sale value is the percentage that is still paid: a price of 5 at 50 gives 10 crossed
    // out.
    EXPECT_DOUBLE_EQ(product.price.ToDouble() * 100 / offer->saleValue, singly) << product.id;
  }
  // Otherwise a list without bargains would pass unchecked.
  EXPECT_GT(bargains, 3);
}

TEST_F(Prices, MoreIsNeverDearer) {
  // High enough for the first pack. The store has to list single goods from small to large, and an
  // equal price for one piece fails too.
  double last = 1e9;
  for (const Product& product : Store::Get().Products())
    if (product.payouts.size() == 1) {
      const double each = product.price.ToDouble() / product.payouts.front().quantity;
      EXPECT_LT(each, last) << product.id;
      last = each;
    }
}

}  // namespace
}  // namespace Corvane
