/*
 * Declares a toggle button that passes clicks to the notification setting and follows switch
 * events from elsewhere.
 */
#pragma once

#include "windows/elements/toggle_button.h"

namespace Corvane {

struct Notification_Switch;

/// Switches the game's notifications.
class NotificationButton : public ToggleButton {
 public:
  void OnCreate() override;

 private:
  void OnClick();
  void OnNotificationSwitch(const Notification_Switch& event);
};

}  // namespace Corvane
