/*
 * Constants, log lines and empty bodies take the place of the SDK's work here. State is kept in
 * two spots: the service remembers that it was started, and the users share one id. Completions
 * are answered in two ways: the service and the device call them before they return, while the
 * GDPR class hands its refusal to OrvisDoOnMainThread. Delegates and listeners are dropped, so
 * code that waits for their events hears nothing.
 */
#pragma once

#include "engine/base/log.h"
#include "services/orvis/notifications/orvis_notification_manager.h"
#include "services/orvis/orvis_device.h"
#include "services/orvis/orvis_gdpr.h"
#include "services/orvis/orvis_helper.h"
#include "services/orvis/orvis_log.h"
#include "services/orvis/orvis_metrics.h"
#include "services/orvis/orvis_service.h"
#include "services/orvis/orvis_users.h"
#include "services/orvis/orvis_vantrell.h"

/// Facades that answer without any SDK. The game itself never runs on them.
namespace Orvis::Fake {

class OrvisServiceEditor final : public OrvisService {
 public:
  // The delegate and both texts are dropped. Code that waits for the delegate before it goes on
  // will wait forever here; IsInitialized is what changes.
  void init(Delegate, const std::string&, const std::string&) override { Start("init"); }
  void initWithParams(Delegate, const OrvisServiceParams&, const OrvisExternalSDKParams&) override {
    Start("initWithParams");
  }
  bool IsInitialized() const override { return initialized; }
  // Constant, so the difference of two readings is 0 and no time passes by this clock.
  int64_t ServerTime() override { return 0; }
  void onStart() override { engine::Log::Info("onStart"); }
  void onStop() override { engine::Log::Info("onStop"); }
  void confirmBonus(const std::string&) override { engine::Log::Info("confirmBonus"); }
  void loadServerData() override { engine::Log::Info("loadServerData"); }
  void registerForRemoteNotifications() override { engine::Log::Info("registerForRemoteNotifications"); }
  // The handler runs inside this call, so the caller must have its own state ready before it asks.
  void checkIntegration(OrvisCompletion<std::string> resultsHandler) override {
    const std::string answer = "Integration check is unavailable in editor mode.";
    engine::Log::Info("{}", answer);
    resultsHandler(answer);
  }
  std::string getInstallReferer() override { return "editor://"; }

 private:
  // Both ways to start end here and differ only in the logged name. Nothing sets the flag back, so
  // a second start just logs again, and onStop leaves the service initialized.
  void Start(const char* how) {
    engine::Log::Info("{}", how);
    initialized = true;
  }

  bool initialized = false;
};

/// Nobody has to agree to anything.
class OrvisGDPRFake final : public OrvisGDPR {
 public:
  void SetDelegate(IOrvisGDPRDelegate*) override {}
  void onlyForEU(bool) override {}
  void withAdvertising(bool) override {}
  int32_t getAgreementTime() override { return 0; }
  int32_t getAgreedVersion() override { return -1; }
  void setLocalizationLanguage(const std::string&) override {}
  std::vector<std::string> getSupportedLocalizations() override { return {}; }
  void showDefaultAgreement(const std::string&) override {}
  void showAgreementFromFile(const std::string&, const std::string&, int32_t) override {}
  // This question and the next both get false: the user is not under GDPR, and there is nothing to
  // show.
  void checkIfUserGetsUnderGDPR(const std::string&, Completion completion) override { Deny(std::move(completion)); }
  void shouldShowGDPR(const std::string&, bool, Completion completion) override { Deny(std::move(completion)); }
  void setUserHasAcceptedAgreement(bool, bool, int32_t) override {}
  bool shouldShowCCPAButton() override { return false; }
  void setUserChangedCCPAPrefrences(OrvisCCPAUserPreference) override {}
  // Changes are not kept: whatever setUserChangedCCPAPrefrences was given, the answer stays
  // NotSharing.
  OrvisCCPAUserPreference getCurrentCCPAUserPrefrences() override {
    return OrvisCCPAUserPreference::OrvisCCPAUserPreferenceNotSharing;
  }

 private:
  // The completion is moved into the task, because the task may outlive this call. Callers should
  // not count on having the answer when the method returns.
  static void Deny(Completion completion) {
    OrvisDoOnMainThread::Execute([completion = std::move(completion)] { completion(false); });
  }
};

class OrvisLogEditor final : public OrvisLog {
 public:
  // The message goes in as an argument and not as the pattern, so braces in it are printed as they
  // are. Payment logs take the same path and cannot be told apart in the output.
  void addLog(const std::string& msg) override { engine::Log::Info("{}", msg); }
  void addPaymentLog(const std::string& msg) override { engine::Log::Info("{}", msg); }
};

class OrvisMetricsEditor final : public OrvisMetrics {
 public:
  void AddMetric(int32_t, int32_t, int32_t, int32_t) override {}
  void AddMetric(const std::string&, int32_t, int32_t, int32_t) override {}
  void AddPurchase(const std::string&, const std::optional<std::string>&, const std::optional<std::string>&) override {}
  void AddPurchase(const Corvane::Product&) override {}
};

class OrvisVantrellEditor final : public OrvisVantrell {
 public:
  void trackEvent(const std::string&, const std::optional<Texts>&) override {}
  void trackRegistrationEvent() override {}
  void trackLoginEvent() override {}
  void setBufferingPeriod(int64_t) override {}
  void setForcingPeriod(int64_t) override {}
  void flush() override {}
  void SetAttributionListener(AttributionListener) override {}
};

class OrvisDeviceEditor final : public OrvisDevice {
 public:
  std::string GetCountry() override { return "ru"; }
  std::string GetModel() override { return "Editor"; }
  // Answers before it returns, with the same id on each call.
  void getOpenUDID(OrvisCompletion<std::string> onOpenUDIDReceived) override {
    onOpenUDIDReceived("0000-0000-0000-0000");
  }
  std::string getPlatform() override { return "Editor"; }
  bool isDeviceJailbroken() override { return false; }
  void openSystemSettingsOfApplication() override {}
};

/// All of them know the same player.
class OrvisUsersEditor final : public OrvisUsers {
 public:
  void setUserId(const std::string& userId) override { currentUserId = userId; }
  void logoutCurrentUser() override { currentUserId.clear(); }
  // The same text each time, so two generated users are equal. It does not become the current user
  // until setUserId is given it.
  std::string generateUserIdentifier() override { return "1111-user-fake"; }
  // Only the id is filled in; the other fields keep their defaults. After a logout, or before the
  // first setUserId, the id is empty.
  OrvisUser getCurrentUser() override { return {.UserId = currentUserId}; }
  void sendUserJsonData(const Value&) override {}
  void markCheaterWithFailInt(int32_t, int32_t, const std::string&) override {}

 private:
  // Static, so an id set through one instance is read through another and outlives both. Code that
  // needs to begin without a user has to log out first.
  static inline std::string currentUserId;
};

// Nothing is stored: a notification that was just added is found neither in the list nor by its
// number. The two questions about settings return nothing and, with the delegate dropped, have no
// other way to answer.
class OrvisNotificationManagerEditor final : public OrvisNotificationManager {
 public:
  void SetDelegate(std::shared_ptr<IOrvisNotificationDelegate>) override {}
  void addLocalNotification(const OrvisLocalNotification&) override {}
  std::vector<OrvisLocalNotification> getLocalNotifications() override { return {}; }
  void removeLocalNotification(int32_t) override {}
  std::optional<OrvisLocalNotification> getLocalNotification(int32_t) override { return std::nullopt; }
  void areNotificationsEnabled() override {}
  void getNotificationsSettings() override {}
  void setCategories(const std::vector<std::string>&) override {}
};

}  // namespace Orvis::Fake
