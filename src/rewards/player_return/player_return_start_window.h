#pragma once

#include <functional>
#include <vector>

#include "rewards/reward_content.h"
#include "rewards/reward_slots.h"
#include "windows/window_controller.h"

namespace Corvane {

/// Welcomes a player who was away for some days, and hands over all that waits for somebody who comes back.
class PlayerReturnStartWindow : public WindowController {
 public:
  static void Describe(engine::Type<PlayerReturnStartWindow>& type);
  /// Lies with the welcome's own present. `pay` gives it to the player.
  void Add(const RewardContent& present, std::function<void()> pay);

 protected:
  void Init() override;
  void HandleWindowShown() override;
  void OnHideClick() override;

 private:
  engine::Ref<engine::Text> title;
  engine::Ref<RewardSlots> rewards;
  engine::Ref<BalanceCoinsWidget> coinsTarget;
  engine::Ref<BalanceCrystalWidget> crystalTarget;
  engine::Ref<engine::SceneObject> heartsTarget;

  RewardContent presents;                        ///< All together.
  std::vector<std::function<void()>> paidOnTap;  ///< None once they have been taken.
};

}  // namespace Corvane
