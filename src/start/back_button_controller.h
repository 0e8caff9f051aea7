#pragma once

#include "save/state_controller.h"
#include "windows/command_creator.h"

namespace Corvane {

/// Asks a fixed chain what the back key means now, and does the first thing that it is told.
class BackButtonController : public StateController<BackButtonController> {
 public:
  using StateController::StateController;
  void Update() override;
};

}  // namespace Corvane
