/*
 * Checks the time span type and the timer built on it: rounding, texts, saving and the count of
 * finished periods. The timer tests move a simulated clock, and the answers in GameAnswers decide
 * which time the timer reads and whether it may count periods. A timer is over strictly after its
 * end, so the exact moment of the end is tested too.
 */
#include "support/quiet_test.h"
#include "values/off_timer.h"
#include "values/time_delta.h"

namespace Corvane {

using namespace std::chrono_literals;
using TimeDeltaTest = QuietTest;

// Seconds round to the nearest millisecond, 0.75 to 1 and 0.4 to 0, while a product is cut: 1 *
// 1.5 stays 1.
TEST_F(TimeDeltaTest, RoundsToMilliseconds) {
  struct {
    TimeDelta delta;
    int64_t milliseconds;
  } cases[] = {{TimeDelta::FromSec(0.00075f), 1},    {TimeDelta::FromSec(-0.00075f), -1},
               {TimeDelta::FromSec(0.0004f), 0},     {TimeDelta::FromMin(1.5f), 90000},
               {TimeDelta::FromHours(2), 7200000},   {TimeDelta::FromSec(3) * 1.5f, 4500},
               {TimeDelta::FromMsLong(1) * 1.5f, 1}, {TimeDelta::FromSec(2) - TimeDelta::FromSec(5), -3000}};
  for (const auto& [delta, milliseconds] : cases) EXPECT_EQ(delta.MsLong(), milliseconds);
  TimeDelta longest = TimeDelta::FromMsLong(std::numeric_limits<int64_t>::max());
  EXPECT_EQ(longest + longest, longest) << "stops at the longest span";
  EXPECT_TRUE(TimeDelta::FromSec(std::nanf("")).IsZero());
}

TEST_F(TimeDeltaTest, HasItsTexts) {
  TimeDelta delta = TimeDelta::FromSpan(26h + 3min + 4s);
  EXPECT_EQ(delta.Pretty(), "26:03:04");
  EXPECT_EQ(delta.PrettyWithDays(), "1:02:03:04");
  // One is added to the whole minutes, so 26:03:04 reads 04m, an exact 3h 10m reads 3h 11m and
  // zero still shows one minute.
  EXPECT_EQ(delta.PrettyShort(), "26h 04m");
  EXPECT_EQ(TimeDelta::FromSpan(1h + 59min + 30s).PrettyShort(), "2h 00m");
  EXPECT_EQ(TimeDelta().PrettyShort(), "0h 01m");
  EXPECT_EQ(TimeDelta::FromSpan(51h + 10min).PrettyShortWithDays(), "2d 3h");
  EXPECT_EQ(TimeDelta::FromSpan(3h + 10min).PrettyShortWithDays(), "3h 11m");
  EXPECT_EQ(TimeDelta::FromSec(1.5f).ToString(), "(1500)");

  Xml xml;
  TimeDelta::FromSec(1.5f).Save(xml);
  EXPECT_EQ(Written(xml), "<e time=\"1500\"/>");
  EXPECT_EQ(TimeDelta().Load(xml), TimeDelta::FromSec(1.5f));
}

class OffTimerTest : public QuietTest {
 protected:
  OffTimerTest() {
    // Check counts nothing while the clock is unsettled, so the tests start with a settled one.
    GameAnswers::Get().isTimeSettled = [] { return true; };
  }
  void Pass(std::chrono::seconds time) { clock.Simulate(clock.UtcNow() + time); }
};

TEST_F(OffTimerTest, CompletesOnceAfterItsEnd) {
  OffTimer timer;
  timer.Start(TimeDelta::FromMin(10));
  Pass(10min);
  EXPECT_FALSE(timer.IsComplete()) << "not at the very end";
  EXPECT_FALSE(timer.IsTicking());
  Pass(1s);
  EXPECT_EQ(timer.TimeLeft(), -1s);
  EXPECT_TRUE(timer.TryComplete());
  EXPECT_FALSE(timer.TryComplete());
  timer.Start(TimeDelta::FromMin(10));
  timer.PlusTime(0.5f);
  EXPECT_TRUE(timer.IsComplete());
}

TEST_F(OffTimerTest, CountsWholePeriods) {
  OffTimer timer;
  timer.Start(TimeDelta::FromMin(10));
  engine::UtcTime start = timer.startTime;
  Pass(25min);
  // 25 minutes hold two periods of ten; the start moves on by 20, which keeps the other 5 for the
  // next count.
  EXPECT_EQ(timer.Check(), 2);
  EXPECT_EQ(timer.startTime, start + 20min);
  EXPECT_EQ(timer.Check(), 0);
  Pass(5min);
  EXPECT_EQ(timer.Check(), 0) << "a period ends after its last moment";

  timer.Start(TimeDelta::FromMsLong(1));
  // A hundred years hold more periods of one millisecond than an int can, so the count stops at
  // its maximum.
  Pass(24h * 365 * 100);
  EXPECT_EQ(timer.Check(), std::numeric_limits<int>::max()) << "a long way is taken in one step";
  timer.Start(TimeDelta());
  Pass(1s);
  EXPECT_EQ(timer.Check(), 0);
  GameAnswers::Get().isTimeSettled = [] { return false; };
  timer.Start(TimeDelta::FromMsLong(1));
  Pass(1s);
  EXPECT_EQ(timer.Check(), 0) << "the game clock has not settled";
}

TEST_F(OffTimerTest, ComparesWithTheGameClockOrTheTimeZone) {
  SetNow(2024, 12, 31, 0s, 2 * 3600);
  OffTimer timer(OffTimer::CurrentTime(), TimeDelta::FromHours(1));
  timer.isActive = true;
  EXPECT_FALSE(timer.IsComplete());
  // The zone lies two hours ahead of UTC, so local time is past the one-hour end while the game
  // clock is not.
  timer.useTimeZone = true;
  EXPECT_TRUE(timer.IsComplete());
  timer.useTimeZone = false;
  GameAnswers::Get().interpolatedTime = [] { return engine::UtcNow() + 2h; };
  EXPECT_TRUE(timer.IsComplete());
}

TEST_F(OffTimerTest, IsSavedWhileActive) {
  OffTimer timer(OffTimer::CurrentTime(), TimeDelta::FromSec(5));
  Xml xml;
  timer.Save(xml, "_lives");
  // The constructor leaves the timer inactive, so Save writes nothing and SaveForce is needed.
  EXPECT_EQ(Written(xml), "<e/>");
  timer.SaveForce(xml, "_lives");
  EXPECT_EQ(Written(xml), "<e start_time_lives=\"1735603200\" delta_time_lives=\"5000\"/>");

  OffTimer loaded;
  EXPECT_FALSE(loaded.Load(xml).isActive);
  EXPECT_TRUE(loaded.Load(xml, "_lives").isActive);
  EXPECT_EQ(loaded.deltaTime, timer.deltaTime);
  // A start without a length is not taken, and the times loaded before remain.
  EXPECT_FALSE(loaded.Load(Xml("<e start_time='1'/>")).isActive);
  EXPECT_EQ(loaded.startTime, timer.startTime);
}

}  // namespace Corvane
