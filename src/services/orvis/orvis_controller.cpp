/*
 * Configures and starts the SDK, then reports the player to it as soon as a user id is known. Init
 * must start the service before it identifies anyone. If the id is already valid, it is reported
 * at once as a returning player; otherwise the controller waits for the id's change callback and
 * reports a registration as well. Pausing and resuming the app stop and start the service.
 */
#include "services/orvis/orvis_controller.h"

#include "configuration/build_configs_settings.h"
#include "engine/base/log.h"
#include "services/consent/gdpr.h"
#include "services/orvis/orvis_log.h"
#include "services/orvis/orvis_service.h"
#include "services/orvis/orvis_service_params.h"
#include "services/orvis/orvis_users.h"
#include "services/orvis/orvis_vantrell.h"

namespace Corvane {

using namespace Orvis;

namespace {

class LoadServerDataDelegate : public IOrvisServerDataDelegate {
 public:
  void loadServerDataDidFinished(const std::optional<std::string>& jsonString) override {
    // An answer without text is logged as an empty one.
    OrvisLog::getInstance().addLog("LoadServerDataDelegate: " + jsonString.value_or(""));
  }
};

OrvisServiceParams ServiceParams(const BuildConfigsSettingsData& settings) {
  auto params = OrvisServiceParams::initWithAppId(settings.OrvisAppId, settings.OrvisAppSecret);
  params.CrashReportEnabled = true;
  params.AndroidExtraOptions.LocalPushNotificationsEnabled = true;
  params.AndroidExtraOptions.PushNotificationsSenderId = settings.PushNotificationsSenderId;
  params.IOSExtraOptions = {.ShouldResetBadge = true,
                            .AllowPushNotifications = true,
                            .OrvisNotificationCenterSupported = true,
                            .DefferedOrvisNotificationCenterStart = true,
                            .DisablePaymentsCheck = true,
                            .AutomaticPaymentTracking = true};
  return params;
}

}  // namespace

// The callback is bound to this object's address, so it has to be taken off before the object is
// gone.
OrvisController::~OrvisController() { GDPR::UserIdChangedCallback.Remove(this, &OrvisController::OnUserIdChanged); }

void OrvisController::Init() {
  engine::Log::Info("Orvis init");
  const auto* asset = BuildConfigsSettings::Instance();
  // Without a settings asset the SDK still starts, with default-constructed settings.
  const BuildConfigsSettingsData settings = asset ? asset->settingsData : BuildConfigsSettingsData();
  OrvisService::getInstance().initWithParams(
      std::make_shared<LoadServerDataDelegate>(), ServiceParams(settings),
      {.partners = {OrvisVantrellParams{.AppId = settings.VantrellAppId, .ForwardMetrics = true},
                    OrvisAppsFlyerParams{.AppsFlyerDevKey = settings.AppsFlyerDevKey,
                                         .AppleAppId = settings.AppsFlyerAppID()}}});
  // An id that is valid at this point is no first login: login is tracked, registration is not.
  if (GDPR::IsUserIdValid())
    Identify(GDPR::UserId(), false);
  else
    GDPR::UserIdChangedCallback.Add(this, &OrvisController::OnUserIdChanged);
}

void OrvisController::OnUserIdChanged() { Identify(GDPR::UserId(), true); }

void OrvisController::Identify(int64_t userId, bool isFirstLogin) {
  // The id is set before the events are tracked, so that it is in place when they go out.
  OrvisUsers::getInstance().setUserId(std::to_string(userId));
  if (isFirstLogin) OrvisVantrell::getInstance().trackRegistrationEvent();
  OrvisVantrell::getInstance().trackLoginEvent();
}

void OrvisController::OnAppPause(bool isPaused) {
  isPaused ? OrvisService::getInstance().onStop() : OrvisService::getInstance().onStart();
}

}  // namespace Corvane
