#pragma once

#include <memory>

#include "engine/animation/animator.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "windows/window_controller.h"

namespace Corvane {

class RewardContent;

/// All wins are there: thanks the welcomed player, and brings the chest.
class PlayerReturnFinishWindow : public WindowController {
 public:
  static void Describe(engine::Type<PlayerReturnFinishWindow>& type);

 protected:
  void Init() override;
  void HandleWindowShown() override;
  void OnHideClick() override;

 private:
  void OnChestAnimationFinished();

  engine::Template* rewardTemplate = nullptr;    ///< A `RewardChestAnimator`.
  engine::Ref<engine::Button> closeScrenButton;  ///< All of the screen.
  engine::Ref<engine::Text> message;
  engine::Ref<engine::Animator> windowAnimator;

  std::shared_ptr<RewardContent> reward;
};

}  // namespace Corvane
