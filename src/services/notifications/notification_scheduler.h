#pragma once

#include <memory>

#include "configuration/application_config.h"
#include "engine/time/date_time.h"
#include "services/notifications/push_notifications_data_set.h"

namespace Corvane {

/// One notification with its time. It belongs to the data set, and is used before that can be read anew.
struct ScheduledNotificationData {
  const PushNotificationData* pushNotificationData;
  engine::UtcTime scheduleTime;
  std::vector<std::string> titleArguments{}, bodyArguments{};

  std::string LocalizedTitle() const;
  std::string LocalizedBody() const;
};

/// Plans what the player is told while the game is closed.
class NotificationScheduler {
 public:
  using Configs = ApplicationConfig<PushNotificationsDataSet>;
  using Plan = std::vector<ScheduledNotificationData>;

  static constexpr int Morning = 9;  ///< Until this hour the player is asleep.

  explicit NotificationScheduler(std::shared_ptr<Configs> configs) : pushNotificationsConfigs(std::move(configs)) {}

  bool EnableLogs = false;
  bool PushEnabled = true;  ///< The player wants to hear even of what can be switched off.

  /// Nothing so far: none of the rules below is asked.
  Plan ScheduleNotifications() {
    scheduledNotifications.clear();
    return {};
  }
  /// For testers: these, ten seconds apart.
  Plan ScheduleDebugNotifications(const std::vector<std::string>& ids);

  // Each rule adds the notifications of one mechanic to the plan
  void ScheduleLivesNotification();
  void ScheduleWinStreakNotifications();
  void ScheduleHotelIncomeNotifications();
  void ScheduleUpgradesNotifications();
  void ScheduleRegularNotification();
  void SchedulePlayerReturnNotification();
  void ScheduleDailyBonusNotifications();

  void ScheduleConfiguredNotification(const PushNotificationData& notification, engine::UtcTime time,
                                      std::vector<std::string> titleArguments = {},
                                      std::vector<std::string> bodyArguments = {});
  /// At the notification's own time, if it has one.
  void ScheduleNotificationFromTime(const PushNotificationData& notification);

  /// Takes the plan, with what is left of it after the time slots, in the order of time. What falls into the night
  /// waits for the morning.
  Plan PrepareScheduledNotifications();
  static bool IsSilenceTime(engine::UtcTime time);

  /// So many levels after the last one that the player has completed.
  static LevelId PlayersLevel(int ahead);

 private:
  struct Slot {
    engine::UtcTime end;
    Plan plan{};
  };
  std::vector<const PushNotificationData*> Find(NotificationMechanic mechanic) const;
  /// What is shown of a slot.
  Plan Thinned(const Slot& slot) const;

  std::shared_ptr<Configs> pushNotificationsConfigs;
  Plan scheduledNotifications;
};

}  // namespace Corvane
