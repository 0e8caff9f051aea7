/*
 * Checks that the upper bound is left out and that a seed brings the same numbers again.
 */
#include "engine/base/random.h"

#include <gtest/gtest.h>

namespace engine {

TEST(Random, KeepsItsBoundsAndRepeats) {
  Random random(7);
  std::vector<int> first;
  for (int i = 0; i < 200; ++i) {
    first.push_back(random.Range(-2, 3));
    EXPECT_GE(first.back(), -2);
    EXPECT_LT(first.back(), 3);
    EXPECT_LT(random.Unit(), 1.0f);
  }
  EXPECT_EQ(random.Range(5, 5), 5);
  random.Seed(7);
  for (int value : first) {
    EXPECT_EQ(random.Range(-2, 3), value);
    // Drawn only to keep in step with the first run, which took one after each Range.
    random.Unit();
  }
}

}  // namespace engine
