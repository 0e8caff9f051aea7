/*
 * Carries the older notification interface over to the Java class that the notification center
 * uses as well. addLocalNotification turns an OrvisLocalNotification into a Java push, ReadPush
 * rebuilds one from a pending push, and NotificationOf makes one from the device's news. The
 * listener is built in the constructor but isn't registered until SetDelegate is called. Developer
 * payloads stay JSON text here and no trigger is noted in them.
 */
#include "services/orvis/notifications/orvis_notification_manager_android.h"

#include "engine/base/format.h"

namespace Orvis {

using LocalNotification = OrvisNotificationManager::OrvisLocalNotification;

static LocalNotification ReadPush(const JavaObject& push) {
  LocalNotification notification = LocalNotification::create(
      push.Call<int32_t>("getId"), AndroidPush::Text(push, "getMessage"), push.Call<int64_t>("getUnixTimeStamp"));
  notification.Title = AndroidPush::Text(push, "getTitle");
  // The notification is passed as the options themselves, since it derives from
  // OrvisNotificationExtraOptionsAndroid.
  AndroidPush::ReadOptions(push, notification, AndroidPush::Channels::Skip);
  notification.Sound = AndroidPush::Text(push, "getSound");
  // Without a payload DeveloperPayload stays nullopt, which tells it apart from an empty text.
  if (const auto payload = push.Call<JavaObject>("getDeveloperPayload"))
    notification.DeveloperPayload = payload.Call<std::optional<std::string>>("asJsonString");
  return notification;
}

static LocalNotification NotificationOf(const AndroidPush::News& news) {
  // The time is set to 0 for news, so a delegate can't take UnixTime as the moment of showing.
  LocalNotification notification = LocalNotification::create(news.id, news.text, 0);
  notification.Title = news.title;
  if (news.payload) notification.DeveloperPayload = AndroidPush::Text(news.payload, "asJsonString");
  return notification;
}

LocalNotification LocalNotification::create(int32_t id, std::string message, int64_t unixTime) {
  LocalNotification notification;
  notification.Id = id;
  notification.Text = std::move(message);
  notification.UnixTime = unixTime;
  return notification;
}

LocalNotification LocalNotification::create(int32_t id, std::string message, std::string developerPayload,
                                            int64_t unixTime) {
  // The payload is stored as given, unparsed; it is turned into a map when addLocalNotification
  // sends it.
  LocalNotification notification = create(id, std::move(message), unixTime);
  notification.DeveloperPayload = std::move(developerPayload);
  return notification;
}

std::string OrvisNotificationManager::OrvisNotificationsSettings::ToString() const {
  // AlertStyle is cast because an enum class doesn't convert to a number by itself; a banner style
  // is printed as 1.
  return engine::Format(
      "isEnabled: {0} AlertSetting: {1} SoundSetting: {2} BadgeSetting: {3} AlertStyle: {4} LockScreenSetting {5} "
      "NotificationCenterSetting: {6} CarPlaySetting:  {7} CriticalAlertSetting: {8}",
      IsEnabled, AlertSetting, SoundSetting, BadgeSetting, int32_t(AlertStyle), LockScreenSetting,
      NotificationCenterSetting, CarPlaySetting, CriticalAlertSetting);
}

// The listener captures a copy of `delegate` and not `this`. A delegate set later reaches it
// because of what the copies of Listener share, so that sharing has to be kept.
OrvisNotificationManagerAndroid::OrvisNotificationManagerAndroid()
    : center(OrvisHelper::Class("OrvisNotificationCenterImpl").Call<JavaObject>("getInstance")),
      channels(center),
      listener(AndroidPush::Listener([delegate = delegate](const AndroidPush::News& news) {
        // `news` is copied into the callback, which then doesn't need the reference to outlive
        // this call.
        delegate.Hear([news](const auto& now) {
          const LocalNotification notification = NotificationOf(news);
          news.clicked ? now->onClickNotification(notification) : now->onReceiveNotification(notification);
        });
      })) {}

void OrvisNotificationManagerAndroid::SetDelegate(std::shared_ptr<IOrvisNotificationDelegate> value) {
  // Stored before the listener is registered, so that the first news finds its delegate. The same
  // listener is registered at each call, which takes the news back if OrvisNotificationCenter has
  // registered its own meanwhile.
  delegate.Set(std::move(value));
  center.Call("setLocalDelegate", listener);
  center.Call("setRemoteDelegate", listener);
}

void OrvisNotificationManagerAndroid::addLocalNotification(const OrvisLocalNotification& notification) {
  const JavaObject push = AndroidPush::Make(notification.Text, notification.Id, notification.UnixTime,
                                            notification.Title, notification, notification.Sound);
  // A missing or empty payload is left off the push, as an empty text isn't valid JSON to make a
  // map from.
  if (const auto& payload = notification.DeveloperPayload; payload && !payload->empty())
    push.Call("setDeveloperPayload", OrvisHelper::jsonStringToOrvisMap(*payload));
  AndroidPush::AddCustomView(push, notification);
  center.Call("addLocalPush", push);
}

std::vector<LocalNotification> OrvisNotificationManagerAndroid::getLocalNotifications() {
  return OrvisHelper::androidObjectListToEngine(center.Call<JavaObject>("getAllLocalPushes"), ReadPush);
}

std::optional<LocalNotification> OrvisNotificationManagerAndroid::getLocalNotification(int32_t id) {
  const auto push = center.Call<JavaObject>("getLocalPush", id);
  // The null test comes first because ReadPush calls methods on the push straight away.
  return push ? std::optional(ReadPush(push)) : std::nullopt;
}

void OrvisNotificationManagerAndroid::areNotificationsEnabled() {
  const bool enabled = center.Call<bool>("areNotificationsEnabled", OrvisHelper::getCurrentActivity());
  // The answer reaches the delegate before this method returns; with no delegate set it is
  // dropped.
  if (const auto& now = delegate.Get()) now->onNotificationsStatus(enabled);
}

std::vector<OrvisNotificationChannel> OrvisNotificationManagerAndroid::getNotificationChannels() {
  std::vector<OrvisNotificationChannel> all = channels.Channels();
  // Changes the copies in the list and not the device's channels. A caller who needs the
  // importance as read has to ask OrvisNotificationCenterAndroid, which returns the list
  // unchanged.
  for (OrvisNotificationChannel& channel : all)
    channel.Importance = OrvisNotificationChannel::ChannelImportance::DEFAULT;
  return all;
}

}  // namespace Orvis
