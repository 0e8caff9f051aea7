#include "platform/orvis/local_sdk.h"

#include <thread>

#include "engine/system/main_thread.h"

namespace Corvane {

namespace {

/// Shows no agreement and reports it as accepted, on a thread of its own like the real one: the player is asked once,
/// by the game's own window.
class LocalConsent : public JavaTarget {
 public:
  LocalConsent() {
    methods = {
        {"setDelegate", [this](const JavaArguments& given) { return SetDelegate(std::get<JavaObject>(given.at(0))); }},
        {"setLocalizationLanguage", [](const JavaArguments&) { return JavaValue(); }},
        {"showDefaultAgreementAtActivity", [this](const JavaArguments&) { return Accept(); }},
    };
  }

 private:
  JavaValue SetDelegate(JavaObject object) {
    delegate = std::move(object);
    return {};
  }
  JavaValue Accept() {
    answer = std::jthread([delegate = delegate, due = engine::MainThread::Get().Expect()] {
      delegate.Call("userHasAcceptedGDPR", true);
    });
    return {};
  }

  JavaObject delegate;
  std::jthread answer;
};

template <class T>
JavaTarget::Method Always(std::shared_ptr<T> object) {
  return [object](const JavaArguments&) { return JavaValue(JavaObject(object)); };
}

JavaObject Class(std::map<std::string, JavaTarget::Method> staticMethods) {
  return std::make_shared<JavaTarget>(std::move(staticMethods));
}

}  // namespace

void AddLocalOrvisSdk(JavaClasses& classes) {
  classes.Add(JavaPlayer, Class({{"currentActivity", Always(std::make_shared<JavaTarget>())}}));
  classes.Add(OrvisPackage + "OrvisGDPR$OrvisGDPRFactory",
              Class({{"getOrvisGDPR", Always(std::make_shared<LocalConsent>())}}));
}

}  // namespace Corvane
