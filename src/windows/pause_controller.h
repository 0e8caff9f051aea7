#pragma once

#include <vector>

#include "save/state_controller.h"

namespace Corvane {

/// Stops game time for whoever asks, and lets it run again when the last of them lets go.
class PauseController : public StateController<PauseController> {
 public:
  using StateController::StateController;

  bool IsPaused() const { return !pauseHolders.empty(); }
  void PauseBy(const void* holder);
  void UnpauseBy(const void* holder);
  void UnpauseAll();

  /// The game also stands still while the player is busy with something outside of it.
  void Update() override;
  /// A rebuilt registry begins with nobody holding the pause.
  void Stop() override;

 private:
  std::vector<const void*> pauseHolders;
};

}  // namespace Corvane
