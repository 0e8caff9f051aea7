/*
 * Shows the wins of the running event. The animator gets the current and the last shown count
 * together; the controller evens them out only when this window hides, so the bar can move from
 * one to the other.
 */
#include "rewards/player_return/player_return_progress_window.h"

#include "rewards/player_return/player_return_controller.h"
#include "values/locale_utils.h"

namespace Corvane {

void PlayerReturnProgressWindow::Describe(engine::Type<PlayerReturnProgressWindow>& type) {
  type.Base<WindowController>()
      .Field("amount", &PlayerReturnProgressWindow::amount)
      .Field("message", &PlayerReturnProgressWindow::message)
      .Field("barAnimator", &PlayerReturnProgressWindow::barAnimator);
}

// Also used by the finish window. Being a ghost outweighs the type, which follows the player's
// present level, not the one stored at the start.
std::string PlayerReturnProgressWindow::Message() {
  const PlayerReturnController& controller = *PlayerReturnController::Instance();
  const ReturnedPlayerType type = controller.IsGhost() ? ReturnedPlayerType::Ghost : controller.PlayerType();
  return std::string("AB and PR/PlayerReturn/ProgressWindow/") + engine::EnumName(type);
}

void PlayerReturnProgressWindow::HandleWindowShown() {
  const PlayerReturnController& controller = *PlayerReturnController::Instance();
  message->SetTerm(Message());
  barAnimator->SetInt("Wins", controller.Wins());
  barAnimator->SetInt("ShownWins", controller.ShownWins());
  if (amount) amount->SetText(fmt::format("{}/{}", controller.Wins(), PlayerReturnController::WinsForMainReward));
}

}  // namespace Corvane
