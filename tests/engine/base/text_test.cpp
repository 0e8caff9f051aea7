/*
 * Checks the filling of numbered placeholders and a few helpers for splitting, trimming and
 * comparing text.
 */
#include "engine/base/text.h"

#include <gtest/gtest.h>

#include "engine/base/format.h"

namespace engine {

TEST(Format, FillsNumberedPlaceholders) {
  EXPECT_EQ(Format("{1}-{0}-{1}", "a", 2), "2-a-2");
  // The sign does not count as one of the three digits.
  EXPECT_EQ(Format("{0:D3} {1:D3} {2:D3}", 7, 1234, -5), "007 1234 -005");
  EXPECT_EQ(Format("{0:0.##} {1:0.##} {2:0.##}", 0.857, 2.0, 0.5f), "0.86 2 0.5");
  EXPECT_EQ(Format("{0} {1} {", true, std::string("x")), "True x {");
  // A placeholder without an argument, without a number or without its end stays as it is.
  EXPECT_EQ(Format("{3} {a} {0", 1), "{3} {a} {0");
}

TEST(Text, SplitsAndTrims) {
  EXPECT_EQ(Split("a,,b,", ','), (std::vector<std::string_view>{"a", "", "b", ""}));
  EXPECT_EQ(Trimmed(" \t a b\n"), "a b");
  EXPECT_EQ(Trimmed("  "), "");
  EXPECT_TRUE(SameIgnoringCase("SuperStaff", "superSTAFF"));
  EXPECT_FALSE(SameIgnoringCase("a", "ab"));
}

}  // namespace engine
