#pragma once

#include <memory>

#include "platform/java/java_object.h"
#include "services/orvis/orvis_gdpr.h"

namespace Orvis {

/// Has the SDK's Java object show the agreement.
class OrvisGDPRAndroid final : public OrvisGDPR {
 public:
  OrvisGDPRAndroid();
  ~OrvisGDPRAndroid() override { OrvisGDPRAndroid::SetDelegate(nullptr); }

  void SetDelegate(IOrvisGDPRDelegate* delegate) override;
  void onlyForEU(bool value) override;
  void withAdvertising(bool value) override;
  int32_t getAgreementTime() override;
  int32_t getAgreedVersion() override;
  void setLocalizationLanguage(const std::string& localizationLanguage) override;
  std::vector<std::string> getSupportedLocalizations() override;
  void showDefaultAgreement(const std::string& appId) override;
  void showAgreementFromFile(const std::string& appId, const std::string& filePath, int32_t agreementVersion) override;
  void checkIfUserGetsUnderGDPR(const std::string& appId, Completion completion) override;
  void shouldShowGDPR(const std::string& appId, bool onlyEU, Completion completion) override;
  void setUserHasAcceptedAgreement(bool advertising, bool status, int32_t appId) override;
  bool shouldShowCCPAButton() override;
  void setUserChangedCCPAPrefrences(OrvisCCPAUserPreference value) override;
  OrvisCCPAUserPreference getCurrentCCPAUserPrefrences() override;

 private:
  class DelegateProxy;
  std::shared_ptr<DelegateProxy> delegateProxy;
  Corvane::JavaObject consent;
};

}  // namespace Orvis
