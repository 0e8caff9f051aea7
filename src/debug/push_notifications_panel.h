#pragma once

#include "engine/base/ordered_map.h"
#include "engine/ui/toggle.h"

namespace Corvane {

/// Sends the notifications that a tester chooses, without the wait for their time.
class PushNotificationsPanel : public engine::Component {
 public:
  static void Describe(engine::Type<PushNotificationsPanel>& type);

  void OnActivate() override;

 private:
  void Send();
  void EnableNotifications();
  void SetScheduleLogs(bool on);
  void SetSendLogs(bool on);
  /// Asks the device whether it shows any, and lists them anew.
  void Refresh();
  void List();
  void Clear();

  engine::Ref<engine::Toggle> ScheduleLogsToggle, SendLogsToggle;
  engine::Ref<engine::SceneObject> notificationsGroup, notificationToggle;
  engine::Ref<engine::SceneObject> warningPanel;  ///< There while the device shows none.
  engine::OrderedMap<std::string, engine::Ref<engine::SceneObject>> notificationToggles;  ///< By the notification's id.
};

}  // namespace Corvane
