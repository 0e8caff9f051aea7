/*
 * Takes the player from a level back to the menu: the level is ended by force, Level_End is fired,
 * an open pause window is hidden and the menu starts. ReturnToMenu first closes its own window and
 * lifts its own pause.
 */
#include "level/windows/level_exit_window.h"

#include "engine/scene/scenes.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/game_controller.h"
#include "level/flow/level_controller.h"
#include "level/windows/pause_window.h"
#include "windows/pause_controller.h"
#include "windows/window_controller.h"

namespace Corvane {

void LevelExitWindow::ReturnToMenu() {
  // A second click does nothing until OnActivate resets the flag.
  if (std::exchange(quitOnce, true)) return;
  Get<WindowController>()->HideWhenShown();
  PauseController::Instance()->UnpauseBy(this);
  LeaveLevel();
}

void LevelExitWindow::LeaveLevel() {
  if (LevelController* level = LevelController::Instance()) level->ForceEndGame();
  EventManager::Fire(Level_End{false, true});
  if (auto* pause = engine::Scenes::Get().First<PauseWindow>()) pause->Get<WindowController>()->HideWhenShown();
  GameController::Instance()->StartMenu();
}

}  // namespace Corvane
