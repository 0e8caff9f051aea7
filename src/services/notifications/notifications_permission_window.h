#pragma once

#include "windows/window_controller.h"

namespace Corvane {

/// Asks whether the game may send notifications.
class NotificationsPermissionWindow : public WindowController {
 public:
  static void Describe(engine::Type<NotificationsPermissionWindow>& type);

  void OnConfirmClick() { Answer(true); }
  void OnCancelClick() { Answer(false); }

 protected:
  void HandleWindowShown() override;

 private:
  void Answer(bool allowed);
};

}  // namespace Corvane
