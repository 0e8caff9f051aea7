#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "windows/elements/pretty_timer_with_letters.h"
#include "windows/window_controller.h"

namespace Corvane {

class RewardSlots;

/// Invites the player to a win streak, which begins as the window closes.
class WinStreakStartWindow : public WindowController {
 public:
  static void Describe(engine::Type<WinStreakStartWindow>& type);

 protected:
  void Init() override;
  void HandleWindowShown() override;

 private:
  void StartStreak();

  engine::Ref<engine::SceneObject> chestRewardParent;
  engine::Ref<engine::Text> messageLabel;
  engine::Ref<RewardSlots> rewards;  ///< What the chest holds.
  engine::Ref<engine::Image> backgroundImage;
  engine::Ref<PrettyTimerWithLetters> timer;
};

}  // namespace Corvane
