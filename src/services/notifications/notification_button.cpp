/*
 * Keeps a toggle in step with the push setting: it starts from the controller's value, and a click
 * flips it and hands the result back.
 */
#include "services/notifications/notification_button.h"

#include "events/event_manager.h"
#include "events/system_events.h"
#include "services/notifications/notification_controller.h"

namespace Corvane {

void NotificationButton::OnCreate() {
  SetIsOn(NotificationController::Instance()->PushEnabled());
  button = Object().Get<engine::Button>();
  button->click.Add(this, &NotificationButton::OnClick);
  EventManager::Subscribe(this, &NotificationButton::OnNotificationSwitch);
}

void NotificationButton::OnClick() {
  SetIsOn(!IsOn());
  NotificationController::Instance()->SetPushEnabled(IsOn());
}

// Follows the event's value rather than flipping, so hearing of its own click changes nothing.
void NotificationButton::OnNotificationSwitch(const Notification_Switch& event) { SetIsOn(event.Enabled); }

}  // namespace Corvane
