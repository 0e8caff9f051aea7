/*
 * Lists one toggle per notification of the current data set and sends those that are switched on.
 * Each activation copies the two log settings into their toggles and asks the device whether it
 * shows notifications. The list is filled only in the answer, so it stays empty until then.
 * Listing, clearing and sending share one map of toggles, keyed by id.
 */
#include "debug/push_notifications_panel.h"

#include "engine/ui/text.h"
#include "services/notifications/notification_controller.h"

namespace Corvane {

void PushNotificationsPanel::Describe(engine::Type<PushNotificationsPanel>& type) {
  type.Field("scheduleLogsToggle", &PushNotificationsPanel::ScheduleLogsToggle)
      .Field("sendLogsToggle", &PushNotificationsPanel::SendLogsToggle)
      .Field("notificationsGroup", &PushNotificationsPanel::notificationsGroup)
      .Field("notificationToggle", &PushNotificationsPanel::notificationToggle)
      .Field("warningPanel", &PushNotificationsPanel::warningPanel)
      .Call("Send", &PushNotificationsPanel::Send)
      .Call("EnableNotifications", &PushNotificationsPanel::EnableNotifications)
      .Call("SetScheduleLogs", &PushNotificationsPanel::SetScheduleLogs)
      .Call("SetSendLogs", &PushNotificationsPanel::SetSendLogs);
}

void PushNotificationsPanel::OnActivate() {
  const NotificationController& notifications = *NotificationController::Instance();
  // Set without notice, so that showing the stored settings does not count as a change by the
  // tester.
  ScheduleLogsToggle->SetOn(notifications.EnableScheduleLogs(), engine::Notify::No);
  SendLogsToggle->SetOn(notifications.EnableSendLogs(), engine::Notify::No);
  Refresh();
}

void PushNotificationsPanel::Refresh() {
  Clear();
  warningPanel->SetActive(false);
  // The panel may be gone when the device answers.
  NotificationController::Instance()->IsDeviceNotificationsEnabled([panel = engine::Ref(this)](bool enabled) {
    if (!panel) return;
    panel->warningPanel->SetActive(!enabled);
    panel->List();
  });
}

void PushNotificationsPanel::Clear() {
  for (const auto& [id, toggle] : notificationToggles) toggle->Destroy();
  notificationToggles.Clear();
}

void PushNotificationsPanel::List() {
  // Two refreshes can be waiting at once, and each answer lists. Without this, the second would
  // replace the map's entries and leave the first copies in the scene with nothing to destroy
  // them.
  Clear();
  PushNotificationsDataSet* dataSet = NotificationController::Instance()->PushNotificationsConfigs().DataSet();
  if (!dataSet) return;
  for (const auto& [id, notification] : dataSet->NotificationsDictionary()) {
    engine::SceneObject& toggle = notificationToggle->Copy(notificationsGroup.Get());
    toggle.SetName(id);
    // Inactive objects are searched too, since the copy is only switched on afterwards.
    toggle.InChildren<engine::Text>(engine::Inactive::Include)->SetText(id);
    toggle.SetActive(true);
    notificationToggles[id] = toggle;
  }
}

void PushNotificationsPanel::Send() {
  std::vector<std::string> chosen;
  for (const auto& [id, toggle] : notificationToggles)
    if (toggle->InChildren<engine::Toggle>()->IsOn()) chosen.push_back(id);
  NotificationController::Instance()->SendDebugNotifications(chosen);
}

void PushNotificationsPanel::EnableNotifications() {
  NotificationController::Instance()->SetDeviceNotificationsEnabled(true);
  // Asks the device again, so that the warning follows its answer and not the request just made.
  Refresh();
}

void PushNotificationsPanel::SetScheduleLogs(bool on) { NotificationController::Instance()->SetEnableScheduleLogs(on); }
void PushNotificationsPanel::SetSendLogs(bool on) { NotificationController::Instance()->SetEnableSendLogs(on); }

}  // namespace Corvane
