/*
 * Drives coroutine routines of a component through engine frames and compares the trace they leave
 * in `told`, to which the guard's destructor adds as well. It covers waits for frames and seconds,
 * routines whose object goes inactive, one that is stopped from inside itself, and the way of an
 * exception. The trace is global, so the fixture clears it before each test.
 */
#include "engine/time/routine.h"

#include "support/engine_test.h"

namespace engine {
namespace {

std::string told;

struct Guard {
  // Written when the coroutine's locals are destroyed, so the trace shows that a stopped routine
  // is cleaned up too.
  ~Guard() { told += "released "; }
};

class Teller : public Component {
 public:
  Routine Story() {
    Guard guard;
    told += "begin ";
    co_await NextFrame();
    told += "frame ";
    co_await Inner();
    told += "end ";
  }
  Routine Inner() {
    told += "inner ";
    co_await Seconds(0.5f);
    told += "waited ";
  }
  Routine StopsItself() {
    Guard guard;
    co_await StopsTheRest();
    told += "tidied ";
    // The stop takes effect at this await: "inner " is not told, although the step after the stop
    // still ran.
    co_await Inner();
    told += "never ";
  }
  Routine StopsTheRest() {
    StopRoutines();
    told += "stopped ";
    co_return;
  }
  Routine Throws() {
    co_await NextFrame();
    throw std::runtime_error("spilled");
  }
  Routine Catches() {
    try {
      co_await Throws();
    } catch (const std::runtime_error&) {
      told += "caught ";
    }
    co_await Throws();
  }
};

class RoutineSteps : public EngineTest {
 protected:
  RoutineSteps() { told.clear(); }
  Teller& teller = SceneObject::Make("teller").Add<Teller>();
};

TEST_F(RoutineSteps, RunAtOnceAndThenFrameByFrame) {
  RoutineHandle handle = teller.Start(teller.Story());
  EXPECT_EQ(told, "begin ");
  Frames(1);
  EXPECT_EQ(told, "begin frame inner ");
  // Seconds() waits on the scaled clock, so 60 frames at scale 0 bring it no further.
  engine->clock.SetScale(0);
  Frames(60);
  EXPECT_TRUE(handle.Running());
  engine->clock.SetScale(1);
  Frames(30);
  EXPECT_EQ(told, "begin frame inner waited end released ");
  EXPECT_FALSE(handle.Running());
  handle.Stop();
}

TEST_F(RoutineSteps, EndWithTheActivityOfTheirObject) {
  RoutineHandle handle = teller.Start(teller.Story());
  // Disabling the component leaves its routines running; making its object inactive ends them.
  teller.SetEnabled(false);
  EXPECT_TRUE(handle.Running());
  teller.Object().SetActive(false);
  EXPECT_FALSE(handle.Running());
  EXPECT_EQ(told, "begin released ");
  EXPECT_FALSE(teller.Start(teller.Story()).Running());
  teller.Object().SetActive(true);
  Frames(2);
  EXPECT_EQ(told, "begin released ");
}

TEST_F(RoutineSteps, OneThatStopsItselfStillFinishesItsStep) {
  RoutineHandle handle = teller.Start(teller.StopsItself());
  EXPECT_EQ(told, "stopped tidied released ");
  EXPECT_FALSE(handle.Running());
  Frames(60);
  EXPECT_EQ(told, "stopped tidied released ");
}

TEST_F(RoutineSteps, ExceptionsReachTheCallerAndThenTheLog) {
  teller.Start(teller.Catches());
  Frames(3);
  EXPECT_EQ(told, "caught ");
  EXPECT_EQ(TakeComplaints(), "runtime_error: spilled\n");
}

}  // namespace
}  // namespace engine
