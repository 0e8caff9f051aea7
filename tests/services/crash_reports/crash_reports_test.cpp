/*
 * Checks what reaches Crashlytics and in which order. ScriptedApp holds the start of Firebase back
 * until a test calls answer, and TalkativeCrashlytics records each report as a line of text.
 * Messages logged before the start have to wait and then follow behind the user and device ids.
 */
#include "platform/firebase.h"
#include "services/consent/gdpr.h"
#include "services/consent/user_id_provider.h"
#include "services/crash_reports/crashlytics_logger.h"
#include "services/crash_reports/firebase_crashlytics_logger.h"
#include "services/install_services.h"
#include "support/engine_test.h"

namespace Corvane {

using engine::Log;

/// Firebase whose start the test answers.
struct ScriptedApp : FirebaseApp {
  void Start(std::function<void(const std::string&)> done) override { answer = std::move(done); }
  std::function<void(const std::string&)> answer;
};

/// Logs about its own work, which must not come back to it.
struct TalkativeCrashlytics : FirebaseCrashlytics {
  void Log(const std::string& message) override { Note("log " + message); }
  void LogException(const std::string& message, const std::string& stack) override { Note("! " + message + stack); }
  void SetUserId(const std::string& userId) override { Note("user " + userId); }
  void SetCustomKey(const std::string& key, const std::string& value) override { Note(key + " " + value); }
  void Note(std::string text) {
    reports.push_back(std::move(text));
    // Logs while a report is being made. If this message were reported too, each report would
    // cause the next without end; the exact lists in the tests show that it is not.
    engine::Log::Info("reported");
  }
  std::vector<std::string> reports;
};

class CrashReportsTest : public engine::EngineTest {
 protected:
  CrashReportsTest() {
    engine->services.Bind<FirebaseApp>(app);
    engine->services.Bind<FirebaseCrashlytics>(crashlytics);
    engine::Application::Get().SetDeviceId("d1");
    // Forgets the id of an earlier test, which would otherwise show up as a user report.
    UserIdProvider::Reset();
  }
  std::vector<std::string> Take() { return std::exchange(crashlytics->reports, {}); }

  std::shared_ptr<ScriptedApp> app = std::make_shared<ScriptedApp>();
  std::shared_ptr<TalkativeCrashlytics> crashlytics = std::make_shared<TalkativeCrashlytics>();
};

using Reports = std::vector<std::string>;

TEST_F(CrashReportsTest, WhatIsLoggedBeforeFirebaseIsReadyFollowsInOrder) {
  UserIdProvider::SetUserId(7);
  InstallServiceBindings(engine->services);
  Log::Info("one");
  Log::Warning("two");
  Log::Error("three");
  Log::Exception(std::runtime_error("four"), " at work");
  // Takes the messages logged on purpose out of the record of complaints.
  TakeComplaints();
  Frames(10);
  EXPECT_EQ(Take(), Reports());

  app->answer("");
  // Errors and exceptions arrive through LogException, marked with "!", while information and
  // warnings arrive as plain log lines.
  EXPECT_EQ(Take(),
            (Reports{"user 7", "device_id d1", "log one", "log two", "! three", "! runtime_error: four at work"}));
  Log::Info("five");
  EXPECT_EQ(Take(), Reports{"log five"});
}

TEST_F(CrashReportsTest, AnIdThatComesLaterIsReported) {
  InstallServiceBindings(engine->services);
  app->answer("");
  EXPECT_EQ(Take(), Reports{"device_id d1"});
  UserIdProvider::SetUserId(8);
  // Setting the id alone reports nothing here; the callback is what passes it on.
  GDPR::UserIdChangedCallback.Invoke(GDPR::Instance().Object());
  EXPECT_EQ(Take(), Reports{"user 8"});
}

TEST_F(CrashReportsTest, WithoutFirebaseOnlyTheLatestMessagesWait) {
  InstallServiceBindings(engine->services);
  app->answer("missing");
  EXPECT_EQ(TakeComplaints(), "Could not resolve all Firebase dependencies: missing\n");
  for (size_t i = 1; i <= FirebaseCrashlyticsLogger::MostMessagesWaiting; ++i) Log::Info("{}", i);
  EXPECT_EQ(Take(), Reports());
  app->answer("");
  const Reports reports = Take();
  // The limit applies to waiting messages, and the device id comes on top. The complaint about the
  // failed start is older than "log 1" and has been pushed out by the later messages.
  ASSERT_EQ(reports.size(), FirebaseCrashlyticsLogger::MostMessagesWaiting + 1);
  EXPECT_EQ(reports[0], "device_id d1");
  EXPECT_EQ(reports[1], "log 1");
}

}  // namespace Corvane
