#pragma once

#include <string>

#include "engine/tree/task.h"

/// What behaviours ask of the player's state.
namespace Corvane {

/// Succeeds when the player knows how boosters are put together.
class CheckTokenTutorAction : public engine::Task {
 public:
  engine::TaskStatus OnTick() override;
};

/// Succeeds when the player has the upgrade.
class IsUpgradeReceived : public engine::Task {
 public:
  static void Describe(engine::Type<IsUpgradeReceived>& type) {
    type.Field("upgradeKey", &IsUpgradeReceived::upgradeKey);
  }
  engine::TaskStatus OnTick() override;

 private:
  std::string upgradeKey;
};

}  // namespace Corvane
