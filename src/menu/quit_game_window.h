#pragma once

#include "windows/window_controller.h"

namespace Corvane {

/// Asks whether to leave the game; the back key takes the question back.
class QuitGameWindow : public WindowController {
 public:
  static void Describe(engine::Type<QuitGameWindow>& type);

 protected:
  void Init() override;

 private:
  void OnQuitClick();
  void OnReturnClick();

  engine::Ref<engine::Button> quitButton, returnButton;
};

}  // namespace Corvane
