/*
 * Lets levels stand still and checks whether the watcher complains, and of whom. Standstill
 * reports by throwing, so the fixture calls it at each step and hands back the exception's text.
 */
#include "bot/standstill.h"

#include <gmock/gmock.h>

#include "level/level_test.h"

namespace Corvane {
namespace {

class StandstillTest : public LevelTest {
 protected:
  /// What it complains of; empty when the game goes on for so long.
  std::string Watch(float seconds) {
    std::string complaint;
    Until(
        [&] {
          try {
            standstill.Watch();
          } catch (const std::exception& exception) {
            complaint = exception.what();
          }
          // The first complaint ends the watch, so a returned text belongs to the earliest one.
          return !complaint.empty();
        },
        seconds);
    return complaint;
  }

  Standstill standstill;
};

TEST_F(StandstillTest, NamesTheGuestWhomNobodyHelps) {
  Begin();
  Come("<WaitForEvent eventName='never'/>").Object().SetName("Lost guest");
  // The two watches add up to 120 seconds around the limit of 100: silence at 90, a complaint
  // within the next 30.
  EXPECT_EQ(Watch(90), "");
  EXPECT_THAT(Watch(30), testing::HasSubstr("Lost guest has waited for 100 seconds"));
}

TEST_F(StandstillTest, LetsThoseStayWhoDoNotCountAsGuests) {
  Begin();
  Come("<WaitForEvent eventName='never'/>").ignoresGuestCounter = true;
  EXPECT_EQ(Watch(120), "");
}

TEST_F(StandstillTest, NamesWhatLiesOnTop) {
  Begin();
  // With the clock stopped and no guest there, nobody can be named, so the complaint is about the
  // level as a whole.
  ObjectivesController::TimeObjective->TimerStarted = false;
  EXPECT_EQ(Watch(120), "the game stands still: nothing goes on in the level");
}

}  // namespace
}  // namespace Corvane
