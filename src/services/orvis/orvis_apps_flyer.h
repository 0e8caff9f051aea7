#pragma once

#include "services/orvis/orvis_facade.h"
#include "services/orvis/orvis_listener.h"

namespace Orvis {

/// Told on the main thread; null when what came is no dictionary.
class OrvisAppsFlyerDelegate {
 public:
  virtual ~OrvisAppsFlyerDelegate() = default;
  virtual void onConversionDataSuccess(const Value& conversionInfo) = 0;
  virtual void onAppOpenAttribution(const Value& attributionData) = 0;
};

/// AppsFlyer, which counts installations, as the SDK brings it along.
class OrvisAppsFlyer final : public OrvisFacade<OrvisAppsFlyer> {
 public:
  OrvisAppsFlyer();

  /// Who ends before the run takes itself off with null.
  void SetDelegate(OrvisAppsFlyerDelegate* delegate);
  void trackEvent(const std::string& eventName, const Value& values);
  std::string getAppsFlyerId();

 private:
  Listener<OrvisAppsFlyerDelegate*> delegate;
  JavaObject appsFlyer;
};

}  // namespace Orvis
