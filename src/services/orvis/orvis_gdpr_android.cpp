#include "services/orvis/orvis_gdpr_android.h"

#include <atomic>

#include "services/orvis/orvis_helper.h"

namespace Orvis {

/// What the SDK calls on its own threads. An answer counts only for a delegate that is there both when it comes and
/// when the main thread takes it up.
class OrvisGDPRAndroid::DelegateProxy : public Corvane::JavaTarget, public std::enable_shared_from_this<DelegateProxy> {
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

  std::atomic<IOrvisGDPRDelegate*> delegate = nullptr;

 private:
  template <class F>
  JavaValue Tell(F what) {
    if (delegate)
      OrvisDoOnMainThread::Execute([self = shared_from_this(), what] {
        if (IOrvisGDPRDelegate* now = self->delegate) what(*now);
      });
    return {};
  }
};

static JavaObject AsyncStatusProxy(OrvisGDPR::Completion completion) {
  const auto answer = [completion = std::move(completion)](const JavaArguments& given) {
    OrvisDoOnMainThread::Execute([completion, status = std::get<bool>(given.at(0))] {
      if (completion) completion(status);
    });
    return JavaValue();
  };
  return Proxy({{"onAsyncStatus", answer}});
}

OrvisGDPRAndroid::OrvisGDPRAndroid()
    : delegateProxy(std::make_shared<DelegateProxy>()),
      consent(OrvisHelper::Class("OrvisGDPR$OrvisGDPRFactory").Call<JavaObject>("getOrvisGDPR")) {
  consent.Call("setDelegate", JavaObject(delegateProxy));
}

void OrvisGDPRAndroid::SetDelegate(IOrvisGDPRDelegate* delegate) { delegateProxy->delegate = delegate; }

void OrvisGDPRAndroid::onlyForEU(bool value) { consent.Call("onlyEU", value); }

void OrvisGDPRAndroid::withAdvertising(bool value) { consent.Call("withAdvertising", value); }

int32_t OrvisGDPRAndroid::getAgreementTime() {
  return consent.Call<int32_t>("getAgreementTime", OrvisHelper::getCurrentActivity());
}

int32_t OrvisGDPRAndroid::getAgreedVersion() {
  return consent.Call<int32_t>("getAgreedVersion", OrvisHelper::getCurrentActivity());
}

void OrvisGDPRAndroid::setLocalizationLanguage(const std::string& localizationLanguage) {
  consent.Call("setLocalizationLanguage", localizationLanguage);
}

std::vector<std::string> OrvisGDPRAndroid::getSupportedLocalizations() {
  return OrvisHelper::androidObjectListToEngine(
      consent.Call<JavaObject>("getSupportedLocalizations"),
      [](const JavaObject& language) { return OrvisHelper::androidToStringMethod(language).value_or(""); });
}

void OrvisGDPRAndroid::showDefaultAgreement(const std::string& appId) {
  consent.Call("showDefaultAgreementAtActivity", OrvisHelper::getCurrentActivity(), appId);
}

void OrvisGDPRAndroid::showAgreementFromFile(const std::string& appId, const std::string& filePath,
                                             int32_t agreementVersion) {
  consent.Call("showAgreementAtActivity", OrvisHelper::getCurrentActivity(), appId, filePath, agreementVersion);
}

void OrvisGDPRAndroid::checkIfUserGetsUnderGDPR(const std::string& appId, Completion completion) {
  consent.Call("checkIfUserGetsUnderGDPR", OrvisHelper::getCurrentActivity(), appId,
               AsyncStatusProxy(std::move(completion)));
}

void OrvisGDPRAndroid::shouldShowGDPR(const std::string& appId, bool onlyEU, Completion completion) {
  consent.Call("shouldShowGDPR", OrvisHelper::getCurrentActivity(), appId, onlyEU,
               AsyncStatusProxy(std::move(completion)));
}

void OrvisGDPRAndroid::setUserHasAcceptedAgreement(bool advertising, bool status, int32_t appId) {
  consent.Call("setUserHasAcceptedAgreement", OrvisHelper::getCurrentActivity(), advertising, status,
               std::to_string(appId));
}

bool OrvisGDPRAndroid::shouldShowCCPAButton() {
  return consent.Call<bool>("shouldShowCCPAButton", OrvisHelper::getCurrentActivity());
}

void OrvisGDPRAndroid::setUserChangedCCPAPrefrences(OrvisCCPAUserPreference value) {
  consent.Call("setUserChangedCCPAPreferences", OrvisHelper::getCurrentActivity(), int32_t(value));
}

OrvisGDPR::OrvisCCPAUserPreference OrvisGDPRAndroid::getCurrentCCPAUserPrefrences() {
  return OrvisCCPAUserPreference(
      consent.Call<int32_t>("getCurrentCCPAUserPreference", OrvisHelper::getCurrentActivity()));
}

}  // namespace Orvis
