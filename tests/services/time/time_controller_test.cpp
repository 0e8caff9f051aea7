/*
 * Checks the controller's time against a simulated clock: the player's zone in whole hours, and an
 * offset that moves game time and timers but stays out of the save.
 */
#include "services/time/time_controller.h"

#include "save/game_state.h"
#include "support/engine_test.h"
#include "values/off_timer.h"

namespace Corvane {

using std::chrono::hours;
using std::chrono::seconds;

class TimeControllerTest : public engine::EngineTest {
 protected:
  static constexpr auto Start = std::chrono::sys_days(std::chrono::year(2040) / 2 / 1) + hours(22);

  TimeControllerTest() { engine->clock.Simulate(Start); }

  // Must stay above time, which is built from it.
  GameState game{{}};
  TimeController time{game};
};

TEST_F(TimeControllerTest, RoundsThePlayersZoneToWholeHours) {
  // Halves go to the nearest even hour: 5.5 becomes 6, but 4.5 becomes 4.
  const std::pair<double, int> zones[] = {{5.5, 6}, {4.5, 4}, {-3.5, -4}, {-2.5, -2}, {5.75, 6}, {0, 0}};
  for (const auto& [offset, rounded] : zones) {
    engine->clock.Simulate(Start, int(offset * 3600));
    EXPECT_EQ(time.TimeZoneHoursOffset(), rounded) << offset;
    EXPECT_EQ(time.TimeZoneTime().time_since_epoch(), (Start + hours(rounded)).time_since_epoch());
    // The clock stands at 22:00, so two hours or more reach the next day, while -4 only goes back
    // to 18:00.
    EXPECT_EQ(time.TimeZoneInterpolatedDay() - time.InterpolatedDay(), rounded >= 2 ? 1 : 0);
  }
}

TEST_F(TimeControllerTest, ASetClockMovesTheTimersButIsNotSaved) {
  OffTimer timer;
  timer.Start(TimeDelta::FromSec(3600));
  // One second more than the timer needs.
  time.SetTimeCheatOffsetInSeconds(3601);
  EXPECT_TRUE(timer.IsComplete());
  EXPECT_EQ(time.InterpolatedTime(), Start + seconds(3601));
  EXPECT_EQ(time.CleanInterpolatedTime(), Start);

  pugi::xml_document save;
  time.Save(save.append_child("time"));
  // This is the start time, without the 3601 seconds.
  EXPECT_STREQ(save.child("time").attribute("timestamp").value(), "2211746400");
  time.Load(save.child("time"));
  Frames(20, 0.1);
  time.Save(save.append_child("later"));
  EXPECT_EQ(time.SavedTimestamp(), 2211746400);
}

}  // namespace Corvane
