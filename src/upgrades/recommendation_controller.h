#pragma once

#include <string>

#include "save/state_controller.h"

namespace Corvane {

struct Upgrades_DeliveryLaunched;
struct Upgrades_UpgradeDelivered;

/// Points the player to one upgrade at a time, and says when that becomes another one.
class RecommendationController : public StateController<RecommendationController> {
 public:
  using StateController::StateController;

  /// Its key; empty when there is none.
  const std::string& RecommendedUpgrade();
  /// Whether the player can buy it right now.
  bool IsRecommendedAvailable();

  void Init() override;

 private:
  void OnDelivered(const Upgrades_UpgradeDelivered&);
  void OnLaunched(const Upgrades_DeliveryLaunched&);

  std::string recommendedUpgrade;
};

}  // namespace Corvane
