/*
 * Translates notifications, categories and settings between the game's records and the SDK's
 * dictionaries. FormOf writes and RecordOf reads; one table of keys serves the plain texts both
 * ways, and Renamed bridges the different first letters of the other keys. A trigger is written
 * and read by its type, with only the keys that belong to it. What a notification says of its
 * delivery is not sent, and when read it is kept only beside a readable trigger.
 */
#include "services/orvis/ios/ios_notification_forms.h"

#include <cctype>

#include "engine/base/read_text.h"

namespace Orvis::iOS {

using enum OrvisNotificationTriggerType;
using Trigger = OrvisNotificationTrigger;

namespace {

constexpr struct {
  const char* key;
  std::string OrvisNotification::* member;
} NotificationTexts[] = {{"identifier", &OrvisNotification::Identifier},
                         {"title", &OrvisNotification::Title},
                         {"subtitle", &OrvisNotification::Subtitle},
                         {"body", &OrvisNotification::Body},
                         {"sound", &OrvisNotification::Sound}};

/// In the order of their types.
constexpr const char* TriggerNames[] = {"TimeIntervalTrigger", "DateComponentsTrigger", "LocationTrigger",
                                        "RemoteTrigger"};

// An empty text leaves its key out, so the SDK sees it as missing.
void AddText(Value& form, const char* key, const std::string& text) {
  if (!text.empty()) form[key] = text;
}

/// The SDK begins keys with a small letter where the records here have a capital one.
Value Renamed(const Value& dictionary, int (*letter)(int)) {
  // Only the first letter changes: with std::toupper, deliveryDate becomes DeliveryDate. Empty
  // keys are skipped, as they have no first letter to take.
  Value renamed = Value::object();
  for (const auto& [key, value] : dictionary.items())
    if (!key.empty()) renamed[char(letter(key.front())) + key.substr(1)] = value;
  return renamed;
}

// Only the exact text counts. A missing key, "yes" and a JSON true are all no.
bool IsYes(const Value& form, const char* key) { return form.value(key, Value()) == "YES"; }

Value FormOf(const Trigger& trigger) {
  // The type is an index into TriggerNames, and TriggerOf turns the position back into the type. A
  // new type needs its name at the matching place.
  Value form = {{"triggerType", TriggerNames[size_t(trigger.TriggerType)]}};
  switch (trigger.TriggerType) {
    case kOrvisTimeIntervalTrigger:
      form["triggerTimeInterval"] = std::to_string(trigger.TimeInterval);
      break;
    case kOrvisDateComponentsTrigger:
      form["triggerDateComponents"] = trigger.DateComponents.dictionaryDescription();
      break;
    case kOrvisLocationTrigger:
      // Without a place the key is left out, and TriggerOf would then find no trigger in such a
      // form.
      if (const auto& place = trigger.Location)
        form["triggerLocation"] = {{"X", place->X}, {"Y", place->Y}, {"radius", place->Radius}};
      form["triggerNotifyOnEntry"] = YesOrNo(trigger.NotifyOnEntry);
      form["triggerNotifyOnExit"] = YesOrNo(trigger.NotifyOnExit);
      break;
    case kOrvisRemoteTrigger:
      // Returns early, so a remote trigger consists of its name alone and says nothing of
      // repeating.
      return form;
  }
  form["triggerRepeatable"] = YesOrNo(trigger.Repeatable);
  return form;
}

std::optional<Trigger> TriggerOf(const Value& form) {
  const auto name = std::ranges::find(TriggerNames, TextOf(form.value("triggerType", Value())));
  if (name == std::end(TriggerNames)) return std::nullopt;
  // The distance from the start of the table is the type: LocationTrigger is the third name, so it
  // gives 2.
  Trigger trigger{.TriggerType = OrvisNotificationTriggerType(name - std::begin(TriggerNames)),
                  .Repeatable = IsYes(form, "triggerRepeatable")};
  switch (trigger.TriggerType) {
    case kOrvisTimeIntervalTrigger:
      engine::ReadNumber(TextOf(form.value("triggerTimeInterval", Value())), trigger.TimeInterval);
      break;
    case kOrvisDateComponentsTrigger:
      trigger.DateComponents =
          Trigger::OrvisDateComponents::FromDictionary(form.value("triggerDateComponents", Value()));
      break;
    case kOrvisLocationTrigger: {
      // Checked first, because a const dictionary must not be asked with [] for a key it lacks. A
      // number missing inside the place is less strict and counts as 0.
      if (!form.contains("triggerLocation")) return std::nullopt;
      const auto number = [&](const char* key) {
        return float(OrvisJSONHelper::safeGetDoubleFromDictionary(form["triggerLocation"], key, 0));
      };
      trigger.Location = {number("X"), number("Y"), number("radius")};
      trigger.NotifyOnEntry = IsYes(form, "triggerNotifyOnEntry");
      trigger.NotifyOnExit = IsYes(form, "triggerNotifyOnExit");
      return trigger;
    }
    case kOrvisRemoteTrigger:
      // A fresh trigger, so a triggerRepeatable in the form is ignored, just as FormOf does not
      // write one.
      return Trigger{.TriggerType = kOrvisRemoteTrigger};
  }
  // Reached by the interval and date triggers only, since the other two have returned. Without a
  // readable date, the moment of reading is taken.
  trigger.FireDate = RecordField<std::optional<engine::UtcTime>>::Read(form, "fireDate", 0).value_or(engine::UtcNow());
  return trigger;
}

}  // namespace

Value FormOf(const OrvisNotification& notification) {
  Value form = Value::object();
  for (const auto& [key, member] : NotificationTexts) AddText(form, key, notification.*member);
  if (const Value& payload = notification.DeveloperPayload; !payload.is_null())
    form["userInfo"] = Json::Serialize(payload);
  // Comes after the texts, so an option with the same key would replace one of them.
  form.update(Renamed(notification.IosExtraOptions.ToDictionary(), std::tolower));
  // These two come in with the options above, so they can only be taken out after the update.
  for (const char* delivery : {"deliveryDate", "deliveryChosenActionIdentifier"}) form.erase(delivery);
  if (notification.Trigger) form["trigger"] = FormOf(*notification.Trigger);
  return form;
}

template <>
std::optional<OrvisNotification> RecordOf(const Value& form) {
  OrvisNotification notification;
  // A missing key leaves the member at its default; one that is there but gives no text makes it
  // empty.
  for (const auto& [key, member] : NotificationTexts)
    if (form.contains(key)) notification.*member = OrvisJSONHelper::safeGetTextFromDictionary(form, key).value_or("");
  notification.DeveloperPayload = RecordField<Value>::Read(form, "userInfo", 0);
  notification.IosExtraOptions = *OrvisNotificationExtraOptionsIOS::objectFromDictionary(Renamed(form, std::toupper));
  if (const Value trigger = form.value("trigger", Value()); trigger.is_object())
    notification.Trigger = TriggerOf(trigger);
  // Also true when a trigger was sent but TriggerOf did not know its name or found no location.
  // The options must be read before this, or they would bring the delivery data back.
  if (!notification.Trigger) {
    notification.IosExtraOptions.DeliveryDate.reset();
    notification.IosExtraOptions.DeliveryChosenActionIdentifier.reset();
  }
  return notification;
}

Value FormOf(const OrvisNotificationCategory& category) {
  Value form = Value::object();
  AddText(form, "identifier", category.Identifier);
  AddText(form, "categorySummaryFormat", category.CategorySummaryFormat);
  AddText(form, "hiddenPreviewsBodyPlaceholder", category.HiddenPreviewsBodyPlaceholder);
  Value& actions = form["actionsArray"] = Value::array();
  // An action without an identifier or title becomes an empty dictionary and is not left out, so
  // the others keep their places: of two actions with the second untitled, two are still sent.
  for (const auto& [identifier, title] : category.ActionsArray)
    actions.push_back(identifier.empty() || title.empty() ? Value::object()
                                                          : Value{{"identifier", identifier}, {"title", title}});
  return form;
}

template <>
std::optional<OrvisNotificationSettings> RecordOf(const Value& form) {
  // The keys need capital first letters here too. Read has already made sure that the form is a
  // dictionary.
  return OrvisNotificationSettings::objectFromDictionary(Renamed(form, std::toupper));
}

}  // namespace Orvis::iOS
