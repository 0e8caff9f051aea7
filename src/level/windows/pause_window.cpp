/*
 * Sets up the pause window: its title, its way out of the level and a cheat switch for testers.
 * The switch is wired up in OnStart, while the title and the quit button are worked out afresh in
 * OnActivate, because they depend on how the level stands at that moment. Leaving goes through a
 * second window, and a different one when a win streak is at stake.
 */
#include "level/windows/pause_window.h"

#include "configuration/general_configs.h"
#include "engine/system/application.h"
#include "level/flow/level_controller.h"
#include "level/windows/level_exit_window.h"
#include "player/progress/progress_controller.h"
#include "streak/win_streak_controller.h"
#include "streak/windows/streak_lose_confirm_window.h"
#include "values/locale_utils.h"
#include "windows/window_manager.h"

namespace Corvane {

void PauseWindow::Describe(engine::Type<PauseWindow>& type) {
  type.Field("cheatEnabler", &PauseWindow::cheatEnabler)
      .Field("title", &PauseWindow::title)
      .Field("quitButtonRoot", &PauseWindow::quitButtonRoot)
      .Call("ReturnToMenu", &PauseWindow::ReturnToMenu)
      .Inject(&PauseWindow::Init);
}

void PauseWindow::OnStart() {
  if (!cheatEnabler) return;
  cheatEnabler->Object().Parent()->SetActive(GeneralConfigs::IsCheater());
  cheatEnabler->changed.Add(this, &PauseWindow::CheatsToggle);
  // Set without notice, so that showing the stored value does not run CheatsToggle and store it
  // again.
  cheatEnabler->SetOn(settingsController->Cheats() && GeneralConfigs::IsCheater(), engine::Notify::No);
}

void PauseWindow::OnActivate() {
  const bool playing = LevelController::Playing();
  title->Object().GetOrAdd<engine::TermParameters>().Set("LEVEL", ProgressController::Instance()->LevelId().level + 1);
  LocaleUtils::SetLocale(title.Get(), playing ? "Windows/Play/Title" : "Windows/Pause/Title", &title->Object());
  quitButtonRoot->SetActive(LevelController::Undecided());
}

void PauseWindow::CheatsToggle(bool on) { settingsController->SetCheats(on && GeneralConfigs::IsCheater()); }

void PauseWindow::ReturnToMenu() {
  // OnActivate judged this when the window opened, so it is asked again at the click.
  if (!LevelController::Undecided()) return;
  if (WinStreakController::Instance()->CurrentState() == StreakState::InProgress)
    StreakLoseConfirmWindow::Ask("Leaving", &LevelExitWindow::LeaveLevel);
  else
    WindowManager::ShowWindow<LevelExitWindow>();
}

}  // namespace Corvane
