/*
 * Shows the SDK's consent agreement and relays its outcome to a C++ delegate on the main thread.
 * The constructor registers one proxy with the Java object for good; setting a delegate later just
 * swaps the pointer inside that proxy. Callbacks read this pointer on the SDK's threads, and the
 * posted task reads it again.
 */
#include "services/orvis/orvis_gdpr.h"

#include <atomic>

#include "engine/base/services.h"
#include "engine/system/main_thread.h"
#include "platform/java/java_classes.h"
#include "platform/orvis/local_sdk.h"

namespace Orvis {

using Corvane::JavaArguments;
using Corvane::JavaObject;
using Corvane::JavaValue;

/// What the SDK calls on its own threads. An answer counts only for a delegate that is there both when it comes and
/// when the main thread takes it up.
class OrvisGDPR::DelegateProxy : public Corvane::JavaTarget, public std::enable_shared_from_this<DelegateProxy> {
 public:
  DelegateProxy() {
    methods = {
        {"userHasAcceptedGDPR",
         [this](const JavaArguments& given) {
           return Tell([withAdvertising = std::get<bool>(given.at(0))](IOrvisGDPRDelegate& delegate) {
             delegate.onUserHasAcceptedGDPR(withAdvertising);
           });
         }},
        {"errorShowingAgreement",
         [this](const JavaArguments&) { return Tell([](IOrvisGDPRDelegate& delegate) { delegate.onGDPRError(); }); }},
    };
  }

  // Not owned. It is atomic because SetDelegate may write it while a callback reads it on another
  // thread.
  std::atomic<IOrvisGDPRDelegate*> delegate = nullptr;

 private:
  template <class F>
  JavaValue Tell(F what) {
    if (delegate)
      engine::MainThread::Post([self = shared_from_this(), what] {
        // The pointer is loaded once into a local, so the check and the call see the same value.
        if (IOrvisGDPRDelegate* now = self->delegate) what(*now);
      });
    return {};
  }
};

OrvisGDPR& OrvisGDPR::getInstance() { return engine::Services::Get().Find<OrvisGDPR>(); }

// The proxy has to be owned by a shared pointer from the start, or shared_from_this in Tell would
// throw.
OrvisGDPR::OrvisGDPR() : delegateProxy(std::make_shared<DelegateProxy>()) {
  consent = Corvane::JavaClass(Corvane::OrvisPackage + "OrvisGDPR$OrvisGDPRFactory").Call<JavaObject>("getOrvisGDPR");
  consent.Call("setDelegate", JavaObject(delegateProxy));
}

void OrvisGDPR::SetDelegate(IOrvisGDPRDelegate* delegate) { delegateProxy->delegate = delegate; }

void OrvisGDPR::setLocalizationLanguage(const std::string& localizationLanguage) {
  consent.Call("setLocalizationLanguage", localizationLanguage);
}

void OrvisGDPR::showDefaultAgreement(const std::string& appId) {
  consent.Call("showDefaultAgreementAtActivity", Corvane::CurrentActivity(), appId);
}

}  // namespace Orvis
