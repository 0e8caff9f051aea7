#pragma once

#include "windows/window_controller.h"

namespace Corvane {

/// Asks whether to leave the game; a second press of the back key says yes.
class QuitGameWindow : public WindowController {
 public:
  static void Describe(engine::Type<QuitGameWindow>& type);

 protected:
  void Init() override;
  std::unique_ptr<ICommandCreator> CreateCommandCreator() override;

 private:
  void OnQuitClick();
  void OnReturnClick();

  engine::Ref<engine::Button> quitButton, returnButton;
};

}  // namespace Corvane
