#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "services/orvis/orvis_completion.h"
#include "services/orvis/orvis_facade.h"

namespace Orvis {

/// The agreement of the publisher's SDK on the player's data.
class OrvisGDPR : public OrvisFacade<OrvisGDPR> {
 public:
  enum class OrvisCCPAUserPreference : int32_t {
    OrvisCCPAUserPreferenceShare = 0,
    OrvisCCPAUserPreferenceNotSharing = 1,
  };
  /// Told on the main thread.
  class IOrvisGDPRDelegate {
   public:
    virtual ~IOrvisGDPRDelegate() = default;
    virtual void onUserHasAcceptedGDPR(bool withAdvertising) = 0;
    virtual void onGDPRError() = 0;
  };
  /// Called on the main thread; may be empty.
  using Completion = OrvisCompletion<bool>;

  /// Who ends before the run takes itself off with null.
  virtual void SetDelegate(IOrvisGDPRDelegate* delegate) = 0;
  virtual void onlyForEU(bool value) = 0;
  virtual void withAdvertising(bool value) = 0;
  virtual int32_t getAgreementTime() = 0;
  virtual int32_t getAgreedVersion() = 0;
  virtual void setLocalizationLanguage(const std::string& localizationLanguage) = 0;
  virtual std::vector<std::string> getSupportedLocalizations() = 0;
  virtual void showDefaultAgreement(const std::string& appId) = 0;
  virtual void showAgreementFromFile(const std::string& appId, const std::string& filePath,
                                     int32_t agreementVersion = 1) = 0;
  virtual void checkIfUserGetsUnderGDPR(const std::string& appId, Completion completion) = 0;
  virtual void shouldShowGDPR(const std::string& appId, bool onlyEU, Completion completion) = 0;
  virtual void setUserHasAcceptedAgreement(bool advertising, bool status, int32_t appId) = 0;
  virtual bool shouldShowCCPAButton() = 0;
  virtual void setUserChangedCCPAPrefrences(OrvisCCPAUserPreference value) = 0;
  virtual OrvisCCPAUserPreference getCurrentCCPAUserPrefrences() = 0;

  // Older forms, whose version says nothing
  void shouldShowGDPRForVersion(const std::string& appId, int32_t /*agreementVersion*/, bool onlyEU,
                                Completion completion) {
    shouldShowGDPR(appId, onlyEU, std::move(completion));
  }
  void setUserHasAcceptedAgreementWithVersion(int32_t /*agreementVersion*/, bool advertising, bool status,
                                              int32_t appId) {
    setUserHasAcceptedAgreement(advertising, status, appId);
  }
};

}  // namespace Orvis
