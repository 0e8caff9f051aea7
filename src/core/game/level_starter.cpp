/*
 * Runs the start of a level as a routine that first makes sure there is a life to play with. The
 * menu picks it up through TryGetActivity when StartFromMenu is set, while RetryLevel resets the
 * level and starts it directly.
 */
#include "core/game/level_starter.h"

#include "core/game/game_controller.h"
#include "menus/additional/additional_window.h"
#include "meta/lives/lives_controller.h"
#include "ui/windows/window_manager.h"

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
  // Clears the request at once, so that it isn't offered again.
  StartFromMenu = false;
  if (LivesController::Instance()->Lives() <= 0)
    co_await WindowManager::ShowWindowRoutine<AdditionalWindow>([](AdditionalWindow& window) { window.Show("Live"); });
  // Lives are read again because the window may have changed them; with none left, the level
  // doesn't start.
  if (LivesController::Instance()->Lives() <= 0) co_return;
  GameController::Instance()->StartLevel();
}

}  // namespace Corvane
