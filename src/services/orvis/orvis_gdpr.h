#pragma once

#include <memory>
#include <string>

#include "platform/java/java_object.h"

namespace Orvis {

/// The agreement of the publisher's SDK on the player's data.
class OrvisGDPR {
 public:
  /// Told on the main thread.
  class IOrvisGDPRDelegate {
   public:
    virtual ~IOrvisGDPRDelegate() = default;
    virtual void onUserHasAcceptedGDPR(bool withAdvertising) = 0;
    virtual void onGDPRError() = 0;
  };

  static OrvisGDPR& getInstance();
  OrvisGDPR();
  ~OrvisGDPR() { SetDelegate(nullptr); }

  /// Who ends before the run takes itself off with null.
  void SetDelegate(IOrvisGDPRDelegate* delegate);
  void setLocalizationLanguage(const std::string& localizationLanguage);
  void showDefaultAgreement(const std::string& appId);

 private:
  class DelegateProxy;
  std::shared_ptr<DelegateProxy> delegateProxy;
  Corvane::JavaObject consent;
};

}  // namespace Orvis
