/*
 * Implements OrvisNotificationManager for Android over a Java notification center object. Pushes
 * are addressed by their number, with no conversion from text, and channel work is left to
 * `channels`. News travels from Java to `listener` and from there to whatever `delegate` holds.
 */
#pragma once

#include "services/orvis/notifications/android_push.h"
#include "services/orvis/notifications/orvis_notification_manager.h"
#include "services/orvis/orvis_listener.h"

namespace Orvis {

class OrvisNotificationManagerAndroid final : public OrvisNotificationManager {
 public:
  OrvisNotificationManagerAndroid();

  void SetDelegate(std::shared_ptr<IOrvisNotificationDelegate> delegate) override;
  void addLocalNotification(const OrvisLocalNotification& notification) override;
  std::vector<OrvisLocalNotification> getLocalNotifications() override;
  void removeLocalNotification(int32_t id) override { center.Call("removeLocalPush", id); }
  std::optional<OrvisLocalNotification> getLocalNotification(int32_t id) override;
  void areNotificationsEnabled() override;
  void getNotificationsSettings() override {}
  void setCategories(const std::vector<std::string>&) override {}
  // The base class has channel methods that do nothing, so without these overrides channel calls
  // would be lost silently.
  void createNotificationChannel(const OrvisNotificationChannel& channel) override { channels.Create(channel); }
  void createNotificationChannelGroup(const OrvisNotificationChannelGroup& group) override { channels.Create(group); }
  /// All of them count as of default importance.
  std::vector<OrvisNotificationChannel> getNotificationChannels() override;
  std::vector<OrvisNotificationChannelGroup> getNotificationChannelGroups() override { return channels.Groups(); }
  void deleteNotificationChannel(const std::string& id) override { channels.DeleteChannel(id); }
  void deleteNotificationChannelGroup(const std::string& id) override { channels.DeleteGroup(id); }

 private:
  // Declared first because `channels` is constructed from it.
  JavaObject center;
  AndroidChannels channels;
  Listener<std::shared_ptr<IOrvisNotificationDelegate>> delegate;
  // Has to follow `delegate`, which its initialiser copies. Kept as a member so that SetDelegate
  // can register the same object again.
  JavaObject listener;
};

}  // namespace Orvis
