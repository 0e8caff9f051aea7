#pragma once

#include "services/orvis/ios/ios_helper.h"
#include "services/orvis/notifications/orvis_notification.h"
#include "services/orvis/notifications/orvis_notification_settings.h"

namespace Orvis::iOS {

// The dictionaries in which notifications cross to the SDK and back

Value FormOf(const OrvisNotification& notification);
Value FormOf(const OrvisNotificationCategory& category);

/// The payload counts when it is a dictionary. It is written as a text, so the game's own does not come back.
template <>
std::optional<OrvisNotification> RecordOf(const Value& form);
template <>
std::optional<OrvisNotificationSettings> RecordOf(const Value& form);

}  // namespace Orvis::iOS
