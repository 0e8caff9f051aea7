/*
 * Plans local notifications through the iOS SDK and turns them to and from its JSON form. A
 * notification goes out as one JSON text and comes back either as such a text or as an element of
 * a JSON array; both ways end in notificationFromDictionary. The Read specializations give native
 * values the types that the delegate's methods take. Questions about permission and settings
 * return nothing and are answered through the delegate, so it should be set before they are asked.
 */
#include "services/orvis/ios/orvis_notification_manager_ios.h"

#include "engine/base/read_text.h"
#include "services/orvis/ios/ios_notification_forms.h"
#include "services/orvis/orvis_log.h"

namespace Orvis::iOS {

using LocalNotification = OrvisNotificationManager::OrvisLocalNotification;
using Settings = OrvisNotificationManager::OrvisNotificationsSettings;

static std::string notificationToJson(const LocalNotification& notification) {
  Value form = {{"header", notification.Title},
                {"title", notification.Text},
                {"id", notification.Id},
                {"date", notification.UnixTime},
                {"sound", notification.Sound},
                {"developerPayload", notification.DeveloperPayload.value_or("")},
                {"categoryId", notification.CategoryId}};
  // Empty texts are left out rather than sent as "". An absent payload has become "" above, so
  // absent and empty payloads both vanish here. The title, id and date are sent whatever they
  // hold.
  for (const char* optional : {"header", "sound", "developerPayload", "categoryId"})
    if (form[optional] == "") form.erase(optional);
  return Json::Serialize(form);
}

/// The SDK gives numbers as texts.
static LocalNotification notificationFromDictionary(const Value& form) {
  const auto text = [&](const char* key) { return OrvisJSONHelper::safeGetTextFromDictionary(form, key); };
  // A missing or empty text leaves the field at its default, while any other text has to be a
  // number: "12" gives 12, "abc" throws.
  const auto readNumber = [&](const char* key, auto& number) {
    if (const std::string given = text(key).value_or(""); !given.empty() && !engine::ReadNumber(given, number))
      throw std::invalid_argument(fmt::format("the notification's {} is no number", key));
  };
  LocalNotification notification;
  notification.Title = text("header").value_or("");
  notification.Text = text("title").value_or("");
  readNumber("id", notification.Id);
  readNumber("date", notification.UnixTime);
  notification.Sound = text("sound").value_or("");
  notification.DeveloperPayload = text("developerPayload");
  notification.CategoryId = text("categoryId").value_or("");
  return notification;
}

// Text that fails to convert is logged and gives an empty notification, so the exception does not
// reach the native caller. JSON that is valid but no object gives the same without a log entry.
static LocalNotification notifificationFromJson(const IosText& json) {
  try {
    if (const Value form = Json::Deserialize(json); form.is_object()) return notificationFromDictionary(form);
  } catch (const std::exception&) {
    OrvisLog::getInstance().addLog("error convert notification from json");
  }
  return {};
}

template <>
void Read(const IosValue& given, LocalNotification& notification) {
  notification = notifificationFromJson(IosValueAs<IosText>(given));
}

template <>
void Read(const IosValue& given, Settings& settings) {
  std::optional<OrvisNotificationSettings> read;
  Read(given, read);
  // Without settings from the native side the caller's value stays as it was.
  if (read) settings = {*read};
}

void OrvisNotificationManageriOS::SetDelegate(std::shared_ptr<IOrvisNotificationDelegate> value) {
  // The delegate is set before the events are registered, so one that comes right after the
  // registration already finds it.
  delegate.Set(std::move(value));
  sdk.Call("orvisNotificationsSetDelegateNative", delegate.Event(&IOrvisNotificationDelegate::onReceiveNotification),
           delegate.Event(&IOrvisNotificationDelegate::onClickNotification));
}

void OrvisNotificationManageriOS::addLocalNotification(const OrvisLocalNotification& notification) {
  sdk.Call("orvisNotificationsAddNotificationNative", notificationToJson(notification));
}

std::vector<LocalNotification> OrvisNotificationManageriOS::getLocalNotifications() {
  return OrvisHelper::iosJsonArrayToList(sdk.Call<IosText>("orvisNotificationsGetAllNotificationsNative"),
                                         notificationFromDictionary);
}

std::optional<LocalNotification> OrvisNotificationManageriOS::getLocalNotification(int32_t id) {
  // The optional is filled on every path, so has_value() does not tell whether the id was found.
  return notifificationFromJson(sdk.Call<IosText>("orvisNotificationsGetNotificationNative", id));
}

void OrvisNotificationManageriOS::areNotificationsEnabled() {
  // The callback is handed over with this very call, apart from the two that SetDelegate
  // registers.
  sdk.Call("orvisNotificationsAreNotificationsEnabledNative",
           delegate.Event(&IOrvisNotificationDelegate::onNotificationsStatus));
}

void OrvisNotificationManageriOS::getNotificationsSettings() {
  sdk.Call("orvisNotificationsNotificationsSettingsNative",
           delegate.Event(&IOrvisNotificationDelegate::onNotificationsSettings));
}

}  // namespace Orvis::iOS
