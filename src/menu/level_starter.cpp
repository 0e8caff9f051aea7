/*
 * Takes the player from the menu, or from a level to be retried, past the checks for lives and the
 * play window. Both ways end in PlayFlow, which uses up StartFromMenu and PlayWindowConfirm as it
 * goes.
 */
#include "menu/level_starter.h"

#include "configuration/confs_controller.h"
#include "level/flow/game_controller.h"
#include "level/windows/play_window.h"
#include "player/lives/lives_controller.h"
#include "shop/additional_window.h"
#include "windows/window_manager.h"

namespace Corvane {

bool LevelStarter::TryGetActivity(FocusActivity& activity) {
  if (!StartFromMenu) return false;
  activity = [this] { return PlayFlow(); };
  return true;
}

void LevelStarter::RetryLevel() {
  GameController::Instance()->ResetLevel();
  Start(Retry());
}

engine::Routine LevelStarter::Retry() {
  // What asked for it may still be on its way in, and then out.
  while (WindowManager::Instance().HasWindows()) co_await engine::NextFrame();
  co_await PlayFlow();
}

engine::Routine LevelStarter::PlayFlow() {
  struct Running {
    explicit Running(LevelStarter& starter) : starter(starter) { starter.IsRunning = true; }
    ~Running() {
      if (starter) starter->IsRunning = false;
    }
    engine::Ref<LevelStarter> starter;
  };
  // Its destructor clears IsRunning on each way out, including the early return below.
  const Running running(*this);
  StartFromMenu = false;
  if (LivesController::Instance()->Lives() <= 0)
    co_await WindowManager::ShowWindowRoutine<AdditionalWindow>([](AdditionalWindow& window) { window.Show("Live"); });
  // The window may have brought a life, so the count is read again.
  if (LivesController::Instance()->Lives() <= 0) co_return;
  // While the play window is locked it is skipped, and the lock itself stands in for the player's
  // confirmation.
  PlayWindowConfirm = ConfsController::Instance()->IsLocked("PlayWindow");
  if (!PlayWindowConfirm) co_await WindowManager::ShowWindowRoutine<PlayWindow>();
  if (std::exchange(PlayWindowConfirm, false))
    GameController::Instance()->StartLevel();
  else
    GameController::Instance()->StartMenu();
}

}  // namespace Corvane
