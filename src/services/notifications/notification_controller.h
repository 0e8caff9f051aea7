#pragma once

#include <deque>
#include <memory>

#include "save/state_controller.h"
#include "services/notifications/notifications_platform.h"

namespace Corvane {

struct Level_End;
struct Settings_LanguageChange;
struct State_AppFocus;

/// The game's notifications: whether the player wants them, when to ask for them, and what is sent while the player is
/// away. There is one for the whole run, whatever state is played.
class NotificationController : public StateController<NotificationController> {
 public:
  using Configs = NotificationScheduler::Configs;
  using Answer = std::function<void(bool)>;
  static constexpr int Version = 1;  ///< Of the saved state.

  NotificationController(GameState& owner, std::shared_ptr<Configs> configs,
                         std::shared_ptr<INotificationsPlatform> platform);

  bool PushEnabled() const { return state.enablePush; }
  void SetPushEnabled(bool enabled);

  /// `answer` may be empty.
  void IsDeviceNotificationsEnabled(const Answer& answer);
  /// The player has answered the question for them, in whatever way.
  void SetDeviceNotificationsEnabled(bool enabled);

  // When to ask for them
  void CheckPermissionRequired();
  void IsPermissionRequired(const Answer& answer);
  /// The player was asked at this level, and is not before the next ones.
  void SetLevelPermissionRequested();
  /// True once after the question was considered anew.
  bool IsPermissionUpdated() { return std::exchange(checkPermissionUpdated, false); }
  /// The player comes from a version without notifications.
  bool IsUpdatePermissionRequired() const { return versionUpdated && lastVersion <= 0; }

  void ResetNotifications() { platform->ResetNotifications(); }

  // For testers
  Configs& PushNotificationsConfigs() { return *configs; }
  void SendDebugNotifications(const std::vector<std::string>& ids);
  bool EnableScheduleLogs() const { return state.scheduleLogs; }
  void SetEnableScheduleLogs(bool value);
  bool EnableSendLogs() const { return state.sendLogs; }
  void SetEnableSendLogs(bool value);

  void Init() override;
  void Load(pugi::xml_node node) override;
  void PostLoad() override;
  void Save(pugi::xml_node element) override;
  void Update() override;  ///< Creates one channel a frame.
  void Reset() override;

 private:
  struct State {
    bool enablePush = true, pushRequested = false;
    std::string channelsLanguage;
    LevelId requested;
    int version = 0;
    bool scheduleLogs = false, sendLogs = false;
  };

  void SendNotifications(const State_AppFocus& event);
  void SendConfiguredNotification(ScheduledNotificationData data);
  void HandleLevelEnd(const Level_End& event);
  void LangChanged(const Settings_LanguageChange&) { StartUpdateChannels(); }
  /// Their names are in the player's language.
  void StartUpdateChannels();

  std::shared_ptr<Configs> configs;
  std::shared_ptr<INotificationsPlatform> platform;
  NotificationScheduler scheduler;
  State state;
  std::deque<std::string> channelsToCreate;
  bool versionUpdated = false;
  int lastVersion = 0;
  bool isPermissionRequired = false;
  bool checkPermissionUpdated = true;
};

}  // namespace Corvane
