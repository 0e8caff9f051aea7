/*
 * Runs the consent gate in a scene of its own, between a scripted publisher's dialog and a local
 * backend. Launching loads the scene and lets the gate ask; a test then answers through the
 * dialog's listener. Depending on the stored policy state, the gate shows the game's own agreement
 * or activates the objects that wait behind it. What it tells the backend is read from the
 * backend's journal.
 */
#include "start/gdpr_scene_controller.h"

#include "engine/ui/button.h"
#include "game_types.h"
#include "services/consent/gdpr.h"
#include "services/consent/user_id_provider.h"
#include "services/install_services.h"
#include "support/controlled_backend.h"
#include "support/engine_test.h"
#include "support/scripted_consent_dialog.h"

namespace Corvane {
namespace {

/// The gate alone, before a dialog of the publisher that answers when the test says so.
class ConsentGate : public engine::EngineTest {
 protected:
  ConsentGate() {
    engine->clock.Simulate(std::chrono::sys_days(std::chrono::year(2026) / 7 / 1));
    backend.ConnectGame();
    // Reset here and again in the destructor, because the provider's state is static and would
    // pass from one test to the next.
    UserIdProvider::Reset();
    RegisterGameTypes(engine->types);
    InstallServiceBindings(engine->services);
    dialog.Install();
    // The agreement and the three waiting objects begin inactive, so whichever is active later was
    // opened by the gate. Agreement carries both the button and the window, which is why a test
    // can press the button found on that object.
    File("scenes/Launch.xml", R"(<scene>
      <object name="Gate"><GdprSceneController agreement="/Agreement" entryPoint="/Entry" soundManager="/Sound" iapListener="/Shop"/></object>
      <object name="Entry" active="false"/><object name="Sound" active="false"/><object name="Shop" active="false"/>
      <object name="Agreement" rect="fill" active="false"><Button/><AgreementWindow okButton="."/></object>
    </scene>)");
  }
  ~ConsentGate() override { UserIdProvider::Reset(); }

  void Launch() {
    engine->scenes.LoadAlone("Launch");
    Frames(3);
  }
  void AcceptPublishers() {
    dialog.listener.Call("userHasAcceptedGDPR", true);
    Frames(1);
  }
  // The plain search passes over inactive objects, so finding one means that it is active.
  bool Active(const char* name) { return engine->scenes.FindObject(name) != nullptr; }
  std::string Requests() {
    // Ten frames of 0.1 seconds give the requests one second of engine time to go out before the
    // journal is read.
    Frames(10, 0.1);
    return backend.Asked();
  }

  ControlledBackend backend;
  ScriptedConsentDialog dialog;
};

TEST_F(ConsentGate, AsksInALanguageThatThePublishersDialogHas) {
  struct {
    // A region that the dialog lacks is cut off, as in "de-AT" to "de", while "zh-CN" stays whole.
    // An unknown language, a single letter and an empty string all fall back to "en".
    const char *system, *shown;
  } const cases[] = {{"zh-CN", "zh-CN"}, {"de-AT", "de"}, {"sv-SE", "en"}, {"z", "en"}, {"", "en"}};
  for (const auto& [system, shown] : cases) {
    engine->application.SetLanguage(system);
    Launch();
    // The exchange empties the record, so each round sees only what its own launch asked.
    EXPECT_EQ(std::exchange(dialog.asked, ""), fmt::format("language({}) show(570) ", shown)) << system;
  }
}

TEST_F(ConsentGate, OpensOnceThePlayerAgrees) {
  // A refusal that the backend does not know yet is told before the question comes again.
  GDPR::SetPolicyState(PolicyStateType::Rejected);
  Launch();
  EXPECT_FALSE(Active("Agreement"));
  AcceptPublishers();
  EXPECT_TRUE(Active("Agreement"));
  EXPECT_EQ(Requests(), "/policy/reject ");
  EXPECT_FALSE(Active("Entry"));
  engine->scenes.FindObject("Agreement")->Get<engine::Button>()->Invoke();
  EXPECT_FALSE(Active("Agreement"));
  for (const char* waiting : {"Entry", "Sound", "Shop"}) EXPECT_TRUE(Active(waiting)) << waiting;
  EXPECT_EQ(GDPR::PolicyState(), PolicyStateType::Accepted);
}

TEST_F(ConsentGate, AsksNothingOfAPlayerWhoHasAgreed) {
  GDPR::SetPolicyState(PolicyStateType::Accepted);
  GDPR::SetBackendUpToDate(true);
  Launch();
  AcceptPublishers();
  EXPECT_FALSE(Active("Agreement"));
  EXPECT_TRUE(Active("Entry"));
  // Only the beginning is compared, so further requests within that second do no harm.
  EXPECT_TRUE(Requests().starts_with("/policy/status ")) << "but looks for a newer policy";
}

TEST_F(ConsentGate, AnErrorOfThePublishersDialogEndsTheGame) {
  Launch();
  dialog.listener.Call("errorShowingAgreement");
  Frames(1);
  EXPECT_TRUE(engine->application.Quitting());
  EXPECT_FALSE(Active("Entry"));
}

}  // namespace
}  // namespace Corvane
