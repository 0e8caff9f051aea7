/*
 * Checks how a trigger turns a partly filled date into its next moment in the player's local time,
 * and a Unix time into an interval from now.
 */
#include "engine/time/local_date.h"
#include "services/orvis/notifications/orvis_notification_trigger.h"
#include "support/quiet_test.h"

namespace Corvane {

using Trigger = Orvis::OrvisNotificationTrigger;

TEST_F(QuietTest, ATriggerFindsTheNextMomentOnThePlayersCalendar) {
  SetNow(2026, 1, 31, std::chrono::hours(9), 3600);  // Ten o'clock there.
  // Parts larger than those given come from the present, and smaller ones start at their lowest. A
  // moment already past moves on by one step of the next larger part: day 30 goes to February and
  // is held to the 28th. With the year given, a past date stays.
  const struct {
    Trigger::OrvisDateComponents given;
    const char* moment;
  } cases[] = {
      {{.hour = 9}, "2026-02-01 09:00:00"},
      {{.hour = 11, .minute = 5}, "2026-01-31 11:05:00"},
      {{.day = 30}, "2026-02-28 00:00:00"},
      {{.month = 1, .day = 5}, "2027-01-05 00:00:00"},
      {{.year = 2020, .month = 2, .day = 3}, "2020-02-03 00:00:00"},
      {{.year = 2027}, "2027-01-01 00:00:00"},
      {{.second = 30}, "2026-01-31 10:00:30"},
      {{}, "2026-01-31 10:00:00"},
  };
  for (const auto& [given, moment] : cases)
    EXPECT_EQ(engine::DateText(engine::LocalOf(*Trigger::TriggerWithDateComponents(given, false).FireDate)), moment);
  // Now is 1769850000, nine o'clock UTC, so 60 seconds remain.
  EXPECT_EQ(Trigger::TriggerWithUnixTime(1769850060).TimeInterval, 60);
}

}  // namespace Corvane
