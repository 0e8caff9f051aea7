#pragma once

#include <string>

#include "engine/base/ordered_map.h"
#include "rewards/reward_content.h"
#include "save/state_controller.h"

namespace Corvane {

/// Pays what a new version of the game owes the player for what it took away. The save's migration writes it down.
class CompensationController : public StateController<CompensationController> {
 public:
  using StateController::StateController;

  bool IsCompensationActive() const { return active; }
  RewardContent Owed() const;
  /// Pays everything, once.
  void GetCompensation();

  void Load(pugi::xml_node node) override;
  void Save(pugi::xml_node element) override;

 private:
  bool active = false;
  engine::OrderedMap<std::string, int> compensations;  ///< How much of what.
};

}  // namespace Corvane
