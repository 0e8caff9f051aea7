/*
 * Checks which of two sources a value is read from: the number stored in place or the asset set as
 * its reference.
 */
#include "values/inplaceable.h"

#include <gtest/gtest.h>

namespace Corvane {
namespace {

struct Speed : engine::Asset, IValueProvider<float> {
  float Value() const override { return 3; }
};

TEST(Inplaceable, TakesItsValueFromAnAssetThatHasOne) {
  Speed speed;
  Inplaceable<float> time = 2.0f;
  EXPECT_EQ(time.Value(), 2);
  time.SetReference(&speed);
  EXPECT_EQ(time.Value(), 3);
  time.SetReference(nullptr);
  EXPECT_EQ(time.Value(), 2);
  time.SetReference(&speed);
  // Writing a value also ends the effect of the reference, which would otherwise still give 3.
  time.SetValue(5);
  EXPECT_EQ(time.Value(), 5) << "what is written in place counts";
  Inplaceable<int> count = 7;
  count.SetReference(&speed);
  EXPECT_EQ(count.Value(), 7) << "the asset has a value of another type";
}

}  // namespace
}  // namespace Corvane
