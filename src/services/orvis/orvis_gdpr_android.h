/*
 * Declares the Android form of the consent interface, which holds the Java consent object and a
 * listener for the delegate. The listener is shared with the callbacks registered in the
 * constructor, so setting a delegate needs no new call to Java.
 */
#pragma once

#include "services/orvis/orvis_gdpr.h"
#include "services/orvis/orvis_listener.h"

namespace Orvis {

/// Has the SDK's Java object show the agreement.
class OrvisGDPRAndroid final : public OrvisGDPR {
 public:
  OrvisGDPRAndroid();
  // The Java side may keep the proxy longer than this object lives, so the delegate is taken off
  // here to stop late callbacks from reaching it.
  ~OrvisGDPRAndroid() override { delegate.Set(nullptr); }

  void SetDelegate(IOrvisGDPRDelegate* value) override { delegate.Set(value); }
  void onlyForEU(bool value) override;
  void withAdvertising(bool value) override;
  int32_t getAgreementTime() override;
  int32_t getAgreedVersion() override;
  void setLocalizationLanguage(const std::string& localizationLanguage) override;
  std::vector<std::string> getSupportedLocalizations() override;
  void showDefaultAgreement(const std::string& appId) override;
  // The default version of 1 is declared in the base class alone; a call through this type has to
  // name the version.
  void showAgreementFromFile(const std::string& appId, const std::string& filePath, int32_t agreementVersion) override;
  void checkIfUserGetsUnderGDPR(const std::string& appId, Completion completion) override;
  void shouldShowGDPR(const std::string& appId, bool onlyEU, Completion completion) override;
  void setUserHasAcceptedAgreement(bool advertising, bool status, int32_t appId) override;
  bool shouldShowCCPAButton() override;
  void setUserChangedCCPAPrefrences(OrvisCCPAUserPreference value) override;
  OrvisCCPAUserPreference getCurrentCCPAUserPrefrences() override;

 private:
  // Declared before the Java object, so it exists before that object is fetched and outlasts it on
  // destruction.
  Listener<IOrvisGDPRDelegate*> delegate;
  JavaObject consent;
};

}  // namespace Orvis
