/*
 * Checks the arithmetic of combining modifiers, by product and in place.
 */
#include "values/modifier.h"

namespace Corvane {

TEST(ModifierTest, CombinesBonusesAndReadsTheirValue) {
  Modifier reward{10, 0.2f, 0.1f, 5};
  const Modifier bonus{2, 0.3f, 0.5f, 1};
  // Bases, additive parts and flat bonuses add up while multiplicative parts multiply: 12 * 1.5 *
  // 1.65 + 6 = 35.7.
  EXPECT_FLOAT_EQ((reward * bonus).Calculate(), 35.7f);
  EXPECT_FLOAT_EQ((Modifier() * bonus).Calculate(), bonus.Calculate());

  reward.Apply(bonus);
  reward.Apply(bonus);
  EXPECT_FLOAT_EQ(reward.baseValue, 14);
  EXPECT_FLOAT_EQ(reward.additiveMultiplier, 0.8f);
  EXPECT_FLOAT_EQ(reward.multiplicativeMultiplier, 1.475f);
  EXPECT_FLOAT_EQ(reward.flatBonus, 7);
  EXPECT_FLOAT_EQ(reward.Apply(-4.f).Calculate(), 7 + 10 * 1.8f * 2.475f);
}

}  // namespace Corvane
