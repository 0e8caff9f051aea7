/*
 * Checks how consent answers travel from the SDK's dialog to the game's delegate. They may arrive
 * on any thread, wait for the next frame, and then go to whoever is the delegate at that time.
 * Without the scripted dialog a local SDK answers in its place.
 */
#include "services/orvis/orvis_gdpr.h"

#include <thread>

#include "services/install_services.h"
#include "support/engine_test.h"
#include "support/scripted_consent_dialog.h"

namespace Corvane {

using Orvis::OrvisGDPR;

// Writes down what it hears in order, with a plus when advertising was accepted too.
struct Delegate : OrvisGDPR::IOrvisGDPRDelegate {
  void onUserHasAcceptedGDPR(bool withAdvertising) override { heard += withAdvertising ? "accepted+ " : "accepted "; }
  void onGDPRError() override { heard += "error "; }
  std::string heard;
};

class OrvisGDPRTest : public engine::EngineTest {
 protected:
  // Joining the thread lets the arguments be captured by reference and ensures that the answer is
  // queued before the test goes on.
  template <class... Arguments>
  void Answer(const char* method, Arguments... arguments) {
    std::thread([&] { dialog.listener.Call(method, arguments...); }).join();
  }

  ScriptedConsentDialog dialog;
  Delegate delegate;
};

TEST_F(OrvisGDPRTest, TheLocalSdkAcceptsAFrameLater) {
  engine->clock.Simulate({});
  InstallServiceBindings(engine->services);
  OrvisGDPR::getInstance().SetDelegate(&delegate);
  OrvisGDPR::getInstance().setLocalizationLanguage("de");
  OrvisGDPR::getInstance().showDefaultAgreement("570");
  EXPECT_EQ(delegate.heard, "");
  Frames(1);
  EXPECT_EQ(delegate.heard, "accepted+ ");
}

TEST_F(OrvisGDPRTest, AnswersReachWhoeverIsDelegateThenOnTheMainThread) {
  InstallServiceBindings(engine->services);
  dialog.Install();
  OrvisGDPR& gdpr = OrvisGDPR::getInstance();
  Answer("userHasAcceptedGDPR", true);  // Nobody is there to hear it, nor does a later delegate.
  gdpr.SetDelegate(&delegate);
  gdpr.setLocalizationLanguage("de");
  gdpr.showDefaultAgreement("570");
  EXPECT_EQ(dialog.asked, "language(de) show(570) ");
  Frames(100);
  EXPECT_EQ(delegate.heard, "");

  Answer("errorShowingAgreement");
  Answer("userHasAcceptedGDPR", false);
  // Still empty, because the answers wait for a frame. They then arrive in the order they were
  // given.
  EXPECT_EQ(delegate.heard, "");
  Frames(1);
  EXPECT_EQ(delegate.heard, "error accepted ");

  Answer("userHasAcceptedGDPR", false);
  // The delegate is looked up on delivery, so removing it now drops an answer already given.
  gdpr.SetDelegate(nullptr);
  Frames(1);
  EXPECT_EQ(delegate.heard, "error accepted ");
  // Called on the test's own thread, as an exception leaving a std::thread would end the program.
  EXPECT_THROW(dialog.listener.Call("noSuchMethod"), std::exception);

  // An answer that comes after the run reaches nobody in the next one.
  gdpr.SetDelegate(&delegate);
  // Ending the old engine first keeps the two from existing side by side while the new one is
  // built.
  engine.reset();
  engine = std::make_unique<engine::Engine>(engine::EngineOptions{.content = folder, .data = folder + "/player"});
  Answer("userHasAcceptedGDPR", false);
  Frames(1);
  EXPECT_EQ(delegate.heard, "error accepted ");
}

}  // namespace Corvane
