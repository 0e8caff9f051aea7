#pragma once

#include "windows/window_controller.h"

namespace Corvane {

struct Social_LoginStart;

/// Offers to log in, so that the player's save follows the account. It makes room once that begins.
class SaveProgressWindow : public WindowController {
 public:
  static void Describe(engine::Type<SaveProgressWindow>& type);

 private:
  void OnLoginStart(const Social_LoginStart&) { HideWhenShown(); }
};

}  // namespace Corvane
