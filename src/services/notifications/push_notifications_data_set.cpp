/*
 * Turns the texts of loaded notification records into enum values and levels whenever they are
 * asked for, and indexes the records by id. The index is built at the first lookup and then kept.
 * It points into notificationsList, so that list must not grow or shrink afterwards.
 */
#include "services/notifications/push_notifications_data_set.h"

#include "engine/base/enum_names.h"
#include "engine/base/text.h"

namespace Corvane {

/// 0 for what is no member.
template <class E>
static E EnumOf(const std::string& text) {
  E value{};
  engine::ReadEnum(text, value);
  return value;
}

static LevelId LevelOf(const std::string& text) {
  // Blank text means no level is set, and it never reaches LoadFromString.
  if (engine::Trimmed(text).empty()) return LevelId::Unknown;
  LevelId level;
  level.LoadFromString(text);
  return level;
}

NotificationType PushNotificationData::NotificationType() const { return EnumOf<Corvane::NotificationType>(type); }
NotificationGroup PushNotificationData::NotificationGroup() const { return EnumOf<Corvane::NotificationGroup>(group); }
NotificationMechanic PushNotificationData::NotificationMechanic() const {
  return EnumOf<Corvane::NotificationMechanic>(mechanic);
}
NotificationChannel PushNotificationData::NotificationChannel() const {
  return EnumOf<Corvane::NotificationChannel>(channel);
}
ReturnedPlayerType PushNotificationData::PlayerReturnType() const { return EnumOf<ReturnedPlayerType>(returnType); }
LevelId PushNotificationData::MinLevelId() const { return LevelOf(minLevel); }
LevelId PushNotificationData::MaxLevelId() const { return LevelOf(maxLevel); }

LevelId PushPermissionsTriggerData::LevelId() const { return LevelOf(level); }

const PushNotificationsDataSet::Dictionary& PushNotificationsDataSet::NotificationsDictionary() {
  // Besides saving work, this keeps Variants from being filled a second time.
  if (!dictionary.Empty()) return dictionary;
  engine::OrderedMap<std::string, PushNotificationData*> firsts;
  for (PushNotificationData& notification : notificationsList) {
    // A reference into the map, null for a new id. With ids a, b, a, the first a gets records 0
    // and 2 as Variants, and b gets record 1.
    PushNotificationData*& first = firsts[notification.id];
    if (!first) first = &notification;
    first->Variants.push_back(&notification);
  }
  for (const auto& [id, first] : firsts) dictionary[id] = first;
  return dictionary;
}

std::vector<const PushNotificationData*> PushNotificationsDataSet::FindNotificationsFromKind(
    NotificationMechanic mechanic) {
  std::vector<const PushNotificationData*> found;
  // Only the first record of an id is tested, so the mechanic of its other variants plays no part.
  for (const auto& [id, notification] : NotificationsDictionary())
    if (notification->NotificationMechanic() == mechanic) found.push_back(notification);
  return found;
}

}  // namespace Corvane
