#pragma once

#include "services/notifications/notification_scheduler.h"
#include "services/orvis/notifications/orvis_notification.h"

namespace Corvane {

/// The device's notifications as the game uses them.
class INotificationsPlatform {
 public:
  virtual ~INotificationsPlatform() = default;
  /// Takes back all that were not shown yet.
  virtual void ResetNotifications() = 0;
  virtual void CreateChannel(const std::string& channelId, const std::string& title,
                             const std::string& description) = 0;
  virtual void SendNotification(const ScheduledNotificationData& data, bool showLogs) = 0;
  virtual void PermissionsRequest(bool firstTime) = 0;
  virtual void Dispose() = 0;
};

/// Sends them through the publisher's SDK.
class AndroidNotificationsPlatform final : public INotificationsPlatform {
 public:
  static constexpr int LastIdentifier = 9999;  ///< After which they begin anew.

  void ResetNotifications() override;
  void CreateChannel(const std::string& channelId, const std::string& title, const std::string& description) override;
  void SendNotification(const ScheduledNotificationData& data, bool showLogs) override;
  /// The player allows them on the device's own page.
  void PermissionsRequest(bool firstTime) override;
  void Dispose() override;  ///< Deletes the channels that it created.

  int GetNextIdentifier();

  /// What the player reads of a channel in the device's settings. Empty without a translation.
  static std::string ChannelTitle(const std::string& channelId);
  static std::string ChannelDescription(const std::string& channelId);

 private:
  engine::OrderedMap<std::string, Orvis::OrvisNotificationChannel> createdChannels;
  int lastIdentifier = 1;
};

/// For a device that shows none.
class DummyNotificationsPlatform final : public INotificationsPlatform {
 public:
  void ResetNotifications() override {}
  void CreateChannel(const std::string& channelId, const std::string& title, const std::string& description) override;
  void SendNotification(const ScheduledNotificationData&, bool) override {}
  void PermissionsRequest(bool) override {}
  void Dispose() override {}
};

}  // namespace Corvane
