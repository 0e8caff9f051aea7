#pragma once

#include <memory>

#include "level/second_chance/second_chance_configs.h"
#include "save/state_controller.h"

namespace Corvane {

class ILevelObjective;
struct Level_Started;

/// Sells the player another chance when a level is about to be lost. Each further one in the same level costs more.
class SecondChanceController : public StateController<SecondChanceController> {
 public:
  using StateController::StateController;

  int Cost() const;
  int UsedChancesCount() const { return usedChancesCount; }
  bool HasEnoughCrystals() const;

  /// What ends the level now; null while it can go on.
  static std::shared_ptr<ILevelObjective> StoppingObjective();
  /// Null when there is nothing to sell.
  const SecondChanceConfigs::Offer* CurrentAvailableOffer() const;
  bool IsSecondChanceAvailable() const;
  /// Takes the crystals and lets the level go on. Does nothing when that is not possible.
  void UseSecondChance();

  void Init() override;

 private:
  static const SecondChanceConfigs& Configs();
  void OnLevelStarted(const Level_Started&) { usedChancesCount = 0; }

  int usedChancesCount = 0;
};

}  // namespace Corvane
