#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// Asks whether the player really wants to leave the level.
class LevelExitWindow : public engine::Component {
 public:
  static void Describe(engine::Type<LevelExitWindow>& type) {
    type.Call("ReturnToMenu", &LevelExitWindow::ReturnToMenu);
  }

  void ReturnToMenu();
  /// For those who have been asked already.
  static void LeaveLevel();
  void OnActivate() override { quitOnce = false; }

 private:
  bool quitOnce = false;
};

}  // namespace Corvane
