/*
 * Asks the player for permission and passes the outcome to NotificationController and analytics.
 * Both buttons end in Answer.
 */
#include "services/notifications/notifications_permission_window.h"

#include "services/analytics/analytics_controller.h"
#include "services/analytics/analytics_utils.h"
#include "services/notifications/notification_controller.h"

namespace Corvane {

void NotificationsPermissionWindow::Describe(engine::Type<NotificationsPermissionWindow>& type) {
  type.Base<WindowController>()
      .Call("OnConfirmClick", &NotificationsPermissionWindow::OnConfirmClick)
      .Call("OnCancelClick", &NotificationsPermissionWindow::OnCancelClick);
}

void NotificationsPermissionWindow::HandleWindowShown() {
  // Recorded on showing and not on answering, so the level counts as asked whichever button
  // follows.
  NotificationController::Instance()->SetLevelPermissionRequested();
}

void NotificationsPermissionWindow::Answer(bool allowed) {
  // The controller treats both answers alike; only analytics tells them apart.
  NotificationController::Instance()->SetDeviceNotificationsEnabled(allowed);
  AnalyticsController::NotificationEvent(AnalyticsUtils::Event::NotificationDialogueResponse, "", {{"result", allowed}},
                                         false);
  HideWhenShown();
}

}  // namespace Corvane
