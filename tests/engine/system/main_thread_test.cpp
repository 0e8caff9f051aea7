/*
 * Checks how work from other threads reaches the main one: Post queues a function for the next
 * Deliver, and Expect gives a ticket whose Answer brings one later. Note builds functions that
 * append a letter to events, so the string shows what ran and in which order.
 */
#include "engine/system/main_thread.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/base/log.h"
#include "engine/time/clock.h"

namespace engine {

using namespace std::chrono_literals;

class MainThreadTest : public testing::Test {
 protected:
  Log log;
  Clock clock;
  std::optional<MainThread> mainThread{std::in_place};
  std::string events;

  std::function<void()> Note(char letter) {
    return [this, letter] { events += letter; };
  }
};

TEST_F(MainThreadTest, RunsPostsInOrderAndWhatTheyPostInTheNextFrame) {
  log.quiet = true;
  std::thread([&] {
    MainThread::Post(Note('a'));
    MainThread::Post([&] {
      // Posted while Deliver is running, this waits for the next one, which is why "c" is absent
      // at first. The exception thrown after it does not keep "b" from running.
      MainThread::Post(Note('c'));
      throw std::runtime_error("broken");
    });
    MainThread::Post(Note('b'));
  }).join();
  mainThread->Deliver();
  EXPECT_EQ(events, "ab");
  mainThread->Deliver();
  EXPECT_EQ(events, "abc");

  auto ticket = mainThread->Expect();
  mainThread.reset();
  // With no MainThread alive, the post and the answer are dropped, and the one created next does
  // not receive them.
  MainThread::Post(Note('x'));
  ticket.Answer(Note('x'));
  mainThread.emplace().Deliver();
  EXPECT_EQ(events, "abc");
}

TEST_F(MainThreadTest, FixedStepsWaitForAnswersAndTakeThemInTheOrderAsked) {
  clock.Simulate({});
  auto first = mainThread->Expect(), second = mainThread->Expect();
  {
    // A ticket destroyed without an answer must not be waited for; otherwise Deliver below would
    // stand still for it.
    auto abandoned = mainThread->Expect();
  }
  std::thread worker([&] {
    // The later ticket is answered first, but Deliver waits for the other and runs them in the
    // order of Expect: "12". The second answer to first is ignored.
    second.Answer(Note('2'));
    std::this_thread::sleep_for(20ms);
    first.Answer(Note('1'));
    first.Answer(Note('x'));
  });
  mainThread->Deliver();
  EXPECT_EQ(events, "12");
  worker.join();
}

TEST_F(MainThreadTest, AStalledAnswerLetsTheClockRunUntilItIsTooLate) {
  clock.Simulate({});
  // Deliver stands still for this ticket for 1 ms of real time only, while the limit of 0.15 is
  // counted by the clock. It is passed at the second step of 0.1, whenLate adds "l" once, and the
  // answer that follows is dropped.
  auto stalled = mainThread->Expect({.standstill = 1ms, .limit = 0.15, .whenLate = Note('l')});
  auto answered = mainThread->Expect();
  answered.Answer(Note('a'));
  mainThread->Deliver();
  EXPECT_EQ(events, "a");
  clock.Step(0.1);
  mainThread->Deliver();
  clock.Step(0.1);
  mainThread->Deliver();
  stalled.Answer(Note('x'));
  mainThread->Deliver();
  EXPECT_EQ(events, "al");
}

}  // namespace engine
