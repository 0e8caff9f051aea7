#pragma once

#include <memory>

#include "services/orvis/notifications/orvis_notification.h"
#include "services/orvis/notifications/orvis_notification_settings.h"
#include "services/orvis/orvis_completion.h"
#include "services/orvis/orvis_facade.h"

namespace Orvis {

// Who hears of notifications that are shown or clicked on, always on the main thread

class IOrvisNotificationCenterDelegate {
 public:
  virtual ~IOrvisNotificationCenterDelegate() = default;
  virtual void OnNotificationReceive(const OrvisNotification& notification) = 0;
  virtual void OnNotificationClick(const OrvisNotification& notification) = 0;
};

class IOrvisNotificationCenterLocalDelegate {
 public:
  virtual ~IOrvisNotificationCenterLocalDelegate() = default;
  virtual void OnLocalNotificationReceive(const OrvisNotification& notification) = 0;
  virtual void OnLocalNotificationClick(const OrvisNotification& notification) = 0;
};

class IOrvisNotificationCenterRemoteDelegate {
 public:
  virtual ~IOrvisNotificationCenterRemoteDelegate() = default;
  virtual void OnRemoteNotificationReceive(const OrvisNotification& notification) = 0;
  virtual void OnRemoteNotificationClick(const OrvisNotification& notification) = 0;
};

class IOrvisNotificationCenterAuthorizationDelegate {
 public:
  virtual ~IOrvisNotificationCenterAuthorizationDelegate() = default;
  virtual void OnRequestUserNotificationsAuthorizationWithResult(bool granted) = 0;
};

enum class OrvisNotificationsType : int32_t { All = 1, Local = 2, Remote = 3 };

/// Plans the device's notifications and hears what becomes of them.
class OrvisNotificationCenter : public OrvisFacade<OrvisNotificationCenter> {
 public:
  using Type = OrvisNotificationsType;
  using Found = OrvisCompletion<std::optional<OrvisNotification>>;
  using Listed = OrvisCompletion<std::vector<OrvisNotification>>;

  /// This one hears of everything, and then the two others of nothing. Null leaves the one before.
  virtual void SetDelegate(std::shared_ptr<IOrvisNotificationCenterDelegate> delegate) = 0;
  virtual void SetRemoteDelegate(std::shared_ptr<IOrvisNotificationCenterRemoteDelegate> delegate) = 0;
  virtual void SetLocalDelegate(std::shared_ptr<IOrvisNotificationCenterLocalDelegate> delegate) = 0;
  /// Names the device to those who send notifications from afar.
  virtual std::optional<std::string> DeviceToken() = 0;

  /// One without a trigger, or that waits for a place or a message from afar, is not added. What brings it back is
  /// noted in its payload.
  virtual void addNotification(OrvisNotification& notification) = 0;
  virtual void findPendingNotificationWithIdentifier(const std::string& identifier, const Found& completion) = 0;
  virtual void getPendingNotificationsWithCompletionHandler(const Listed& completion) = 0;
  virtual void removePendingNotificationsWithIdentifiers(const std::vector<std::string>& identifiers) = 0;
  virtual void removeAllPendingNotifications() = 0;
  /// Whether the device shows any.
  virtual void isNotificationsEnabledWithCompletion(const OrvisCompletion<bool>& completion) = 0;

  virtual void enableOrvisNotifications(Type type = Type::All) = 0;
  virtual void disableOrvisNotifications(Type type = Type::All) = 0;
  virtual bool isOrvisNotificationsEnabled(Type type) = 0;

  // Only Android has channels
  virtual void createNotificationChannel(const OrvisNotificationChannel& /*channel*/) {}
  virtual void createNotificationChannelGroup(const OrvisNotificationChannelGroup& /*group*/) {}
  virtual std::vector<OrvisNotificationChannel> getNotificationChannels() { return {}; }
  virtual std::vector<OrvisNotificationChannelGroup> getNotificationChannelGroups() { return {}; }
  virtual void deleteNotificationChannel(const std::string& /*id*/) {}
  virtual void deleteNotificationChannelGroup(const std::string& /*id*/) {}

  // Only iOS does these. It also keeps what it has delivered
  using AuthorizationOptions = OrvisNotificationAuthorizationOptionType;
  virtual void SetAuthorizationDelegate(std::shared_ptr<IOrvisNotificationCenterAuthorizationDelegate>) {}
  virtual void findDeliveredNotificationWithIdentifier(const std::string& /*identifier*/, const Found& completion) {
    completion(std::nullopt);
  }
  virtual void getDeliveredNotificationsWithCompletionHandler(const Listed& completion) { completion({}); }
  virtual void removeDeliveredNotificationsWithIdentifiers(const std::vector<std::string>& /*identifiers*/) {}
  virtual void removeAllDeliveredNotifications() {}
  virtual void registerCategories(const std::vector<OrvisNotificationCategory>& /*categories*/) {}
  virtual void getUserSettingsWithCompletionHandler(
      const OrvisCompletion<std::optional<OrvisNotificationSettings>>& completion) {
    completion(std::nullopt);
  }
  virtual void sendDeviceTokenToOrvisServerAsString(const std::string& /*deviceToken*/) {}
  virtual void registerForNotificationsAndRequestAuthorisation() {}
  virtual void requestNotificationsAuthorisationFromUserWithTypes(AuthorizationOptions /*options*/) {}
  virtual void requestDeviceTokenForRemoteNotifications() {}
  virtual void excludePermissionsForNotificationsAuthorizationRequest(AuthorizationOptions /*options*/) {}
  virtual void manuallyStartCenter() {}
};

}  // namespace Orvis
