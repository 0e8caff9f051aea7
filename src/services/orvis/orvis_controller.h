#pragma once

#include <string>

#include "save/state_controller.h"

namespace Corvane {

/// Starts the publisher's SDK and tells it who plays, and when the player is away. Nothing of it is saved.
class OrvisController : public StateController<OrvisController> {
 public:
  using StateController::StateController;
  ~OrvisController() override;

  void Init() override;
  void OnAppPause(bool isPaused) override;

 private:
  void OnUserIdChanged();
  static void Identify(int64_t userId, bool isFirstLogin);
};

}  // namespace Corvane
