/*
 * Checks a table of amounts against the number of icons that fly for them.
 */
#include "rewards/flying/resource_flying_controller.h"

#include <gtest/gtest.h>

namespace Corvane {

TEST(ResourceFlyingController, AFewIconsStandForLargeAmounts) {
  using enum FlyingResourceType;
  // Rows sit on both sides of the steps: 100 gold fits one icon per 10, 101 one per 20, rounded up
  // to 6. Zero and negative amounts send none, and two billion sends 200.
  struct {
    FlyingResourceType type;
    int amount, icons;
  } cases[] = {{Crystals, 10, 10}, {Crystals, 11, 6},
               {Crystals, 20, 10}, {Crystals, 21, 1},
               {Crystals, 100, 2}, {Gold, 100, 10},
               {Gold, 101, 6},     {Gold, 300, 15},
               {Gold, 301, 7},     {Gold, 1000, 20},
               {Gold, 1001, 11},   {Gold, 3000, 30},
               {Gold, 3001, 7},    {Gold, 2'000'000'000, 200},
               {Gold, 0, 0},       {Gold, -15, 0},
               {SuperStaff, 50, 0}};
  for (const auto& [type, amount, icons] : cases)
    EXPECT_EQ(ResourceFlyingController::AmountOfFlyingResources(type, amount), icons) << amount;
}

}  // namespace Corvane
