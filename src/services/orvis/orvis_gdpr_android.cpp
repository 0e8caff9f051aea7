/*
 * Implements the consent interface by forwarding each request to the SDK's Java consent object,
 * mostly together with the current activity. Answers come back in two ways: the agreement's
 * outcome goes to the delegate through a proxy registered once in the constructor, while yes-or-no
 * questions get a one-time proxy of their own for each request.
 */
#include "services/orvis/orvis_gdpr_android.h"

namespace Orvis {

// Wraps a completion for a single answer. The flag is read on the calling thread and the
// completion runs on the main thread. An empty completion is allowed, as calling it does nothing.
static JavaObject AsyncStatusProxy(const OrvisGDPR::Completion& completion) {
  return OnceProxy({{"onAsyncStatus", [completion](const auto& given) {
                       OrvisDoOnMainThread::Execute(
                           [completion, status = std::get<bool>(given.at(0))] { completion(status); });
                     }}});
}

OrvisGDPRAndroid::OrvisGDPRAndroid()
    : consent(OrvisHelper::Class("OrvisGDPR$OrvisGDPRFactory").Call<JavaObject>("getOrvisGDPR")) {
  // The handlers copy the listener before any delegate has been set. They therefore depend on
  // copies sharing what SetDelegate stores later, and they don't touch this object.
  const auto accepted = [delegate = delegate](const auto& given) {
    // The flag is taken out of the Java arguments first, so what waits for the delegate holds a
    // plain bool.
    delegate.Hear([withAdvertising = std::get<bool>(given.at(0))](IOrvisGDPRDelegate* now) {
      now->onUserHasAcceptedGDPR(withAdvertising);
    });
  };
  const auto failed = [delegate = delegate](const auto&) { delegate.Hear(&IOrvisGDPRDelegate::onGDPRError); };
  consent.Call("setDelegate", Proxy({{"userHasAcceptedGDPR", accepted}, {"errorShowingAgreement", failed}}));
}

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
  // Copies the Java list item by item in its order; a null entry becomes an empty string, so the
  // count stays the same.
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
  // The call returns without the answer, which reaches the completion later in a main-thread task.
  consent.Call("checkIfUserGetsUnderGDPR", OrvisHelper::getCurrentActivity(), appId, AsyncStatusProxy(completion));
}

void OrvisGDPRAndroid::shouldShowGDPR(const std::string& appId, bool onlyEU, Completion completion) {
  consent.Call("shouldShowGDPR", OrvisHelper::getCurrentActivity(), appId, onlyEU, AsyncStatusProxy(completion));
}

void OrvisGDPRAndroid::setUserHasAcceptedAgreement(bool advertising, bool status, int32_t appId) {
  // The Java side is given the app id as text, so the number is converted here: 123 is passed as
  // "123".
  consent.Call("setUserHasAcceptedAgreement", OrvisHelper::getCurrentActivity(), advertising, status,
               std::to_string(appId));
}

bool OrvisGDPRAndroid::shouldShowCCPAButton() {
  return consent.Call<bool>("shouldShowCCPAButton", OrvisHelper::getCurrentActivity());
}

void OrvisGDPRAndroid::setUserChangedCCPAPrefrences(OrvisCCPAUserPreference value) {
  // The enum crosses to Java as its number, 0 for sharing and 1 for not sharing, so these values
  // must not be renumbered.
  consent.Call("setUserChangedCCPAPreferences", OrvisHelper::getCurrentActivity(), int32_t(value));
}

OrvisGDPR::OrvisCCPAUserPreference OrvisGDPRAndroid::getCurrentCCPAUserPrefrences() {
  // The cast does not check the range: a number other than 0 or 1 would give a value that has no
  // name in the enum.
  return OrvisCCPAUserPreference(
      consent.Call<int32_t>("getCurrentCCPAUserPreference", OrvisHelper::getCurrentActivity()));
}

}  // namespace Orvis
