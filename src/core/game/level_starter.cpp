#include "core/game/level_starter.h"

#include "core/game/game_controller.h"
#include "meta/lives/lives_controller.h"

namespace Corvane {

bool LevelStarter::TryGetActivity(FocusActivity& activity) {
  if (!StartFromMenu) return false;
  activity = [this] { return PlayFlow(); };
  return true;
}

void LevelStarter::RetryLevel() {
  GameController::Instance()->ResetLevel();
  Start(PlayFlow());
}

engine::Routine LevelStarter::PlayFlow() {
  StartFromMenu = false;
  if (LivesController::Instance()->Lives() <= 0) co_return;
  GameController::Instance()->StartLevel();
}

}  // namespace Corvane
