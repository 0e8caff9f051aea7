/*
 * Fills the window that stands between the menu and a level, and starts the level when the player
 * confirms. Each activation reads the current goals, the look of the level and the stock of tokens
 * anew. StartScene raises `once` before it asks the window to hide; OnHide reads that flag to tell
 * a confirmed start from a mere closing, after which the boosters are switched off again. A change
 * of language runs SetLook once more, since title and speech are put together there.
 */
#include "level/windows/play_window.h"

#include <algorithm>

#include "boosters/boosters_controller.h"
#include "boosters/tokens_info_window.h"
#include "configuration/confs_controller.h"
#include "events/event_manager.h"
#include "events/menu_events.h"
#include "events/system_events.h"
#include "events/window_events.h"
#include "level/objectives/objectives_controller.h"
#include "level/windows/goal_row.h"
#include "menu/level_starter.h"
#include "player/progress/progress_controller.h"
#include "values/locale_utils.h"
#include "windows/window_manager.h"

namespace Corvane {

void PlayWindow::Describe(engine::Type<PlayWindow>& type) {
  type.Field("scoreObj", &PlayWindow::scoreObj)
      .Field("limits", &PlayWindow::limits)
      .Field("buildObj", &PlayWindow::buildObj)
      .Field("noExpired", &PlayWindow::noExpired)
      .Field("noTrash", &PlayWindow::noTrash)
      .Field("noBanished", &PlayWindow::noBanished)
      .Field("scoreText", &PlayWindow::scoreText)
      .Field("scoreName", &PlayWindow::scoreName)
      .Field("buildText", &PlayWindow::buildText)
      .Field("title", &PlayWindow::title)
      .Field("playButton", &PlayWindow::playButton)
      .Field("tokensButton", &PlayWindow::tokensButton)
      .Field("softLook", &PlayWindow::softLook)
      .Field("hardLook", &PlayWindow::hardLook)
      .Field("speech", &PlayWindow::speech)
      .Field("speechText", &PlayWindow::speechText)
      .Call("ShowTokensInfo", &PlayWindow::ShowTokensInfo)
      .Call("Speak", &PlayWindow::Speak);
  Hears(type, &PlayWindow::OnLanguageChange, &PlayWindow::OnHide, &PlayWindow::OnWinStreakEnd);
}

void PlayWindow::OnCreate() { playButton->click.Add(this, &PlayWindow::StartScene); }

void PlayWindow::OnActivate() {
  // Lowered on each opening, or a window that is used again would ignore the play button and leave
  // boosters on when closed.
  once = false;
  SetGoals();
  SetLook();
  // Nobody is bothered with tokens while there are none.
  tokensButton->SetActive(std::ranges::any_of(engine::EnumNames<BoosterName>::names, [](const auto& one) {
    return one.second != BoosterName::None && BoostersController::Instance()->GetTokensCount(one.second) > 0;
  }));
}

void PlayWindow::SetGoals() {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  auto& parameters = Object().GetOrAdd<engine::TermParameters>();
  // Set before ShowGoal, which is handed these parameters along with the row.
  parameters.Set("GOAL", score.CurrentGoal());
  ShowGoal(*scoreObj, score, "Objectives/", &parameters);
  scoreText->SetText(std::to_string(score.CurrentGoal()));
  LocaleUtils::SetLocale(scoreName.Get(), "Objectives/New" + engine::EnumName(score.Type()));
  const ICustomEventObjective& custom = *ObjectivesController::CustomObjective;
  ShowGoal(*buildObj, custom);
  buildText->SetText(std::to_string(custom.MaxCount()));
  ShowGoal(*noExpired, *ObjectivesController::NoExpired);
  ShowGoal(*noTrash, *ObjectivesController::NoTrash);
  ShowGoal(*noBanished, *ObjectivesController::NoBanished);
  // Each row is asked for its own flag, so the answer does not depend on whether the list around
  // them was hidden the last time.
  limits->SetActive(std::ranges::any_of(limits->Children(), [](const auto& row) { return row->ActiveSelf(); }));
}

void PlayWindow::SetLook() {
  const LevelId id = ProgressController::Instance()->LevelId();
  // Levels count from zero: the one with index 0 is shown as 1.
  Object().GetOrAdd<engine::TermParameters>().Set("LEVEL", id.level + 1);
  LocaleUtils::SetLocale(title.Get(), "Windows/Play/Title", &Object());
  const LevelInfo* level = ConfsController::Instance()->FindLevelInfo(id);
  // A level without an entry in the configuration gets the ordinary look.
  const bool hard = level && level->isHard;
  for (const auto& part : softLook) part->SetActive(!hard);
  for (const auto& part : hardLook) part->SetActive(hard);
  Speak(true);
}

void PlayWindow::Speak(bool aloud) {
  const LevelInfo* level = ConfsController::Instance()->FindLevelInfo(ProgressController::Instance()->LevelId());
  const std::string term = level ? "Hotels/" + level->sceneName + "/Days/" + level->directorName : "";
  // The bubble needs a term that the localization knows: a scene `Sea` with the director `Tea`
  // looks for "Hotels/Sea/Days/Tea". The text is left alone while the bubble is hidden.
  speech->SetActive(aloud && engine::Localization::Get().Has(term));
  if (speech->ActiveSelf()) speechText->SetTerm(term);
}

void PlayWindow::StartScene() {
  // A second click finds `once` already true and does nothing, so the level is confirmed a single
  // time per opening.
  if (std::exchange(once, true)) return;
  LevelStarter::Instance()->PlayWindowConfirm = true;
  // Nothing of the menu opens over the level any more.
  EventManager::Fire(Menu_BlockInterface{true});
  Get<WindowController>()->HideWhenShown();
}

void PlayWindow::ShowTokensInfo() { WindowManager::ShowWindow<TokensInfoWindow>(); }

/// The menu tells of it first.
void PlayWindow::OnWinStreakEnd(const WinStreakController::EndEvent&) { Get<WindowController>()->HideWhenShown(); }

void PlayWindow::OnHide(const Window_Hide& event) {
  if (event.Window == Get<WindowController>() && !once) BoostersController::Instance()->DeactivateAllBoosters();
}

}  // namespace Corvane
