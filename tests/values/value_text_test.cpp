/*
 * Checks the conversion between text and numbers, flags and dates, and the rounding of time
 * stamps. Reading tells whether it worked and, for whole numbers, leaves the target untouched on
 * failure, which the first table uses by starting from a known value.
 */
#include "values/value_text.h"

#include "support/quiet_test.h"
#include "values/time_utils.h"

namespace Corvane {

using ValueText = QuietTest;

TEST_F(ValueText, ReadsWholeNumbersInAnyForm) {
  // Stands for a refused text: the target starts at 5 and must still hold it.
  constexpr int None = 5;
  // Parentheses or a trailing minus make a number negative, and a fraction or exponent passes if
  // the result is whole: 1200e-2 is 12, but 12e-2 is 0.12 and refused.
  struct {
    const char* text;
    int value;
  } cases[] = {{"7", 7},
               {" 7\t", 7},
               {"(7)", -7},
               {"7-", -7},
               {"+7", 7},
               {"1,000", 1000},
               {"1.0", 1},
               {"1.5", None},
               {"12a", None},
               {"", None},
               {"-", None},
               {"--7", None},
               {"2147483647", 2147483647},
               {"-2147483648", -2147483648},
               {"2147483648", None},
               {"1e3", 1000},
               {"1200e-2", 12},
               {"12e-2", None},
               {"1e9999999999", None},
               {"(7", None},
               {"7 7", None},
               {"-0", 0},
               {"\u00a4 7", 5},
               {"\u00a47", 7}};
  for (const auto& [text, value] : cases) {
    int read = None;
    TextToValue(text, read);
    EXPECT_EQ(read, value) << text;
  }
  uint32_t count = 0;
  EXPECT_TRUE(TextToValue("4294967295", count));
  EXPECT_FALSE(TextToValue("-1", count));
  int64_t large = 0;
  EXPECT_TRUE(TextToValue("-9223372036854775808", large));
  EXPECT_EQ(ValueToText(large), "-9223372036854775808");
}

TEST_F(ValueText, FractionsFlagsAndTextsComeBack) {
  float number = 0;
  EXPECT_TRUE(TextToValue(" -1,234.5e1 ", number));
  EXPECT_EQ(number, -12345);
  EXPECT_FALSE(TextToValue("1e99", number));
  for (float value : {0.1f, 3.0f, -1e-20f, 1e30f}) {
    ASSERT_TRUE(TextToValue(ValueToText(value), number)) << value;
    EXPECT_EQ(number, value);
  }
  bool flag = false;
  EXPECT_TRUE(TextToValue(" TRUE ", flag));
  EXPECT_TRUE(flag);
  for (const char* wrong : {"1", "yes", ""}) EXPECT_FALSE(TextToValue(wrong, flag)) << wrong;
  EXPECT_EQ(ValueToText(flag), "True");
  EXPECT_EQ(ValueToText("plain"), "plain");
}

TEST_F(ValueText, ReadsDates) {
  // A date without a year takes the clock's, so 01/02 is read day first as 1 February 2024.
  SetNow(2024, 3, 1);
  struct {
    const char* text;
    int64_t seconds;
  } cases[] = {{"60", 60},
               {"2021-03-04", 1614816000},
               {"2021-03-04 05-06", 1614834360},
               {"01/02 00:00", 1706745600},
               {"-62135596800", -62135596800}};
  for (const auto& [text, seconds] : cases) {
    engine::UtcTime date;
    ASSERT_TRUE(TextToValue(text, date)) << text;
    EXPECT_EQ(TimeUtils::ConvertToUnixTimestamp(date), seconds) << text;
  }
  engine::LocalTime date;
  // Refused are days and hours that do not exist, months and days of one digit, the year 0 and
  // numbers beyond the calendar.
  for (const char* wrong : {"2021-02-30", "2021-3-4", "0000-01-01", "2021-03-04 24-00", "99999999999999", "soon", ""})
    EXPECT_FALSE(TextToValue(wrong, date)) << wrong;
}

TEST_F(ValueText, TimeStampsRoundDownOrTowards1970) {
  // Half a second before 1970: rounding down gives second -1 and day -1, cutting towards zero
  // gives second 0.
  engine::UtcTime before = engine::UtcTime() - std::chrono::milliseconds(500);
  EXPECT_EQ(TimeUtils::ConvertToUnixTimestamp(before), -1);
  EXPECT_EQ(TimeUtils::GetTimeStampSec(before), 0);
  EXPECT_EQ(TimeUtils::GetTimeStampMs(before), -500);
  EXPECT_EQ(TimeUtils::GetDateTimeDay(before), -1);
  EXPECT_EQ(TimeUtils::GetDateTimeDay(engine::UtcTime(std::chrono::hours(24))), 1);
  // 2^40 seconds are some 34,800 years, more than a date can hold.
  EXPECT_THROW(TimeUtils::ConvertFromUnixTimestamp(1LL << 40), std::out_of_range);
}

}  // namespace Corvane
