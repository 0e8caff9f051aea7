/*
 * Checks the conversion between UTC and local time in both directions, for a winter day, a summer
 * day, a day on which the clocks change and a day far in the future.
 */
#include "engine/time/local_date.h"

#include <gtest/gtest.h>

#include "engine/time/clock.h"

namespace engine {

using namespace std::chrono_literals;

TEST(LocalDate, KnowsTheSummerTimeOfThatDay) {
  setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", true);
  tzset();
  const Clock clock;
  const struct {
    std::chrono::sys_days day;
    const char *there, *midnightThere;
  } cases[] = {
      {2026y / 1 / 15, "2026-01-15 13:00:00", "2026-01-14 23:00:00"},
      {2026y / 7 / 15, "2026-07-15 14:00:00", "2026-07-14 22:00:00"},
      {2026y / 3 / 29, "2026-03-29 14:00:00", "2026-03-28 23:00:00"},  // The clocks go forward.
      {2300y / 7 / 15, "2300-07-15 14:00:00", "2300-07-14 22:00:00"},
  };
  for (const auto& [day, there, midnightThere] : cases) {
    EXPECT_EQ(DateText(LocalOf(day + 12h)), there);
    // Here the day is a local midnight: 2026-07-15 00:00, two hours ahead, is 22:00 UTC of the
    // 14th.
    EXPECT_EQ(DateText(UtcOf(LocalTime(day.time_since_epoch()))), midnightThere);
  }
  unsetenv("TZ");
  tzset();
}

}  // namespace engine
