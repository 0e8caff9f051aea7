/*
 * Checks the small calculations of GeneralConfigs, which are prices by time, starting coins and
 * the number of icons that fly for an amount, and how it tells a tester's device by its id.
 */
#include "core/configuration/general_configs.h"

#include "core/core_test.h"
#include "engine/system/application.h"
#include "support/temporary_folder.h"

namespace Corvane {

// The price is 2 for each half hour begun, and a full one already counts as the next: 61 minutes
// are in their third, which makes 6. Negative time costs nothing.
TEST(GeneralConfigs, PricesGrowByTheHalfHour) {
  for (const auto& [minutes, price] : {std::pair(0.0, 2), {29.9, 2}, {30.0, 4}, {61.0, 6}, {-90.0, 0}})
    EXPECT_EQ(GeneralConfigs::UpgradePayoffPrice(minutes), price) << minutes;
  EXPECT_EQ(GeneralConfigs::InitialCoins(0), 100);
  EXPECT_EQ(GeneralConfigs::InitialCoins(7), 500);
}

// An icon stands for more as the amount grows, and a remainder gets an icon of its own. Up to 20
// crystals one icon is worth 2, so 11 give 6; up to 1000 gold it is worth 100, so 501 give 6.
// Amounts of zero or less give none.
TEST(GeneralConfigs, AFewIconsStandForLargeAmounts) {
  using enum FlyingResourceType;
  struct {
    FlyingResourceType type;
    int amount, icons;
  } cases[] = {{Crystals, 10, 10}, {Crystals, 11, 6}, {Crystals, 20, 10}, {Crystals, 21, 1},  {Crystals, 100, 2},
               {Gold, 100, 10},    {Gold, 101, 3},    {Gold, 500, 10},    {Gold, 501, 6},     {Gold, 1000, 10},
               {Gold, 1001, 3},    {Gold, 0, 0},      {Gold, -15, 0},     {SuperStaff, 50, 0}};
  for (const auto& [type, amount, icons] : cases)
    EXPECT_EQ(GeneralConfigs::AmountOfFlyingResources(type, amount), icons) << amount;
}

TEST_F(CoreTest, TestersAreKnownByTheirTerm) {
  const TemporaryFolder folder;
  engine::Application application({}, folder.Path());
  application.SetDeviceId("1234");
  EXPECT_FALSE(GeneralConfigs::IsCheater());
  GameAnswers::Get().termsOfCategory = [](const std::string& category) { return std::vector{category + "/1234"}; };
  EXPECT_TRUE(GeneralConfigs::IsCheater());
  application.SetDeviceId("5678");
  EXPECT_FALSE(GeneralConfigs::IsCheater());
}

}  // namespace Corvane
