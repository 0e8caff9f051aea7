/*
 * Follows the calls that the controller makes to the SDK while a game state is created, a player
 * id arrives and the app is paused. The calls are read from a text log in the player's folder, and
 * each check sees only what was added since the one before. A last test checks which settings
 * reach the SDK and which are masked in text.
 */
#include "services/orvis/orvis_controller.h"

#include "engine/system/atomic_file.h"
#include "game_types.h"
#include "save/game_state.h"
#include "services/consent/gdpr.h"
#include "services/consent/user_id_provider.h"
#include "services/orvis/orvis_service_params.h"
#include "start/project_installer.h"
#include "support/engine_test.h"

namespace Corvane {

class OrvisControllerTest : public engine::EngineTest {
 protected:
  OrvisControllerTest() : EngineTest(HOTEL_CONTENT) {
    engine->clock.Simulate({});
    RegisterGameTypes(engine->types);
    InstallBindings(engine->services);
    // The id is static and outlives the engine, so it is cleared before and after each test. A
    // leftover id would turn a first launch into a later one.
    UserIdProvider::Reset();
  }
  ~OrvisControllerTest() override { UserIdProvider::Reset(); }

  /// The calls since the last time.
  std::string Calls() {
    // Relies on the log only growing: substr throws if the file has become shorter than the
    // position already read.
    const std::string all = engine::ReadFile(folder + "/player/orvis.txt");
    return all.substr(std::exchange(read, all.size()));
  }
  size_t read = 0;
};

static const std::string start = "OrvisService service\nOrvisVantrell setVantrellListener\nOrvisService onStart\n";

TEST_F(OrvisControllerTest, TheFirstLaunchRegistersThePlayer) {
  GameState::TryCreate();
  EXPECT_EQ(Calls(), start + "OrvisAnalytics getAppsFlyer\n");
  Frames(2);
  EXPECT_EQ(Calls(), "OrvisVantrell trackLaunchManually\n");
  // Setting the id and announcing it are separate steps. The player counts as registered here
  // because the game was created without an id.
  UserIdProvider::SetUserId(1000);
  GDPR::UserIdChangedCallback.Invoke(GDPR::Instance().Object());
  EXPECT_EQ(Calls(), "OrvisUsers setUserId\nOrvisVantrell trackRegistrationEvent\nOrvisVantrell trackLoginEvent\n");

  // Only changes count. The game starts out running, so the first false does nothing, and the
  // repeated true and false add no second stop or start.
  for (bool paused : {false, true, true, false, false}) GameState::Instance()->OnAppPause(paused);
  EXPECT_EQ(Calls(), "OrvisService onStop\nOrvisService onStart\n");
}

TEST_F(OrvisControllerTest, LaterOnesOnlyLogIn) {
  // The id is known before the game is created, so login is part of the launch and no registration
  // is sent.
  UserIdProvider::SetUserId(1000);
  GameState::TryCreate();
  EXPECT_EQ(Calls(), start + "OrvisUsers setUserId\nOrvisVantrell trackLoginEvent\nOrvisAnalytics getAppsFlyer\n");
}

TEST_F(OrvisControllerTest, SecretsAreHandedOverButNotWrittenDown) {
  const Orvis::OrvisExternalSDKParams partners{
      .partners = {Orvis::OrvisVantrellParams{.AppId = "hotel", .ForwardMetrics = true},
                   Orvis::OrvisAppsFlyerParams{.AppsFlyerDevKey = "hush", .AppleAppId = "7"}}};
  // The bundle carries the real key, since the SDK needs it, and writes its flags as the strings
  // "true" and "false".
  EXPECT_EQ(partners.ToBundle().getNativeObject().Call<std::string>("asJsonString"),
            R"({"Vantrell":{"appId":"hotel","debug":"false","enable":"true"},)"
            R"("AppsFlyer":{"app_key":"hush","debug":"false","enable":"true"}})");
  EXPECT_EQ(partners.ToString(), R"({"vantrellParams" : {"appId" : "hotel","forwardMetrics" : true,"Debug" : false},)"
                                 R"("appsFlyerParams" : {"app_key" : "***","iTunesID" : "7","Debug" : false}})");
  // The same rule for the app's own secret: absent from the text, present in the dictionary.
  const auto params = Orvis::OrvisServiceParams::initWithAppId("hotel", "hush");
  EXPECT_EQ(params.ToString().find("hush"), std::string::npos);
  EXPECT_EQ(params.ToDictionary()["appSecret"], "hush");
}

}  // namespace Corvane
