/*
 * Describes what the player allows notifications to do, what may be asked for, and the buttons a
 * notification can have. OrvisNotificationSettings lists its fields through Keys, and its alert
 * style has a RecordField specialization of its own so that it is written as a number.
 */
#pragma once

#include "services/orvis/orvis_record.h"

namespace Orvis {

// The values count up from 0, so a banner is 1 and an alert 2. As the number is what gets written,
// a new style belongs at the end.
enum class OrvisAlertStyle : int32_t {
  kOrvisAlertStyleNone,
  kOrvisAlertStyleBanner,
  kOrvisAlertStyleAlert,
};

/// Unlike other enumerations it is written by its number.
template <>
inline Value RecordField<OrvisAlertStyle>::Write(OrvisAlertStyle style) {
  // Specialized ahead of the struct below, since a specialization must be declared before its
  // first use.
  return int32_t(style);
}

/// What the player lets notifications do.
struct OrvisNotificationSettings : OrvisRecord<OrvisNotificationSettings> {
  bool IsEnabled = false, AlertSetting = false, SoundSetting = false, BadgeSetting = false;
  // Starts as kOrvisAlertStyleNone, the value 0, in line with the switches that start as false.
  OrvisAlertStyle AlertStyle{};
  bool LockScreenSetting = false, NotificationCenterSetting = false, CarPlaySetting = false,
       CriticalAlertSetting = false;

  // Calls `keys` once for each of the nine fields. A new field needs its own pair here, or code
  // that goes through Keys won't see it.
  static void Keys(auto&& keys) {
    using Settings = OrvisNotificationSettings;
    keys("IsEnabled", &Settings::IsEnabled), keys("AlertSetting", &Settings::AlertSetting);
    keys("SoundSetting", &Settings::SoundSetting), keys("BadgeSetting", &Settings::BadgeSetting);
    keys("AlertStyle", &Settings::AlertStyle), keys("LockScreenSetting", &Settings::LockScreenSetting);
    keys("NotificationCenterSetting", &Settings::NotificationCenterSetting);
    keys("CarPlaySetting", &Settings::CarPlaySetting), keys("CriticalAlertSetting", &Settings::CriticalAlertSetting);
  }
};

/// What the player may be asked for, joined by `|`.
enum class OrvisNotificationAuthorizationOptionType : int32_t {
  // Each option has its own bit, so a new one takes the next power of two, 16.
  None = 0,
  Badge = 1,
  Sound = 2,
  Alert = 4,
  CarPlay = 8
};

// An enum class has no `|` of its own. Badge with Alert gives 1 | 4 = 5, a valid value although no
// enumerator bears it.
constexpr OrvisNotificationAuthorizationOptionType operator|(OrvisNotificationAuthorizationOptionType a,
                                                             OrvisNotificationAuthorizationOptionType b) {
  return OrvisNotificationAuthorizationOptionType(int32_t(a) | int32_t(b));
}

/// A button below a notification.
struct OrvisNotificationAction {
  std::string Identifier, Title;
};

/// Notifications that have their buttons in common.
struct OrvisNotificationCategory {
  std::string Identifier;
  std::vector<OrvisNotificationAction> ActionsArray;
  std::string CategorySummaryFormat{}, HiddenPreviewsBodyPlaceholder{};
};

}  // namespace Orvis
