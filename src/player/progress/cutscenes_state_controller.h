#pragma once

#include <string>

#include "save/state_controller.h"

namespace Corvane {

/// Remembers the last cut-scene that the player skipped.
class CutscenesStateController : public StateController<CutscenesStateController> {
 public:
  using StateController::StateController;

  const std::string& LastSkipped() const { return lastSkipped; }
  void SetLastSkipped(std::string name);

  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;

 private:
  std::string lastSkipped;
};

}  // namespace Corvane
