/*
 * Drives the consent scene from launch to the opening of the game. Scripted Java objects take the
 * place of the publisher's SDK: the controller registers its delegate with them while the scene
 * starts, and the test answers through that delegate. Once the publisher's dialog is accepted, the
 * game's own agreement appears if it is still needed, and its button activates the waiting
 * objects. A controlled backend records the policy requests made on the way.
 */
#include "core/start/gdpr_scene_controller.h"

#include "core/configuration/build_configs_settings.h"
#include "engine/ui/button.h"
#include "game_types.h"
#include "platform/java/java_classes.h"
#include "platform/orvis/local_sdk.h"
#include "services/consent/gdpr.h"
#include "services/consent/user_id_provider.h"
#include "services/install_services.h"
#include "support/controlled_backend.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

/// The gate alone, before a publisher's SDK that notes what it is asked and answers when the test says so.
class ConsentGate : public engine::EngineTest {
 protected:
  // All of this has to stand before Launch: the scene needs the registered types, the backend's
  // address comes from the settings kept here, and the controller looks for the SDK as soon as it
  // starts.
  ConsentGate() {
    engine->clock.Simulate(std::chrono::sys_days(std::chrono::year(2026) / 7 / 1));
    auto settings = std::make_unique<BuildConfigsSettings>();
    settings->settingsData.ServerURL = backend.Address();
    settings->settingsData.ServerKey = ControlledBackend::Key;
    engine->assets.Keep("Configs/BuildConfigsSettings", std::move(settings));
    // The provider's state is static and outlives a test, so it is cleared here and again in the
    // destructor.
    UserIdProvider::Reset();
    RegisterGameTypes(engine->types);
    InstallServiceBindings(engine->services);
    ScriptSdk();
    // The objects that wait behind the gate start inactive, so that finding one active shows that
    // the controller opened it. The agreement's button sits on the same object as its window,
    // hence the "." as its path.
    File("scenes/Launch.xml", R"(<scene>
      <object name="Gate"><GdprSceneController agreement="/Agreement" entryPoint="/Entry" soundManager="/Sound" iapListener="/Shop"/></object>
      <object name="Entry" active="false"/><object name="Sound" active="false"/><object name="Shop" active="false"/>
      <object name="Agreement" rect="fill" active="false"><Button/><AgreementWindow okButton="."/></object>
    </scene>)");
  }
  ~ConsentGate() override { UserIdProvider::Reset(); }

  void ScriptSdk() {
    using Methods = std::map<std::string, JavaTarget::Method>;
    // Notes only the last argument of a call, which has to be text, or std::get would throw.
    auto note = [this](const JavaArguments& given) {
      asked += std::get<std::string>(given.back()) + " ";
      return JavaValue();
    };
    // Accepting the delegate is what fills sdk, so the tests can answer as the publisher's dialog
    // only after Launch.
    JavaObject consent = std::make_shared<JavaTarget>(
        Methods{{"setDelegate", [this](const JavaArguments& given) { return sdk = std::get<JavaObject>(given.at(0)); }},
                {"setLocalizationLanguage", note},
                {"showDefaultAgreementAtActivity", note}});
    JavaClasses::Get().Add(OrvisPackage + "OrvisGDPR$OrvisGDPRFactory",
                           std::make_shared<JavaTarget>(
                               Methods{{"getOrvisGDPR", [=](const JavaArguments&) { return JavaValue(consent); }}}));
  }
  void Launch() {
    engine->scenes.LoadAlone("Launch");
    Frames(3);
  }
  void AcceptPublishers() {
    sdk.Call("userHasAcceptedGDPR", true);
    Frames(1);
  }
  // Relies on FindObject passing over inactive objects, since the gate's objects are in the scene
  // from the start.
  bool Active(const char* name) { return engine->scenes.FindObject(name) != nullptr; }
  // Runs ten frames first to let waiting requests reach the backend. The query is cut off at the
  // question mark; without one, find returns npos and substr keeps the whole target.
  std::string Requests() {
    Frames(10, 0.1);
    std::string paths;
    for (const auto& request : backend.Journal()) {
      const std::string target = request["target"];
      paths += target.substr(0, target.find('?')) + " ";
    }
    return paths;
  }

  ControlledBackend backend;
  std::string asked;
  JavaObject sdk;
};

TEST_F(ConsentGate, AsksInALanguageThatThePublishersDialogHas) {
  // A language is tried with its region and then without it: zh-CN is kept and de-AT becomes de.
  // What the dialog does not have, like sv, or what is too short to be a language, becomes en.
  struct {
    const char *system, *dialog;
  } const cases[] = {{"zh-CN", "zh-CN"}, {"de-AT", "de"}, {"sv-SE", "en"}, {"z", "en"}, {"", "en"}};
  for (const auto& [system, dialog] : cases) {
    engine->application.SetLanguage(system);
    Launch();
    // Empties the notes as it reads them, so each case sees only its own launch.
    EXPECT_EQ(std::exchange(asked, ""), std::string(dialog) + " 570 ") << system;
  }
}

TEST_F(ConsentGate, OpensOnceThePlayerAgrees) {
  // A refusal that the backend does not know yet is told before the question comes again.
  GDPR::SetPolicyState(PolicyStateType::Rejected);
  Launch();
  // The game's agreement waits until the publisher's dialog has been answered.
  EXPECT_FALSE(Active("Agreement"));
  AcceptPublishers();
  EXPECT_TRUE(Active("Agreement"));
  EXPECT_EQ(Requests(), "/policy/reject ");
  // The refusal has been sent, but the game stays closed until the button is pressed.
  EXPECT_FALSE(Active("Entry"));
  engine->scenes.FindObject("Agreement")->Get<engine::Button>()->Invoke();
  EXPECT_FALSE(Active("Agreement"));
  for (const char* waiting : {"Entry", "Sound", "Shop"}) EXPECT_TRUE(Active(waiting)) << waiting;
  EXPECT_EQ(GDPR::PolicyState(), PolicyStateType::Accepted);
}

TEST_F(ConsentGate, AsksNothingOfAPlayerWhoHasAgreed) {
  GDPR::SetPolicyState(PolicyStateType::Accepted);
  // With this set there is no answer left to send, so the first request is the one for the
  // policy's status.
  GDPR::SetBackendUpToDate(true);
  Launch();
  AcceptPublishers();
  EXPECT_FALSE(Active("Agreement"));
  EXPECT_TRUE(Active("Entry"));
  EXPECT_TRUE(Requests().starts_with("/policy/status ")) << "but looks for a newer policy";
}

TEST_F(ConsentGate, AnErrorOfThePublishersDialogEndsTheGame) {
  Launch();
  // Sent in place of an acceptance, so the entry point has to stay inactive while the application
  // quits.
  sdk.Call("errorShowingAgreement");
  Frames(1);
  EXPECT_TRUE(engine->application.Quitting());
  EXPECT_FALSE(Active("Entry"));
}

}  // namespace
}  // namespace Corvane
