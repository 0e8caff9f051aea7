/*
 * Schedules the game's local notifications through the Java object behind
 * OrvisNotificationCenterImpl and passes the device's news on to the game's delegates. On the way
 * out addNotification turns an OrvisNotification into a Java push and notes the trigger's details
 * in the developer payload; on the way back ReadPush and NotificationOf rebuild the notification,
 * and TakeTrigger removes that note. News comes in through one listener, registered with the first
 * delegate, and is handled on the main thread. Java knows a push by number and the game by a text
 * identifier, so NumberOf stands between the two.
 */
#include "services/orvis/notifications/orvis_notification_center_android.h"

#include "engine/base/read_text.h"
#include "values/time_utils.h"

namespace Orvis {

using enum OrvisNotificationTriggerType;
using Trigger = OrvisNotificationTrigger;

namespace {

// The result is 0 unless ReadNumber fills in something else, so an identifier meant for this
// center should be the text of a number.
int32_t NumberOf(const std::string& identifier) {
  int32_t number = 0;
  engine::ReadNumber(identifier, number);
  return number;
}

/// Null unless it holds a dictionary.
Value ReadPayload(const JavaObject& payload) {
  if (!payload) return nullptr;
  Value dictionary = Json::Deserialize(payload.Call<std::optional<std::string>>("asJsonString"));
  return dictionary.is_object() ? dictionary : Value();
}

/// Takes out of the payload what `addNotification` noted there.
Trigger TakeTrigger(Value& payload, int64_t unixTime) {
  // TimeInterval is counted from now here, so for a push that is still waiting it is the time
  // left. The note in the payload restores the one first given: for a trigger of 3600 seconds read
  // after 600, this line gives about 3000 and the note 3600.
  Trigger trigger = Trigger::TriggerWithUnixTime(unixTime);
  if (!payload.is_object()) return trigger;
  const std::string interval = engine::EnumName(kOrvisTimeIntervalTrigger);
  const std::string components = engine::EnumName(kOrvisDateComponentsTrigger);
  if (const auto found = payload.find(interval); found != payload.end()) {
    if (found->is_number_integer()) trigger.TimeInterval = found->get<int64_t>();
    // Erased even if it held no integer, so that the note doesn't show up in the payload the game
    // gets back.
    payload.erase(interval);
  } else if (const auto given = payload.find(components); given != payload.end()) {
    // TriggerWithDateComponents works out a fire date from the present moment, which for a push
    // that has already fired may be the next occurrence. The date passed in is therefore kept and
    // put back. Whether the trigger repeats isn't noted in the payload, so it comes back as false.
    const auto date = trigger.FireDate;
    trigger = Trigger::TriggerWithDateComponents(Trigger::OrvisDateComponents::FromDictionary(*given), false);
    trigger.FireDate = date;
    payload.erase(components);
  }
  return trigger;
}

OrvisNotification ReadPush(const JavaObject& push) {
  OrvisNotification notification = OrvisNotification::Create(push.Call<int32_t>("getId"));
  notification.Title = AndroidPush::Text(push, "getTitle");
  notification.Body = AndroidPush::Text(push, "getMessage");
  notification.Sound = AndroidPush::Text(push, "getSound");
  AndroidPush::ReadOptions(push, notification.AndroidExtraOptions, AndroidPush::Channels::Read);
  notification.AndroidExtraOptions.Visibility =
      OrvisNotificationExtraOptionsAndroid::LockScreenVisibility(push.Call<int32_t>("getVisibility"));
  // The payload has to be in place before the next line, since TakeTrigger edits it there.
  notification.DeveloperPayload = ReadPayload(push.Call<JavaObject>("getDeveloperPayload"));
  notification.Trigger = TakeTrigger(notification.DeveloperPayload, push.Call<int64_t>("getUnixTimeStamp"));
  return notification;
}

OrvisNotification NotificationOf(const AndroidPush::News& news) {
  Value payload = ReadPayload(news.payload);
  // Local news takes the present moment as its fire date. Remote news didn't pass through
  // addNotification, so its payload is left whole.
  const auto now = Corvane::TimeUtils::ConvertToUnixTimestamp(engine::UtcNow());
  const Trigger trigger = news.isLocal ? TakeTrigger(payload, now) : Trigger{.TriggerType = kOrvisRemoteTrigger};
  OrvisNotification notification = OrvisNotification::Create(news.title, news.text, news.id, trigger);
  notification.DeveloperPayload = std::move(payload);
  return notification;
}

}  // namespace

OrvisNotificationCenterAndroid::OrvisNotificationCenterAndroid()
    : center(OrvisHelper::Class("OrvisNotificationCenterImpl").Call<JavaObject>("getInstance")), channels(center) {}

// At most one delegate hears of a notification. `all` shuts out the other two, and news that fits
// none, such as local news when just `remote` is set, is dropped.
void OrvisNotificationCenterAndroid::Delegates::Tell(const OrvisNotification& notification, bool clicked,
                                                     bool isLocal) const {
  if (all)
    clicked ? all->OnNotificationClick(notification) : all->OnNotificationReceive(notification);
  else if (remote && !isLocal)
    clicked ? remote->OnRemoteNotificationClick(notification) : remote->OnRemoteNotificationReceive(notification);
  else if (local && isLocal)
    clicked ? local->OnLocalNotificationClick(notification) : local->OnLocalNotificationReceive(notification);
}

template <class T>
void OrvisNotificationCenterAndroid::Set(std::shared_ptr<T> Delegates::* place, std::shared_ptr<T> delegate) {
  // Null is ignored, so a delegate once set can be replaced but not taken away.
  if (!delegate) return;
  (*delegates).*place = std::move(delegate);
  // One registration is enough, because later delegates reach the listener through the shared
  // Delegates. The slot is filled first so that news arriving right after registration finds its
  // delegate.
  if (std::exchange(delegateAssigned, true)) return;
  // Captures the shared pointer and not `this`, so the listener doesn't depend on how long the
  // center lives. `news` is copied for the main thread, as the reference may be gone by the time
  // it runs.
  const JavaObject listener = AndroidPush::Listener([delegates = delegates](const AndroidPush::News& news) {
    OrvisDoOnMainThread::Execute(
        [delegates, news] { delegates->Tell(NotificationOf(news), news.clicked, news.isLocal); });
  });
  center.Call("setLocalDelegate", listener);
  center.Call("setRemoteDelegate", listener);
}

void OrvisNotificationCenterAndroid::SetDelegate(std::shared_ptr<IOrvisNotificationCenterDelegate> delegate) {
  Set(&Delegates::all, std::move(delegate));
}

void OrvisNotificationCenterAndroid::SetRemoteDelegate(
    std::shared_ptr<IOrvisNotificationCenterRemoteDelegate> delegate) {
  Set(&Delegates::remote, std::move(delegate));
}

void OrvisNotificationCenterAndroid::SetLocalDelegate(std::shared_ptr<IOrvisNotificationCenterLocalDelegate> delegate) {
  Set(&Delegates::local, std::move(delegate));
}

std::optional<std::string> OrvisNotificationCenterAndroid::DeviceToken() {
  return OrvisHelper::Class("OrvisPushNotificationHandler").Call<std::optional<std::string>>("getToken");
}

void OrvisNotificationCenterAndroid::addNotification(OrvisNotification& notification) {
  // Without a trigger nothing is scheduled and the caller isn't told. The same goes for location
  // and remote triggers, which have no time to hand to Java.
  if (!notification.Trigger) return;
  const Trigger& trigger = *notification.Trigger;
  if (trigger.TriggerType == kOrvisLocationTrigger || trigger.TriggerType == kOrvisRemoteTrigger) return;

  const OrvisNotificationExtraOptionsAndroid& options = notification.AndroidExtraOptions;
  const JavaObject push = AndroidPush::Make(notification.Body, NumberOf(notification.Identifier), trigger.getUnixTime(),
                                            notification.Title, options, notification.Sound);
  push.Call("setVisibility", int32_t(options.Visibility));
  // Must come before the payload is serialized below. The push itself is given just a fire time,
  // so without this note TakeTrigger couldn't tell an interval from date components. The entry
  // goes into the caller's own notification and stays there after the call.
  notification.DeveloperPayload[engine::EnumName(trigger.TriggerType)] =
      trigger.TriggerType == kOrvisTimeIntervalTrigger ? Value(trigger.TimeInterval)
                                                       : trigger.DateComponents.dictionaryDescription();
  push.Call("setDeveloperPayload", OrvisHelper::jsonStringToOrvisMap(Json::Serialize(notification.DeveloperPayload)));
  AndroidPush::AddCustomView(push, options);
  center.Call("addLocalPush", push);
}

void OrvisNotificationCenterAndroid::findPendingNotificationWithIdentifier(const std::string& identifier,
                                                                           const Found& completion) {
  const auto push = center.Call<JavaObject>("getLocalPush", NumberOf(identifier));
  // Runs before the method returns, with nullopt if Java gave no push for that number.
  completion(push ? std::optional(ReadPush(push)) : std::nullopt);
}

std::vector<OrvisNotification> OrvisNotificationCenterAndroid::Pending() const {
  return OrvisHelper::androidObjectListToEngine(center.Call<JavaObject>("getAllLocalPushes"), ReadPush);
}

void OrvisNotificationCenterAndroid::getPendingNotificationsWithCompletionHandler(const Listed& completion) {
  completion(Pending());
}

void OrvisNotificationCenterAndroid::removePendingNotificationsWithIdentifiers(
    const std::vector<std::string>& identifiers) {
  for (const std::string& identifier : identifiers) center.Call("removeLocalPush", NumberOf(identifier));
}

void OrvisNotificationCenterAndroid::removeAllPendingNotifications() {
  // Pending() returns a finished list, so removing pushes doesn't disturb the loop.
  for (const OrvisNotification& notification : Pending())
    center.Call("removeLocalPush", NumberOf(notification.Identifier));
}

void OrvisNotificationCenterAndroid::isNotificationsEnabledWithCompletion(const OrvisCompletion<bool>& completion) {
  completion(center.Call<bool>("areNotificationsEnabled", OrvisHelper::getCurrentActivity()));
}

void OrvisNotificationCenterAndroid::enableOrvisNotifications(Type type) {
  // The type crosses to Java as a number, so its values have to agree with those used there.
  center.Call("enableNotifications", int32_t(type));
}

void OrvisNotificationCenterAndroid::disableOrvisNotifications(Type type) {
  center.Call("disableNotifications", int32_t(type));
}

bool OrvisNotificationCenterAndroid::isOrvisNotificationsEnabled(Type type) {
  return center.Call<bool>("isNotificationsEnabled", int32_t(type));
}

}  // namespace Orvis
