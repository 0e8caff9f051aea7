#pragma once

#include "windows/window_controller.h"

namespace Corvane {

/// Asks the player to wait a moment. It gives way to any other window, and goes by itself in the end.
class ConnectionWindow : public WindowController {
 public:
  static void Describe(engine::Type<ConnectionWindow>& type);

  void OnFrame() override;

 protected:
  void HandleWindowShown() override { time = 0; }

 private:
  void OnOtherWindow(const Window_Appear& event);

  float time = 0;
};

}  // namespace Corvane
