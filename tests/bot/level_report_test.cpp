/*
 * Plays a short level with one guest while a LevelReport watches, then ends it and searches the
 * line printed to the standard output for the score, the goal and the times.
 */
#include "bot/level_report.h"

#include <gmock/gmock.h>

#include "level/level_test.h"

namespace Corvane {
namespace {

using testing::HasSubstr;

class LevelReportTest : public LevelTest {
 protected:
  void Watch(float seconds) {
    // The comma yields false whatever Watch() does, so Until() runs for the full time and the
    // report sees each step.
    Until([&] { return report->Watch(), false; }, seconds);
  }

  // Empty until the test has begun its level; Watch() needs it filled.
  std::optional<LevelReport> report;
};

TEST_F(LevelReportTest, TellsHowTheLevelFelt) {
  Begin("<score><gold>50</gold></score><time_limit>100</time_limit><guests>2</guests>");
  report.emplace(0);
  EventManager::Fire(Level_Prepare{});
  Come("<PerformOrder order='check-in'/>");
  Watch(4);
  Tap("Desk");
  Watch(1);
  Choose("Sea");
  Watch(7);
  ObjectivesController::ScoreObjective->SetGoldScore(60);
  Watch(1);
  testing::internal::CaptureStdout();
  EventManager::Fire(Level_End{true, false});
  const std::string line = testing::internal::GetCapturedStdout();
  EXPECT_THAT(line, HasSubstr(" level=1 lost_for=- score=60 goal=50 "));
  // The texts end at the decimal point, so fractions of a second do not matter.
  EXPECT_THAT(line, HasSubstr("after_goal=1."));
  EXPECT_THAT(line, HasSubstr("longest_idle=7.")) << "Nobody wanted anything once the guest had its suite.";
  EXPECT_THAT(line, HasSubstr(" yellow=0 red=0 ")) << "It was served at once.";
}

}  // namespace
}  // namespace Corvane
