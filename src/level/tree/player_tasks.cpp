/*
 * Answers questions about the player within a single tick, as Success or Failure. A controller
 * that isn't there counts as a no, so Failure doesn't prove that the player lacks the thing.
 */
#include "level/tree/player_tasks.h"

#include "boosters/boosters_controller.h"
#include "player/progress/progress_controller.h"
#include "upgrades/upgrades_controller.h"

namespace Corvane {

using engine::TaskStatus;

static TaskStatus Told(bool success) { return success ? TaskStatus::Success : TaskStatus::Failure; }

TaskStatus CheckTokenTutorAction::OnTick() {
  const BoostersController* boosters = BoostersController::Instance();
  return Told(boosters && boosters->IsTokensTutorPassed());
}

TaskStatus IsUpgradeReceived::OnTick() {
  ProgressController* progress = ProgressController::Instance();
  const auto upgrades = progress ? progress->Upgrades() : nullptr;
  return Told(upgrades && upgrades->CheckUpgradeReceived(upgradeKey));
}

}  // namespace Corvane
