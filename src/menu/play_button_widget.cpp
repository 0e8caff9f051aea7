/*
 * Shows a level number in the ordinary or the hard look, and turns a click into a request to play.
 * After a won level, OnActivate sets isLevelJustCompleted and SetupLook shows the level just won.
 * The next OnFrame then sets off the "Update" animation and clears the flag, so a later SetupLook,
 * which is also registered by name, shows the level to come.
 */
#include "menu/play_button_widget.h"

#include "configuration/confs_controller.h"
#include "engine/animation/animator.h"
#include "menu/level_starter.h"
#include "menu/main_menu_controller.h"
#include "player/progress/progress_controller.h"
#include "upgrades/upgrade_animation_manager.h"
#include "windows/window_manager.h"

namespace Corvane {

void PlayButtonWidget::Describe(engine::Type<PlayButtonWidget>& type) {
  type.Field("softText", &PlayButtonWidget::softText)
      .Field("hardText", &PlayButtonWidget::hardText)
      .Field("softLook", &PlayButtonWidget::softLook)
      .Field("hardLook", &PlayButtonWidget::hardLook)
      .Call("SetupLook", &PlayButtonWidget::SetupLook);
}

void PlayButtonWidget::OnCreate() {
  button = InChildren<engine::Button>(engine::Inactive::Include);
  if (button) button->click.Add(this, &PlayButtonWidget::OnClick);
}

void PlayButtonWidget::OnActivate() {
  isLevelJustCompleted = ProgressController::Instance()->levelJustCompleted.PlayButton.Take();
  SetupLook();
}

void PlayButtonWidget::SetupLook() {
  ProgressController& progress = *ProgressController::Instance();
  const LevelInfo* look = isLevelJustCompleted ? progress.levelJustCompleted.PrevLevelInfo.Take() : nullptr;
  // Serves the ordinary case, and also a won level for which no previous info was left.
  if (!look) look = ConfsController::Instance()->FindLevelInfo(progress.LevelId());
  const bool hard = look && look->isHard;
  // With progress at level 7 the button shows 8, the next level; right after the win it still
  // shows 7.
  const int number = progress.LevelId().level + (isLevelJustCompleted ? 0 : 1);
  for (const auto& label : {softText, hardText})
    if (label) label->SetText(std::to_string(number));
  if (softLook) softLook->SetActive(!hard);
  if (hardLook) hardLook->SetActive(hard);
}

void PlayButtonWidget::OnClick() {
  // Nothing starts here: LevelStarter offers its flow as an activity once it finds this flag set.
  if (LevelStarter* starter = LevelStarter::Instance()) starter->StartFromMenu = true;
  // Who wants to play is not held up by advice.
  if (MainMenuController* menu = MainMenuController::Instance()) menu->RecommendationActivityGenerator().Cancel();
  // Nor by what arrives in the hotel.
  if (UpgradeAnimationManager* hotel = UpgradeAnimationManager::Instance()) hotel->Interrupt();
}

void PlayButtonWidget::OnFrame() {
  auto& animator = Needed(Get<engine::Animator>());
  animator.SetBool("Stopped", WindowManager::Instance().HasWindows());
  // Clearing the flag in the same step keeps the trigger from being set again on each frame.
  if (std::exchange(isLevelJustCompleted, false)) animator.SetTrigger("Update");
}

}  // namespace Corvane
