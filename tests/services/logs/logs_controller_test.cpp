/*
 * Checks that a tester's device gets a copy of the log in a file, while another device loses both
 * the old file and the setting. The fixture simulates the clock, an hour ahead of UTC, and
 * supplies the list of testers itself. A test calls BeTester() or leaves it out, then Make(), then
 * logs something and compares the file's whole text.
 */
#include "services/logs/logs_controller.h"

#include "engine/system/atomic_file.h"
#include "engine/system/preferences.h"
#include "support/engine_test.h"
#include "values/game_answers.h"

namespace Corvane {

using engine::Log;
using engine::Preferences;

class LogsControllerTest : public engine::EngineTest {
 protected:
  LogsControllerTest() {
    engine->clock.Simulate(std::chrono::sys_days(std::chrono::year(2026) / 7 / 1), 3600);
    GameAnswers::Get().termsOfCategory = [](const std::string& category) { return std::vector{category + "/1234"}; };
  }
  // These answers are global and would otherwise reach the next test.
  ~LogsControllerTest() override { GameAnswers::Get() = GameAnswers(); }

  LogsController& Make() { return engine::SceneObject::Make("Logs").Add<LogsController>(); }
  void BeTester() { engine::Application::Get().SetDeviceId("1234"); }
  // "none" tells a missing file from an empty one, which the last test has to find.
  std::string Written() { return std::filesystem::exists(file) ? engine::ReadFile(file) : "none"; }

  const std::string file = folder + "/player/customtarvologs.txt";
};

TEST_F(LogsControllerTest, OnlyTestersKeepACopyOfTheLog) {
  File("player/customtarvologs.txt", "of the last run");
  Preferences::Get().SetInt(LogsController::EnabledPreference, 1);
  Make();
  Log::Info("hello");
  Frames(20, 0.1);
  EXPECT_EQ(Written(), "none");
  // The 7 would come back if nothing were stored, so 0 shows that the setting was written.
  EXPECT_EQ(Preferences::Get().Int(LogsController::EnabledPreference, 7), 0);
}

TEST_F(LogsControllerTest, EveryMessageIsCopiedAsItComes) {
  BeTester();
  LogsController& logs = Make();
  EXPECT_TRUE(logs.IsLogsEnabled());
  Log::Info("hello");
  Log::Warning("careful");
  logs.SetIsLogsEnabled(false);
  Log::Info("not this");
  logs.SetIsLogsEnabled(true);
  logs.Platform().ShowStackTrace = true;
  Log::Exception(std::runtime_error("oh"), "at work");
  TakeComplaints();
  EXPECT_EQ(Written(),
            "2026-07-01 01-00-00 Lo: hello\n"
            "2026-07-01 01-00-00 Wa: careful\n"
            "2026-07-01 01-00-00 Ex: runtime_error: oh\n"
            "----\nat work\n");

  EXPECT_EQ(&logs, LogsController::Instance());
  Make();
  Frames(1);
  EXPECT_EQ(&logs, LogsController::Instance());
  EXPECT_TRUE(logs.IsLogsEnabled());
  engine->scenes.TellQuit();
  EXPECT_EQ(Preferences::Get().Int(LogsController::EnabledPreference, 7), 0);
}

TEST_F(LogsControllerTest, AFileThatCannotBeWrittenIsTriedAgain) {
  BeTester();
  // A folder with something in it stands in the file's place, so it can neither be opened for
  // writing nor simply be removed.
  std::filesystem::create_directory(file);
  File("player/customtarvologs.txt/in the way", "");
  Make();
  Log::Info("lost");
  std::filesystem::remove_all(file);
  // After 1.1 seconds the next try has made an empty file; "lost" is not caught up on.
  Frames(11, 0.1);
  EXPECT_EQ(Written(), "");
  Log::Info("kept");
  EXPECT_EQ(Written(), "2026-07-01 01-00-01 Lo: kept\n");
}

}  // namespace Corvane
