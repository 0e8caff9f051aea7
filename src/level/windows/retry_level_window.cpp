#include "level/windows/retry_level_window.h"

#include "events/event_manager.h"
#include "events/window_events.h"
#include "level/flow/game_controller.h"
#include "level/flow/level_controller.h"
#include "level/hud/objective_icon.h"
#include "level/objectives/objectives_controller.h"
#include "level/windows/goal_row.h"
#include "menu/level_starter.h"
#include "menu/main_menu_controller.h"
#include "player/lives/lives_controller.h"
#include "shop/additional_window.h"
#include "streak/win_streak_controller.h"
#include "values/locale_utils.h"
#include "windows/window_manager.h"

namespace Corvane {

void RetryLevelWindow::Describe(engine::Type<RetryLevelWindow>& type) {
  type.Field("scoreObj", &RetryLevelWindow::scoreObj)
      .Field("buildObj", &RetryLevelWindow::buildObj)
      .Field("noExpired", &RetryLevelWindow::noExpired)
      .Field("noTrash", &RetryLevelWindow::noTrash)
      .Field("noBanished", &RetryLevelWindow::noBanished)
      .Field("scoreLabel", &RetryLevelWindow::scoreLabel)
      .Field("words", &RetryLevelWindow::words)
      .Field("tryAgainButton", &RetryLevelWindow::tryAgainButton)
      .Field("toJournalButton", &RetryLevelWindow::toJournalButton)
      .Field("titleDefault", &RetryLevelWindow::titleDefault)
      .Field("titleObjectStreakLost", &RetryLevelWindow::titleObjectStreakLost);
  Hears(type, &RetryLevelWindow::OnDisappear, &RetryLevelWindow::OnTopWindowChange);
}

void RetryLevelWindow::OnCreate() {
  tryAgainButton->click.Add(this, &RetryLevelWindow::RetryLevel);
  toJournalButton->click.Add(this, &RetryLevelWindow::ToJournal);
}

void RetryLevelWindow::OnActivate() {
  retry = false;
  SetButtons(true);
  const bool streakLost = WinStreakController::Instance()->CurrentState() == StreakState::Lose;
  titleDefault->SetActive(!streakLost);
  titleObjectStreakLost->SetActive(streakLost);
  FillRows();
}

void RetryLevelWindow::SetButtons(bool interactable) {
  tryAgainButton->interactable = interactable;
  toJournalButton->interactable = interactable;
}

/// Also says whether it was met. Returns the row's toggle; null when the level has no such objective.
static ObjectiveToggle* ShowResult(engine::SceneObject& row, const ILevelObjective& objective,
                                   const std::string& terms = "Tooltips/Goal/",
                                   engine::TermParameters* parameters = nullptr) {
  auto* toggle = ShowGoal(row, objective, terms, parameters) ? row.InChildren<ObjectiveToggle>() : nullptr;
  if (toggle) toggle->SetCompleted(objective.IsComplete());
  return toggle;
}

void RetryLevelWindow::FillRows() {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  auto& localeParams = Object().GetOrAdd<engine::TermParameters>();
  localeParams.Set("GOAL", score.CurrentGoal());
  if (ObjectiveToggle* toggle = ShowResult(*scoreObj, score, "Objectives/", &localeParams))
    toggle->SetScore(score.CurrentScore(), score.CurrentGoal());
  LocaleUtils::SetLocale(scoreLabel.Get(), "Objectives/New" + engine::EnumName(score.Type()));
  localeParams.Set("COINS", LevelController::Consolation());
  LocaleUtils::SetLocale(words.Get(), LevelController::Consolation() > 0 ? "Windows/Retry/Kept" : "Windows/Retry/Words",
                         &Object());
  const ICustomEventObjective& custom = *ObjectivesController::CustomObjective;
  if (ObjectiveToggle* toggle = ShowResult(*buildObj, custom))
    toggle->SetScore(custom.MaxCount() - custom.Count(), custom.MaxCount());
  ShowResult(*noExpired, *ObjectivesController::NoExpired);
  ShowResult(*noTrash, *ObjectivesController::NoTrash);
  ShowResult(*noBanished, *ObjectivesController::NoBanished);
}

void RetryLevelWindow::RetryLevel() {
  if (retry) return;
  SetButtons(false);
  retry = LivesController::Instance()->Lives() > 0;
  if (!retry) return WindowManager::ShowWindow<AdditionalWindow>([](AdditionalWindow& window) { window.Show("Live"); });
  Get<WindowController>()->HideWhenShown();
  LevelStarter::Instance()->RetryLevel();
}

void RetryLevelWindow::ToJournal() {
  SetButtons(false);
  MainMenuController::Instance()->ShowJournalActivityGenerator().Require(false);
  Get<WindowController>()->HideWhenShown();
}

void RetryLevelWindow::OnTopWindowChange(const Window_TopWindowChange& event) {
  if (event.Window != Get<WindowController>()) return;
  retry = false;
  SetButtons(true);
}

void RetryLevelWindow::OnDisappear(const Window_Disappear& event) {
  if (event.Window == Get<WindowController>() && !retry) GameController::Instance()->StartMenu();
}

}  // namespace Corvane
