/*
 * Checks decimal numbers that remember how many places they were written with. Reading and writing
 * give back the same text, reckoning keeps the places, and rounding and dividing limit them.
 */
#include "engine/base/decimal.h"

#include <gtest/gtest.h>

namespace engine {

static Decimal Read(std::string_view text) {
  Decimal value;
  EXPECT_TRUE(Decimal::Read(text, value)) << text;
  return value;
}

TEST(Decimal, KeepsThePlacesThatItWasWrittenWith) {
  for (const char* text : {"0", "2", "2.00", "0.05", "-0.05", "-12.5", "1234567890.12"})
    EXPECT_EQ(Read(text).Text(), text);
  EXPECT_EQ((Read("1.99") * 1'000'000).Text(), "1990000.00");
  EXPECT_EQ((Read("5") - Read("1.99")).Text(), "3.01");
  Decimal value(7);
  // A failed read leaves the value as it was, hence the 7 after all of these.
  for (const char* text : {"", ".", "2.", "1,5", "1.2.3", "1e3", "5-", "1.-5", "1234567890123456789"})
    EXPECT_FALSE(Decimal::Read(text, value)) << text;
  EXPECT_EQ(value, 7);
}

TEST(Decimal, RoundsHalvesAwayFromZero) {
  EXPECT_EQ(Read("1.005").Rounded(2).Text(), "1.01");
  EXPECT_EQ(Read("-1.005").Rounded(2).Text(), "-1.01");
  EXPECT_EQ(Read("1.0049").Rounded(2).Text(), "1.00");
  // Rounding takes places away but adds none, so "3" does not become "3.00".
  EXPECT_EQ(Read("3").Rounded(2).Text(), "3");
  // What goods have cost before they were reduced to so many hundredths.
  EXPECT_EQ((Read("4.99") * 100).DividedBy(50, 2).Text(), "9.98");
  // The 2 is a limit too: 20000 / 80 comes out even and is written without places.
  EXPECT_EQ((Read("200") * 100).DividedBy(80, 2).Text(), "250");
  EXPECT_EQ((Read("1") * 100).DividedBy(30, 2).Text(), "3.33");
}

TEST(Decimal, ComparesAmounts) {
  EXPECT_EQ(Read("2"), Read("2.00"));
  EXPECT_LT(Read("1.99"), Read("2"));
  EXPECT_LT(Read("-2"), Read("-1.99"));
}

}  // namespace engine
