/*
 * Runs fake activities through the executor and checks that one runs at a time, and that ending,
 * interrupting or throwing frees the executor for the next. Each generator and its coroutine
 * append to one shared log, so a single string shows who was asked, who was interrupted and how
 * far a routine got. `Frames` resumes the waiting routines, which makes the number of frames part
 * of each expectation.
 */
#include "menu/activities/activity_executor.h"

#include "support/engine_test.h"

namespace Corvane {
namespace {

std::string told;

class Host : public engine::Component {};

/// Offers its activity as often as it is asked while it is ready.
struct Generator : IActivityGenerator {
  Generator(std::string name, ActivityExecutor& executor) : name(std::move(name)), executor(executor) {}

  bool TryGetActivity(FocusActivity& activity) override {
    told += name + "? ";
    if (failsWhenAsked) throw std::runtime_error("no idea");
    // The activity holds a pointer to this generator, so the generator has to outlive the routine.
    if (ready) activity = [this] { return Show(); };
    return ready;
  }
  void Interrupt() override { told += name + "! "; }
  engine::Routine Show() {
    // Comes before the first wait, so the interruption arrives while `TryRunActivity` is still
    // starting the routine.
    if (interruptsAtOnce) executor.Interrupt();
    if (endsAtOnce) co_return;
    co_await engine::NextFrame();
    if (fails) throw std::runtime_error("no window");
    if (interruptsLater) executor.Interrupt();
    told += name + " goes on ";
    co_await engine::NextFrame();
    told += name + " ends ";
  }

  std::string name;
  ActivityExecutor& executor;
  bool ready = true, interruptsAtOnce = false, interruptsLater = false, endsAtOnce = false, fails = false;
  bool failsWhenAsked = false;
};

class Activities : public engine::EngineTest {
 protected:
  Activities() { told.clear(); }
  // Empties the log as it reads it, so each case in a loop starts from nothing.
  std::string Told() { return std::exchange(told, ""); }

  // The comma operator registers the component type before the object that carries it is made. The
  // executor needs the host, and the generators need the executor, so these members must keep
  // their order.
  Host& host = (engine->types.Add<Host>(), engine::SceneObject::Make("menu").Add<Host>());
  ActivityExecutor executor{host};
  Generator first{"first", executor}, second{"second", executor};
};

TEST_F(Activities, RunOneAtATime) {
  first.ready = false;
  EXPECT_FALSE(executor.TryRunActivity(first));
  EXPECT_TRUE(executor.TryRunActivity(second));
  EXPECT_TRUE(executor.IsRunning());
  EXPECT_FALSE(executor.IsOnLaunchActivity(first));
  EXPECT_TRUE(executor.IsOnLaunchActivity(second));
  Frames(3);
  EXPECT_FALSE(executor.IsRunning());
  EXPECT_FALSE(executor.IsOnLaunchActivity(second));
  EXPECT_EQ(Told(), "first? second? second goes on second ends ");
}

TEST_F(Activities, MayInterruptThemselves) {
  struct {
    const char* what;
    bool Generator::* interrupts;
    bool endsAtOnce;
    // An interrupted routine still runs up to its next wait: the last case logs "first goes on"
    // after "first!", but never "first ends".
    const char* told;
  } const cases[] = {
      {"in its first step", &Generator::interruptsAtOnce, false, "first? first! second? second goes on second ends "},
      {"and end in it", &Generator::interruptsAtOnce, true, "first? first! second? second goes on second ends "},
      {"later", &Generator::interruptsLater, false, "first? first! first goes on second? second goes on second ends "},
  };
  for (const auto& [what, interrupts, endsAtOnce, expected] : cases) {
    first.interruptsAtOnce = first.interruptsLater = false;
    first.*interrupts = true;
    first.endsAtOnce = endsAtOnce;
    executor.TryRunActivity(first);
    // The late interruption sits behind the first wait and needs one frame to happen; the other
    // two happen within the call above.
    if (interrupts == &Generator::interruptsLater) Frames(1);
    EXPECT_FALSE(executor.IsRunning()) << what;
    EXPECT_TRUE(executor.IsOnLaunchActivity(first)) << what;
    executor.TryRunActivity(second);
    Frames(1);
    EXPECT_TRUE(executor.IsRunning()) << what << ": the next one is left alone";
    Frames(3);
    EXPECT_EQ(Told(), expected) << what;
  }
}

TEST_F(Activities, AFailureEndsOnlyTheOneThatFailed) {
  first.fails = true;
  executor.TryRunActivity(first);
  Frames(2);
  EXPECT_FALSE(executor.IsRunning());
  EXPECT_EQ(TakeComplaints(), "runtime_error: no window\n");
  first.failsWhenAsked = true;
  // An exception from the question itself becomes a complaint and a plain false, not a throw into
  // the caller.
  EXPECT_FALSE(executor.TryRunActivity(first)) << "so the next one is asked";
  EXPECT_EQ(TakeComplaints(), "runtime_error: no idea\n");
}

TEST_F(Activities, AreHandedOutOnceForEachTimeTheyAreRequired) {
  struct Quiet : RequirableActivityGenerator {
    engine::Routine Activity() override { co_return; }
  } quiet;
  for (bool cancelOnTried : {false, true}) {
    quiet.Require(cancelOnTried);
    // A second request before the first is served adds nothing: one run uses up both, whichever
    // flag was passed.
    quiet.Require(cancelOnTried);
    EXPECT_TRUE(executor.TryRunActivity(quiet));
    EXPECT_FALSE(executor.TryRunActivity(quiet));
  }
  quiet.Require(false);
  quiet.Cancel();
  EXPECT_FALSE(executor.TryRunActivity(quiet));
}

}  // namespace
}  // namespace Corvane
