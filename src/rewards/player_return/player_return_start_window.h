#pragma once

#include <memory>

#include "rewards/reward_slots.h"
#include "windows/window_controller.h"

namespace Corvane {

/// Welcomes a player who was away for some days, with a present.
class PlayerReturnStartWindow : public WindowController {
 public:
  static void Describe(engine::Type<PlayerReturnStartWindow>& type);

 protected:
  void Init() override;
  void HandleWindowShown() override;
  void OnHideClick() override;

 private:
  engine::Ref<RewardSlots> rewards;
  engine::Ref<BalanceCoinsWidget> coinsTarget;
  engine::Ref<BalanceCrystalWidget> crystalTarget;
  engine::Ref<engine::SceneObject> heartsTarget;

  std::shared_ptr<const RewardContent> reward;  ///< Null once it has been taken.
};

}  // namespace Corvane
