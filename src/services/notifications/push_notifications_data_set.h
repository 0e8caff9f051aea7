#pragma once

#include <string>
#include <tuple>
#include <vector>

#include "configuration/json_record.h"
#include "configuration/level_id.h"
#include "engine/base/ordered_map.h"
#include "rewards/player_return/player_return_info.h"

namespace Corvane {

/// Which notifications are left when several fall into one time slot.
enum class NotificationType { None, Required, Optional, Groupable, Delivery };
enum class NotificationGroup { None, Default };
/// What a notification is about, and so when it is planned.
enum class NotificationMechanic {
  None,
  Delivery,
  DeliveryGroup,
  LivesRestore,
  DailyBonus,
  HotelIncome,
  WinStreak,
  GameRemind,
  DailyQuest,
  PlayerReturn
};
/// What the player can switch off one by one in the device's settings.
enum class NotificationChannel { None, Delivery, Lives, Rewards, FelixRosa, Events };

/// One notification as the makers wrote it. Several with the same id are variants of one.
struct PushNotificationData {
  std::string id;
  int index = 0;
  std::string layoutId;
  std::string title, text;  ///< Terms, which may hold numbered placeholders.
  std::string iconSmall, iconLarge;
  std::string backImage, leftImage, rightImage, emoji, emojiIcon;
  std::string type, channel, group, mechanic;
  bool canBeDisabled = false;
  int timeDelay = 0;               ///< Minutes.
  std::string minLevel, maxLevel;  ///< None when blank.
  int fixedDay = 0;                ///< Days from today …
  int fixedTime = 0;               ///< … and minutes after midnight; 0 goes by the delay.
  std::string returnType;
  bool isFirstReturn = false;

  /// Of the first with its id: all with that id, itself first.
  std::vector<const PushNotificationData*> Variants;

  Corvane::NotificationType NotificationType() const;
  Corvane::NotificationGroup NotificationGroup() const;
  Corvane::NotificationMechanic NotificationMechanic() const;
  Corvane::NotificationChannel NotificationChannel() const;
  ReturnedPlayerType PlayerReturnType() const;
  LevelId MinLevelId() const;
  LevelId MaxLevelId() const;

  static constexpr auto JsonFields = std::tuple(
      JsonField("Id", &PushNotificationData::id), JsonField("Index", &PushNotificationData::index),
      JsonField("LayoutId", &PushNotificationData::layoutId), JsonField("Title", &PushNotificationData::title),
      JsonField("Text", &PushNotificationData::text), JsonField("IconSmall", &PushNotificationData::iconSmall),
      JsonField("IconLarge", &PushNotificationData::iconLarge),
      JsonField("BackImage", &PushNotificationData::backImage),
      JsonField("LeftImage", &PushNotificationData::leftImage),
      JsonField("RightImage", &PushNotificationData::rightImage), JsonField("Emoji", &PushNotificationData::emoji),
      JsonField("EmojiIcon", &PushNotificationData::emojiIcon), JsonField("Type", &PushNotificationData::type),
      JsonField("Channel", &PushNotificationData::channel), JsonField("Group", &PushNotificationData::group),
      JsonField("Mechanic", &PushNotificationData::mechanic),
      JsonField("CanBeDisabled", &PushNotificationData::canBeDisabled),
      JsonField("TimeDelay", &PushNotificationData::timeDelay), JsonField("MinLevel", &PushNotificationData::minLevel),
      JsonField("MaxLevel", &PushNotificationData::maxLevel), JsonField("FixedDay", &PushNotificationData::fixedDay),
      JsonField("FixedTime", &PushNotificationData::fixedTime),
      JsonField("ReturnType", &PushNotificationData::returnType),
      JsonField("IsFirstReturn", &PushNotificationData::isFirstReturn));
};

/// Minutes from the moment of planning, within which only so many notifications are shown.
struct PushNotificationTimeSlotData {
  std::string id;
  float startTime = 0, endTime = 0;

  static constexpr auto JsonFields = std::tuple(JsonField("Id", &PushNotificationTimeSlotData::id),
                                                JsonField("StartTime", &PushNotificationTimeSlotData::startTime),
                                                JsonField("EndTime", &PushNotificationTimeSlotData::endTime));
};

/// A level at which the player is asked to allow notifications.
struct PushPermissionsTriggerData {
  std::string id, level;

  Corvane::LevelId LevelId() const;

  static constexpr auto JsonFields = std::tuple(JsonField("Id", &PushPermissionsTriggerData::id),
                                                JsonField("Level", &PushPermissionsTriggerData::level));
};

/// All notifications of the game.
class PushNotificationsDataSet {
 public:
  using Dictionary = engine::OrderedMap<std::string, const PushNotificationData*>;

  std::vector<PushNotificationData> notificationsList;
  std::vector<PushNotificationTimeSlotData> timeSlotsList;
  std::vector<PushPermissionsTriggerData> permissionsTriggersList;

  /// The first one of each id.
  const Dictionary& NotificationsDictionary();
  std::vector<const PushNotificationData*> FindNotificationsFromKind(NotificationMechanic mechanic);

  static constexpr auto JsonFields =
      std::tuple(JsonField("NotificationsList", &PushNotificationsDataSet::notificationsList),
                 JsonField("TimeSlotsList", &PushNotificationsDataSet::timeSlotsList),
                 JsonField("PermissionsTriggersList", &PushNotificationsDataSet::permissionsTriggersList));

 private:
  Dictionary dictionary;
};

}  // namespace Corvane
