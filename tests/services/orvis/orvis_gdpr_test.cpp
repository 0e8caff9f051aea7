#include "services/orvis/orvis_gdpr.h"

#include <thread>

#include "platform/java/java_classes.h"
#include "platform/orvis/local_sdk.h"
#include "services/install_services.h"
#include "support/engine_test.h"

namespace Corvane {

using Orvis::OrvisGDPR;

struct Delegate : OrvisGDPR::IOrvisGDPRDelegate {
  void onUserHasAcceptedGDPR(bool withAdvertising) override { heard += withAdvertising ? "accepted+ " : "accepted "; }
  void onGDPRError() override { heard += "error "; }
  std::string heard;
};

class OrvisGDPRTest : public engine::EngineTest {
 protected:
  /// Puts an SDK in the place of the local one that notes the calls and answers when the test says so.
  void ScriptSdk() {
    auto note = [this](const char* name) {
      return [this, name](const JavaArguments& given) {
        calls += std::string(name) + "(" + std::get<std::string>(given.back()) + ") ";
        return JavaValue();
      };
    };
    JavaObject consent = std::make_shared<JavaTarget>(std::map<std::string, JavaTarget::Method>{
        {"setDelegate",
         [this](const JavaArguments& given) {
           sdkDelegate = std::get<JavaObject>(given.at(0));
           return JavaValue();
         }},
        {"setLocalizationLanguage", note("language")},
        {"showDefaultAgreementAtActivity", note("show")},
    });
    JavaClasses::Get().Add(OrvisPackage + "OrvisGDPR$OrvisGDPRFactory",
                           std::make_shared<JavaTarget>(std::map<std::string, JavaTarget::Method>{
                               {"getOrvisGDPR", [consent](const JavaArguments&) { return JavaValue(consent); }}}));
  }
  template <class... Arguments>
  void Answer(const char* method, Arguments... arguments) {
    std::thread([&] { sdkDelegate.Call(method, arguments...); }).join();
  }

  std::string calls;
  JavaObject sdkDelegate;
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
  ScriptSdk();
  OrvisGDPR& gdpr = OrvisGDPR::getInstance();
  Answer("userHasAcceptedGDPR", true);  // Nobody is there to hear it, nor does a later delegate.
  gdpr.SetDelegate(&delegate);
  gdpr.setLocalizationLanguage("de");
  gdpr.showDefaultAgreement("570");
  EXPECT_EQ(calls, "language(de) show(570) ");
  Frames(100);
  EXPECT_EQ(delegate.heard, "");

  Answer("errorShowingAgreement");
  Answer("userHasAcceptedGDPR", false);
  EXPECT_EQ(delegate.heard, "");
  Frames(1);
  EXPECT_EQ(delegate.heard, "error accepted ");

  Answer("userHasAcceptedGDPR", false);
  gdpr.SetDelegate(nullptr);
  Frames(1);
  EXPECT_EQ(delegate.heard, "error accepted ");
  EXPECT_THROW(sdkDelegate.Call("noSuchMethod"), std::exception);

  // An answer that comes after the run reaches nobody in the next one.
  gdpr.SetDelegate(&delegate);
  engine.reset();
  engine = std::make_unique<engine::Engine>(engine::EngineOptions{.content = folder, .data = folder + "/player"});
  Answer("userHasAcceptedGDPR", false);
  Frames(1);
  EXPECT_EQ(delegate.heard, "error accepted ");
}

}  // namespace Corvane
