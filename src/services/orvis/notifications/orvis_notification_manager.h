#pragma once

#include <memory>

#include "services/orvis/notifications/orvis_notification.h"
#include "services/orvis/notifications/orvis_notification_settings.h"
#include "services/orvis/orvis_facade.h"

namespace Orvis {

/// The older way to the device's notifications. The game uses it for their channels only.
class OrvisNotificationManager : public OrvisFacade<OrvisNotificationManager> {
 public:
  struct OrvisLocalNotification : OrvisNotificationExtraOptionsAndroid {
    int32_t Id = 0;
    int64_t UnixTime = 0;  ///< When it is to be shown, in seconds since 1970.
    std::string Text, Title, Sound;
    std::optional<std::string> DeveloperPayload;  ///< The JSON text of an object.
    std::string CategoryId;

    static OrvisLocalNotification create(int32_t id, std::string message, int64_t unixTime);
    static OrvisLocalNotification create(int32_t id, std::string message, std::string developerPayload,
                                         int64_t unixTime);
  };
  struct OrvisNotificationsSettings : OrvisNotificationSettings {
    std::string ToString() const;
  };
  class IOrvisNotificationDelegate {
   public:
    virtual ~IOrvisNotificationDelegate() = default;
    virtual void onReceiveNotification(const OrvisLocalNotification& notification) = 0;
    virtual void onClickNotification(const OrvisLocalNotification& notification) = 0;
    virtual void onNotificationsStatus(bool enabled) = 0;
    virtual void onNotificationsSettings(const OrvisNotificationsSettings& settings) = 0;
  };

  /// Takes the device's news away from `OrvisNotificationCenter`.
  virtual void SetDelegate(std::shared_ptr<IOrvisNotificationDelegate> delegate) = 0;
  virtual void addLocalNotification(const OrvisLocalNotification& notification) = 0;
  virtual std::vector<OrvisLocalNotification> getLocalNotifications() = 0;
  virtual void removeLocalNotification(int32_t id) = 0;
  virtual std::optional<OrvisLocalNotification> getLocalNotification(int32_t id) = 0;
  /// Both answer through the delegate.
  virtual void areNotificationsEnabled() = 0;
  virtual void getNotificationsSettings() = 0;
  virtual void setCategories(const std::vector<std::string>& categories) = 0;
  // Only Android has channels
  virtual void createNotificationChannel(const OrvisNotificationChannel& /*channel*/) {}
  virtual void createNotificationChannelGroup(const OrvisNotificationChannelGroup& /*group*/) {}
  virtual std::vector<OrvisNotificationChannel> getNotificationChannels() { return {}; }
  virtual std::vector<OrvisNotificationChannelGroup> getNotificationChannelGroups() { return {}; }
  virtual void deleteNotificationChannel(const std::string& /*id*/) {}
  virtual void deleteNotificationChannelGroup(const std::string& /*id*/) {}
};

}  // namespace Orvis
