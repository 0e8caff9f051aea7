#pragma once

#include "engine/animation/clip_player.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "windows/window_controller.h"

namespace Corvane {

/// Tells how a win streak has ended. The bellboy and the hostess talk about it, and the chest is opened afterwards.
class WinStreakEndWindow : public WindowController {
 public:
  static void Describe(engine::Type<WinStreakEndWindow>& type);

  /// The window and the chest, one after the other. The streak is over once the player has taken what is in it.
  static engine::Routine PlayStreakEnd();

 protected:
  void HandleWindowShown() override;
  void OnHideClick() override;

 private:
  engine::Routine Talk(std::string terms);
  engine::Routine HideRoutine();

  engine::Ref<engine::Text> messageLabel, endTypeTitleLabel;
  engine::Ref<engine::SceneObject> rewardParent, rewardLightParent, winIcon, loseIcon;
  engine::Ref<engine::Image> bgImage;
  engine::Ref<engine::ClipPlayer> leaving;  ///< The chest goes ahead.
  engine::RoutineHandle hiding;
};

}  // namespace Corvane
