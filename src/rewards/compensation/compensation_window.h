#pragma once

#include "rewards/reward_slots.h"
#include "windows/window_controller.h"

namespace Corvane {

/// Shows what the game owes the player. Who opened it pays once it has closed, in whatever way.
class CompensationWindow : public WindowController {
 public:
  static void Describe(engine::Type<CompensationWindow>& type);

 protected:
  void HandleWindowShown() override;

 private:
  engine::Ref<RewardSlots> rewards;
};

}  // namespace Corvane
