/*
 * Checks the shop's view of an upgrade: which tier is in effect, which comes next, what is locked,
 * and how newer prices are merged in. Level and recorded tier are the input; the rest is worked
 * out by the item from both.
 */
#include "configuration/data_sets.h"
#include "upgrades/upgrades_test.h"

namespace Corvane {
namespace {

using UpgradeShopTest = UpgradesTest;

TEST_F(UpgradeShopTest, KnowsTiersAndLocks) {
  const struct {
    const char* key;
    // The recorded tier is has, and tier is the one in effect, which can be lower. No tier is -1,
    // so the next after it is 0; at the last tier, next stays where it is, as in the final row.
    int level, has, tier, next, recommendLevel;
    bool locked, journalLocked;
  } cases[] = {
      {"sofa", 0, -1, -1, 0, 0, false, false},
      {"sofa", 0, 1, 1, 1, 0, false, false},
      {"desk", 0, 0, 0, 1, 0, true, false},
      {"desk", 2, 1, 0, 1, 0, true, false},  // It has the tier, but not the level for it.
      {"desk", 3, 1, 1, 2, 2, false, false},
      {"desk", 0, 2, 2, 3, 0, false, false},  // What was bought is always in effect.
      {"sign", 4, -1, -1, 0, 0, true, true},
      {"sign", 5, -1, -1, 0, 0, false, true},
      {"sign", 6, 0, 0, 0, 0, false, false},
  };
  // The rows share the same records, so each sets level and tier anew before it checks.
  for (const auto& [key, level, has, tier, next, recommendLevel, locked, journalLocked] : cases) {
    SCOPED_TRACE(fmt::format("{} of tier {} at level {}", key, has, level));
    GoToLevel(level);
    Record(key).SetTier(has);
    UpgradeShop::Item& item = Item(key);
    EXPECT_EQ(item.Tier(), tier);
    EXPECT_EQ(item.NextTier(), next);
    EXPECT_EQ(item.RecommendLevel(), recommendLevel);
    EXPECT_EQ(item.IsLocked(), locked);
    EXPECT_EQ(item.IsJournalLocked(), journalLocked);
  }
  GoToLevel(5);
  // At level 5 the table above has the sign locked in the journal; the override lifts that.
  Item("sign").OverrideJournalLock = true;
  EXPECT_FALSE(Item("sign").IsJournalLocked());
}

TEST_F(UpgradeShopTest, TakesOverNewerPrices) {
  // The new data has one tier for the sofa, so its second keeps the old price of 30. The moon is
  // unknown to the shop and is not added.
  UpgradesDataSet data{{{"Pier", {{"sofa", 7, true, {{1, 2, 3, 4, 5, true}}}, {"moon", 0, false, {{}}}}}}};
  UpgradesConfigsMerger::Merge(Shop(), data);
  const UpgradeShop::Item& sofa = Item("sofa");
  EXPECT_EQ(sofa.ShopOrder, 7);
  EXPECT_TRUE(sofa.hidden);
  EXPECT_EQ(sofa.tiers[0].PriceCryst, 2);
  EXPECT_EQ(sofa.tiers[0].DeliveryTime, 3);
  EXPECT_EQ(sofa.tiers[1].PriceCoins, 30);
  EXPECT_EQ(Shop().Items().size(), 3u);
}

}  // namespace
}  // namespace Corvane
