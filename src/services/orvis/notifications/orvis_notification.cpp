/*
 * Builds notifications and turns them into dictionaries for sending or printing. The Create
 * overloads for a date and for an interval make a trigger and pass it to the one that fills the
 * record. ToDictionary nests the dictionaries of the trigger and of the Android options in that of
 * the notification. The RecordField specializations convert text lists and dates for records such
 * as the iOS options.
 */
#include "services/orvis/notifications/orvis_notification.h"

#include <stdexcept>

namespace Orvis {

// Relies on Add returning false for a view that is there already; the first value is kept and the
// caller gets an exception.
static void AddNew(Texts& texts, const std::string& view, const std::string& value) {
  if (!texts.Add(view, value)) throw std::invalid_argument("the view \"" + view + "\" was filled already");
}

// Literal texts go to customViewTextStrings and resource names to customViewTexts. Each map is
// checked by itself, so one view can be filled in both without a throw.
void OrvisNotificationExtraOptionsAndroid::SetCustomViewText(const std::string& textView, const std::string& text) {
  AddNew(customViewTextStrings, textView, text);
}

void OrvisNotificationExtraOptionsAndroid::SetCustomViewTextFromRes(const std::string& textView,
                                                                    const std::string& textResId) {
  AddNew(customViewTexts, textView, textResId);
}

void OrvisNotificationExtraOptionsAndroid::SetCustomViewImage(const std::string& imageView,
                                                              const std::string& drawable) {
  AddNew(customViewImages, imageView, drawable);
}

Value OrvisNotificationExtraOptionsAndroid::ToDictionary() const {
  return {{"GroupId", GroupId},
          {"GroupMessage", GroupMessage},
          {"GroupTitle", GroupTitle},
          {"ChannelId", ChannelId},
          {"ChannelName", ChannelName},
          {"ChannelGroupId", ChannelGroupId},
          {"ChannelGroupName", ChannelGroupName},
          {"Icon", Icon},
          {"LargeIcon", LargeIcon},
          {"CustomView", CustomView},
          {"CustomViewImages", ValueOf(customViewImages)},
          {"CustomViewTexts", ValueOf(customViewTexts)},
          {"CustomViewTextStrings", ValueOf(customViewTextStrings)}};
}

std::vector<std::string> RecordField<std::vector<std::string>>::Read(const Value& dictionary, const char* key,
                                                                     int32_t) {
  std::vector<std::string> texts;
  // A missing key gives null, which is no array, so it ends in an empty list just like a value of
  // another type.
  const Value found = dictionary.value(key, Value());
  if (found.is_array()) std::ranges::transform(found, std::back_inserter(texts), TextOf);
  return texts;
}

using Date = std::optional<engine::UtcTime>;
using Seconds = std::chrono::duration<double>;

// Half past one minute into 1970, at 90.5 seconds, is written as 90.5; no date is written as null.
Value RecordField<Date>::Write(const Date& date) {
  return date ? Value(Seconds(date->time_since_epoch()).count()) : Value();
}

Date RecordField<Date>::Read(const Value& dictionary, const char* key, int32_t) {
  const Seconds seconds(OrvisJSONHelper::safeGetDoubleFromDictionary(dictionary, key, 0));
  // A missing key reads as 0 too and so gives no date. The very start of 1970 is therefore written
  // as 0 but read back as none.
  if (seconds.count() == 0) return std::nullopt;
  return engine::UtcTime(std::chrono::duration_cast<engine::Ticks>(seconds));
}

OrvisNotification OrvisNotification::Create(std::string title, std::string body, int32_t identifier,
                                            OrvisNotificationTrigger trigger) {
  // The number becomes the text identifier, 7 giving "7". What is not named here keeps its
  // default, such as the sound "default".
  return {.Identifier = std::to_string(identifier),
          .Title = std::move(title),
          .Body = std::move(body),
          .Trigger = std::move(trigger)};
}

OrvisNotification OrvisNotification::Create(std::string title, std::string body, int32_t identifier,
                                            engine::UtcTime date) {
  return Create(std::move(title), std::move(body), identifier, OrvisNotificationTrigger::TriggerWithDate(date));
}

// The number is an interval, not a moment. A Unix time passed here would count as a very long
// wait; moments belong in the overload that takes a UtcTime.
OrvisNotification OrvisNotification::Create(std::string title, std::string body, int32_t identifier,
                                            int64_t timeInterval) {
  return Create(std::move(title), std::move(body), identifier,
                OrvisNotificationTrigger::TriggerWithTimeInterval(timeInterval, false));
}

Value OrvisNotification::ToDictionary() const {
  Value dictionary = {{"Identifier", Identifier}, {"Title", Title},
                      {"Subtitle", Subtitle},     {"Body", Body},
                      {"Sound", Sound},           {"DeveloperPayload", DeveloperPayload}};
  // Without a trigger the key is left out, not written as null. The Android options are written
  // even when they are all defaults.
  if (Trigger) dictionary["Trigger"] = Trigger->ToDictionary();
  dictionary["AndroidExtraOptions"] = AndroidExtraOptions.ToDictionary();
  return dictionary;
}

}  // namespace Orvis
