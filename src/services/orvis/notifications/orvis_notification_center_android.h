/*
 * Implements OrvisNotificationCenter for Android as a thin layer over one Java object. Scheduling,
 * lookup and permission calls go to `center`, channel calls to `channels`, and incoming news to
 * the one of the `delegates` that fits. The delegates sit in shared state because the Java
 * listener that Set registers holds on to them too.
 */
#pragma once

#include "services/orvis/notifications/android_push.h"
#include "services/orvis/notifications/orvis_notification_center.h"

namespace Orvis {

class OrvisNotificationCenterAndroid final : public OrvisNotificationCenter {
 public:
  OrvisNotificationCenterAndroid();

  void SetDelegate(std::shared_ptr<IOrvisNotificationCenterDelegate> delegate) override;
  void SetRemoteDelegate(std::shared_ptr<IOrvisNotificationCenterRemoteDelegate> delegate) override;
  void SetLocalDelegate(std::shared_ptr<IOrvisNotificationCenterLocalDelegate> delegate) override;
  std::optional<std::string> DeviceToken() override;

  // Not const, because the trigger is noted in the notification's DeveloperPayload.
  void addNotification(OrvisNotification& notification) override;
  void findPendingNotificationWithIdentifier(const std::string& identifier, const Found& completion) override;
  void getPendingNotificationsWithCompletionHandler(const Listed& completion) override;
  void removePendingNotificationsWithIdentifiers(const std::vector<std::string>& identifiers) override;
  void removeAllPendingNotifications() override;
  void isNotificationsEnabledWithCompletion(const OrvisCompletion<bool>& completion) override;

  // Create is overloaded, so the type of the argument decides between a channel and a group.
  void createNotificationChannel(const OrvisNotificationChannel& channel) override { channels.Create(channel); }
  void createNotificationChannelGroup(const OrvisNotificationChannelGroup& group) override { channels.Create(group); }
  std::vector<OrvisNotificationChannel> getNotificationChannels() override { return channels.Channels(); }
  std::vector<OrvisNotificationChannelGroup> getNotificationChannelGroups() override { return channels.Groups(); }
  void deleteNotificationChannel(const std::string& id) override { channels.DeleteChannel(id); }
  void deleteNotificationChannelGroup(const std::string& id) override { channels.DeleteGroup(id); }

  void enableOrvisNotifications(Type type) override;
  void disableOrvisNotifications(Type type) override;
  bool isOrvisNotificationsEnabled(Type type) override;

 private:
  // Any of the three may be null; Tell tests a pointer before it calls through it.
  struct Delegates {
    std::shared_ptr<IOrvisNotificationCenterDelegate> all;
    std::shared_ptr<IOrvisNotificationCenterRemoteDelegate> remote;
    std::shared_ptr<IOrvisNotificationCenterLocalDelegate> local;

    void Tell(const OrvisNotification& notification, bool clicked, bool isLocal) const;
  };
  // Asks Java anew at each call, so there is no list here to keep in step with the device.
  std::vector<OrvisNotification> Pending() const;
  /// With the first delegate the SDK is given the game's listener.
  template <class T>
  void Set(std::shared_ptr<T> Delegates::* place, std::shared_ptr<T> delegate);

  // Has to stay above `channels`, which the constructor builds from it: members are initialised in
  // the order of their declaration.
  JavaObject center;
  AndroidChannels channels;
  std::shared_ptr<Delegates> delegates = std::make_shared<Delegates>();  ///< Used on the main thread alone.
  // Goes to true with the first delegate that isn't null and stays so, which keeps Set from
  // registering a second listener.
  bool delegateAssigned = false;
};

}  // namespace Orvis
