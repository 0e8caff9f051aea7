/*
 * Leads from the last win to the chest. A tap only triggers the animator;
 * OnChestAnimationFinished, exposed by name in Describe, then opens the chest window and hides
 * this one. The player is paid when the chest window runs the callback it was given, not here.
 */
#include "rewards/player_return/player_return_finish_window.h"

#include "rewards/chests/chest_window.h"
#include "rewards/player_return/player_return_controller.h"
#include "rewards/player_return/player_return_progress_window.h"
#include "windows/window_manager.h"

namespace Corvane {

void PlayerReturnFinishWindow::Describe(engine::Type<PlayerReturnFinishWindow>& type) {
  type.Base<WindowController>()
      .Field("rewardTemplate", &PlayerReturnFinishWindow::rewardTemplate)
      .Field("closeScrenButton", &PlayerReturnFinishWindow::closeScrenButton)
      .Field("message", &PlayerReturnFinishWindow::message)
      .Field("windowAnimator", &PlayerReturnFinishWindow::windowAnimator)
      .Call("OnChestAnimationFinished", &PlayerReturnFinishWindow::OnChestAnimationFinished);
}

void PlayerReturnFinishWindow::Init() {
  WindowController::Init();
  // The controller keeps this bundle until it is paid, so the chest shows what OnRewardConfirmed
  // will pay.
  reward = PlayerReturnController::Instance()->GetReward();
  closeScrenButton->click.Add(this, &PlayerReturnFinishWindow::OnHideClick);
}

void PlayerReturnFinishWindow::HandleWindowShown() { message->SetTerm(PlayerReturnProgressWindow::Message()); }

void PlayerReturnFinishWindow::OnHideClick() { windowAnimator->SetTrigger("OkPressed"); }

void PlayerReturnFinishWindow::OnChestAnimationFinished() {
  // Captures copies instead of this window, which starts to hide right after.
  WindowManager::ShowWindow<ChestWindow>([chest = rewardTemplate, reward = reward](ChestWindow& window) {
    window.Initialize(chest, reward, [] { PlayerReturnController::Instance()->OnRewardConfirmed(); });
    window.Show();
  });
  HideWhenShown();
}

}  // namespace Corvane
