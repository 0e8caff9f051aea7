/*
 * Checks how lives are lost and come back, one every 30 minutes up to five, by the clock and also
 * across restarts. Noon sets the clock to so many seconds after noon, and LivesAt updates the
 * state before it counts.
 */
#include "support/player_test.h"

namespace Corvane {
namespace {

class LivesTest : public PlayerTest {
 protected:
  LivesTest() { Win(1); }  // Levels are free until the menu is open.
  int LivesAt(int seconds) {
    Noon(seconds);
    state->Update();
    return Lives().Lives();
  }
};

TEST_F(LivesTest, ComeBackOneAfterTheOther) {
  EXPECT_EQ(Lives().Lives(), 5);
  Lives().DropLive();
  Noon(600);
  Lives().DropLive();
  // The second loss does not restart the timer: of the 1800 seconds since the first, 600 have
  // passed and 1200 are left.
  EXPECT_EQ(Lives().LiveTimer(), TimeDelta::FromMin(20));
  EXPECT_EQ(LivesAt(1800), 3);
  EXPECT_EQ(LivesAt(1801), 4);
  EXPECT_EQ(LivesAt(3600), 4);
  EXPECT_EQ(LivesAt(3601), 5);
  EXPECT_EQ(Lives().LiveTimer(), TimeDelta());
}

TEST_F(LivesTest, ComeBackWhileTheGameIsClosed) {
  // Two more losses than there are lives, and the count stops at zero.
  for (int i = 0; i < 7; ++i) Lives().DropLive();
  EXPECT_EQ(Lives().Lives(), 0);
  Restart();
  EXPECT_EQ(Lives().Lives(), 0);
  Noon(-7200);
  Restart();
  EXPECT_EQ(Lives().Lives(), 0) << "the clock was set back: nothing is lost, and time has to catch up";
  // 7201 seconds hold four times 1800, so four lives are back.
  Noon(2 * 3600 + 1);
  Restart();
  EXPECT_EQ(Lives().Lives(), 4);
  Noon(90 * 24 * 3600);
  Restart();
  EXPECT_EQ(Lives().Lives(), 5);
}

TEST_F(LivesTest, ComeBackThoughTheClockWasYearsAhead) {
  constexpr int years = 11 * 365 * 24 * 3600;
  Noon(years);
  for (int i = 0; i < 5; ++i) Lives().DropLive();
  EXPECT_EQ(LivesAt(0), 0);
  // The wait starts from the corrected clock and not from the date years ahead.
  EXPECT_EQ(LivesAt(1801), 1);
}

TEST_F(LivesTest, CostNothingForImmortalsAndBeforeTheMenuOpens) {
  Lives().DropLive();
  Buffs().AddBuff(BuffName::Immortality, 3600);
  EXPECT_EQ(Lives().Lives(), 5);
  EXPECT_EQ(Lives().LiveTimer(), TimeDelta());
  Lives().DropLive();
  EXPECT_EQ(Lives().Lives(), 5);
  EXPECT_EQ(LivesAt(3601), 5);
  Lives().DropLive();
  EXPECT_EQ(Lives().Lives(), 4);
  Win(1);
  EXPECT_EQ(Lives().Lives(), 5);
  Progress().DebugSetLevel({});
  Lives().DropLive();
  EXPECT_EQ(Lives().Lives(), 5);
}

}  // namespace
}  // namespace Corvane
