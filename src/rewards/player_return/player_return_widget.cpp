/*
 * Shows the menu entry only while the feature is unlocked and a present has been taken but its
 * chest has not. It checks on creation and again at each start and finish event, which the
 * controller fires after changing its stage.
 */
#include "rewards/player_return/player_return_widget.h"

#include "events/event_manager.h"
#include "events/meta_events.h"
#include "rewards/player_return/player_return_controller.h"
#include "rewards/player_return/player_return_progress_window.h"
#include "windows/window_manager.h"

namespace Corvane {

void PlayerReturnWidget::OnCreate() {
  UpdateActivity();
  EventManager::Subscribe(this, &PlayerReturnWidget::OnReturnStart);
  EventManager::Subscribe(this, &PlayerReturnWidget::OnReturnFinish);
}

void PlayerReturnWidget::UpdateActivity() {
  const PlayerReturnController* controller = PlayerReturnController::Instance();
  Object().SetActive(controller && !PlayerReturnController::IsLocked() && controller->InProgress());
}

void PlayerReturnWidget::OnPointerClick(engine::PointerEvent&) {
  WindowManager::ShowWindow<PlayerReturnProgressWindow>();
}

}  // namespace Corvane
