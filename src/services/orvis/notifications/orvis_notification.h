#pragma once

#include <string>
#include <vector>

#include "services/orvis/notifications/orvis_notification_trigger.h"
#include "services/orvis/orvis_record.h"

namespace Orvis {

/// How Android shows a notification. Texts that are empty are not sent.
class OrvisNotificationExtraOptionsAndroid {
 public:
  enum class LockScreenVisibility : int32_t {
    VISIBILITY_PUBLIC = 1,
    VISIBILITY_PRIVATE = 0,
    VISIBILITY_SECRET = -1,
    VISIBILITY_NO_OVERRIDE = -1000,
  };

  int32_t GroupId = 0;  ///< 0 is no group.
  std::string GroupMessage, GroupTitle;
  std::string ChannelId, ChannelName, ChannelGroupId, ChannelGroupName;
  std::string Icon, LargeIcon;
  LockScreenVisibility Visibility = LockScreenVisibility::VISIBILITY_PRIVATE;
  std::string CustomView;  ///< The name of a layout.

  // What the layout's parts show. Each part is named once, else these throw
  void SetCustomViewText(const std::string& textView, const std::string& text);
  void SetCustomViewTextFromRes(const std::string& textView, const std::string& textResId);
  void SetCustomViewImage(const std::string& imageView, const std::string& drawable);
  void SetCustomViewGroupCounter(const std::string& counterViewId) { customViewGroupCounterName = counterViewId; }

  const Texts& GetCustomViewText() const { return customViewTexts; }
  const Texts& GetCustomViewTextStrings() const { return customViewTextStrings; }
  const Texts& GetCustomViewImages() const { return customViewImages; }
  const std::string& GetCustomViewGroupCounter() const { return customViewGroupCounterName; }

  Value ToDictionary() const;

 private:
  Texts customViewImages, customViewTexts, customViewTextStrings;
  std::string customViewGroupCounterName;
};

/// The same for iOS, and what became of the notification there.
struct OrvisNotificationExtraOptionsIOS : OrvisRecord<OrvisNotificationExtraOptionsIOS> {
  int32_t Badge = 1;
  std::optional<std::string> CategoryIdentifier, ThreadIdentifier, SummaryArgument;
  uint64_t SummaryArgumentCount = 0;
  std::optional<std::string> LaunchImageName;
  std::vector<std::string> Attachments;
  std::optional<engine::UtcTime> DeliveryDate;
  std::optional<std::string> DeliveryChosenActionIdentifier;

  static void Keys(auto&& keys) {
    using Options = OrvisNotificationExtraOptionsIOS;
    keys("Badge", &Options::Badge, 1), keys("CategoryIdentifier", &Options::CategoryIdentifier);
    keys("ThreadIdentifier", &Options::ThreadIdentifier), keys("SummaryArgument", &Options::SummaryArgument);
    keys("SummaryArgumentCount", &Options::SummaryArgumentCount), keys("LaunchImageName", &Options::LaunchImageName);
    keys("DeliveryChosenActionIdentifier", &Options::DeliveryChosenActionIdentifier);
    keys("DeliveryDate", &Options::DeliveryDate), keys("Attachments", &Options::Attachments);
  }
};

/// Any list counts, by the texts of its elements. An empty one is not written.
template <>
struct RecordField<std::vector<std::string>> {
  static Value Write(const std::vector<std::string>& texts) { return texts.empty() ? Value() : Value(texts); }
  static std::vector<std::string> Read(const Value& dictionary, const char* key, int32_t);
};

/// A date as its seconds since 1970, of which 0 is none.
template <>
struct RecordField<std::optional<engine::UtcTime>> {
  static Value Write(const std::optional<engine::UtcTime>& date);
  static std::optional<engine::UtcTime> Read(const Value& dictionary, const char* key, int32_t);
};

/// A message that the device shows outside the game.
struct OrvisNotification {
  std::string Identifier;  ///< A number; another text counts as 0.
  std::string Title{}, Subtitle{}, Body{};
  std::string Sound = "default";
  Value DeveloperPayload{};  ///< A dictionary that comes back with the notification, or null.
  std::optional<OrvisNotificationTrigger> Trigger{};
  OrvisNotificationExtraOptionsIOS IosExtraOptions{};
  OrvisNotificationExtraOptionsAndroid AndroidExtraOptions{};

  static OrvisNotification Create(int32_t identifier) { return {.Identifier = std::to_string(identifier)}; }
  static OrvisNotification Create(std::string title, std::string body, int32_t identifier,
                                  OrvisNotificationTrigger trigger);
  static OrvisNotification Create(std::string title, std::string body, int32_t identifier, engine::UtcTime date);
  static OrvisNotification Create(std::string title, std::string body, int32_t identifier, int64_t timeInterval);

  Value ToDictionary() const;
  std::string ToString() const { return Json::Serialize(ToDictionary(), true); }
};

/// Notifications of one kind, which the player can switch off by themselves.
struct OrvisNotificationChannel {
  enum class ChannelImportance : int32_t { NONE, MIN, LOW, DEFAULT, HIGH, MAX };

  std::string Id, Group, Name, Description, Sound{};
  bool ShowLights = false, ShouldVibrate = false;
  ChannelImportance Importance = ChannelImportance::DEFAULT;
};

struct OrvisNotificationChannelGroup {
  std::string Id, Name;
};

}  // namespace Orvis
