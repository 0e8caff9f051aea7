/*
 * Checks the local remote configuration, crash report and analytics, which keep their data as
 * files in the player folder. A fetch reads the remote values, but only Activate makes them count,
 * and callbacks arrive with the next frame. The tests write or read the files directly to see both
 * sides.
 */
#include "configuration/remote/remote_config_provider.h"
#include "engine/system/atomic_file.h"
#include "platform/local_firebase.h"
#include "services/analytics/analytics_controller_old.h"
#include "services/install_services.h"
#include "support/engine_test.h"

namespace Corvane {

using engine::Application;

class LocalServicesTest : public engine::EngineTest {
 protected:
  LocalServicesTest() { InstallServiceBindings(engine->services); }
  /// Whether a fetch succeeded, which is not known before the next frame.
  bool Fetched() {
    std::optional<bool> answer;
    FirebaseRemoteConfig::Get().Fetch([&](bool success) { answer = success; });
    EXPECT_FALSE(answer);
    Frames(1);
    // Throws if the answer has still not come after one frame, which fails the test.
    return answer.value();
  }
};

TEST_F(LocalServicesTest, RemoteValuesCountOnceTheyAreActivated) {
  auto& config = FirebaseRemoteConfig::Get();
  bool defaultsSet = false;
  config.SetDefaults({{"visual_variant", "main"}}, [&] { defaultsSet = true; });
  EXPECT_EQ(config.GetString("visual_variant"), "main");
  // The defaults can be read at once, but their callback waits for the frame that Fetched runs.
  EXPECT_FALSE(defaultsSet);
  EXPECT_TRUE(Fetched());
  EXPECT_TRUE(defaultsSet);

  File("player/remote-values.json", R"({"visual_variant": "b", "price": 3})");
  EXPECT_TRUE(Fetched());
  EXPECT_EQ(config.GetString("visual_variant"), "main");
  config.Activate();
  EXPECT_EQ(config.GetString("visual_variant"), "b");
  // The number 3 from the JSON can be read as text and, through the provider, as an integer.
  EXPECT_EQ(config.GetString("price"), "3");
  EXPECT_EQ(engine->services.Find<IRemoteConfigProvider>().GetInt("price", 0), 3);
  // This object has neither fetched nor activated, so "b" comes from what the earlier activation
  // stored.
  EXPECT_EQ(LocalFirebaseRemoteConfig("none").GetString("visual_variant"), "b");  // As a later run begins.

  Application::Get().SetReachability(engine::Reachability::None);
  EXPECT_FALSE(Fetched());
  Application::Get().SetReachability({});
  // Valid JSON, but not an object of names and values: the fetch fails with a complaint, and the
  // active values stay.
  File("player/remote-values.json", "[]");
  EXPECT_FALSE(Fetched());
  EXPECT_NE(TakeComplaints().find("remote-values.json cannot be read"), std::string::npos);
  EXPECT_EQ(config.GetString("visual_variant"), "b");
  EXPECT_EQ(config.GetString("other"), "");
}

TEST_F(LocalServicesTest, TheCrashReportOfTheRunBeforeIsKept) {
  const std::string report = folder + "/player/crash-report.txt";
  Frames(1);
  engine::Log::Info("hello");
  const std::string text = "device_id: " + Application::Get().DeviceId() + "\nlog: hello\n";
  EXPECT_EQ(engine::ReadFile(report), text);
  // Opening a journal moves what the file held to ".old" and starts empty, so one earlier report
  // survives.
  Journal next(report);
  EXPECT_EQ(engine::ReadFile(report), "");
  EXPECT_EQ(engine::ReadFile(report + ".old"), text);
}

TEST_F(LocalServicesTest, AnalyticsCanBeRead) {
  AnalyticsControllerOld::CustomEvent("SoundsVolumeChange", {{"on", false}});
  AnalyticsControllerOld::CustomEvent("GameStarted");
  // Each event gives one line for each of two services, with false written as "False".
  EXPECT_EQ(engine::ReadFile(folder + "/player/analytics.txt"),
            "Facebook SoundsVolumeChange on=False\nAppsFlyer Custom_SoundsVolumeChange on=False\n"
            "Facebook GameStarted\nAppsFlyer custom_GameStarted\n");
}

}  // namespace Corvane
