/*
 * Tells the player how a lost level went and what might help, then leads to another try or back to
 * the menu. OnActivate fills it from the objectives: rows first, then the words, and last the
 * advice, which counts the rows that are shown. Leaving ends in OnDisappear, which starts the menu
 * unless `retry` says that a new try has begun. A click switches both buttons off, and
 * OnTopWindowChange switches them on again when an event names this window as the top one.
 */
#include "level/windows/retry_level_window.h"

#include <algorithm>

#include "engine/scene/at_work.h"
#include "engine/time/clock.h"
#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/window_events.h"
#include "level/flow/game_controller.h"
#include "level/flow/level_controller.h"
#include "level/flow/level_stats.h"
#include "level/hud/objective_icon.h"
#include "level/objectives/objectives_controller.h"
#include "level/rooms/suite.h"
#include "level/windows/goal_row.h"
#include "menu/level_starter.h"
#include "menu/main_menu_controller.h"
#include "player/lives/lives_controller.h"
#include "shop/additional_window.h"
#include "streak/win_streak_controller.h"
#include "upgrades/recommendation_controller.h"
#include "upgrades/upgrade_shop.h"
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
      .Field("scoreBar", &RetryLevelWindow::scoreBar)
      .Field("words", &RetryLevelWindow::words)
      .Field("kept", &RetryLevelWindow::kept)
      .Field("advice", &RetryLevelWindow::advice)
      .Field("tips", &RetryLevelWindow::tips)
      .Field("adviceText", &RetryLevelWindow::adviceText)
      .Field("advisedUpgrade", &RetryLevelWindow::advisedUpgrade)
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

/// Whoever only meant to pause the level still sees what became of it.
BackCommand RetryLevelWindow::CreateCommand() {
  constexpr double surprise = 0.8;
  // Back is swallowed for the first 0.8 real seconds: with cameAt at 10.0, a command made at 10.5
  // does nothing and one made at 11.0 presses the hide button.
  if (engine::Clock::Get().RealTime() - cameAt < surprise) return [] {};
  return [this] { Get<WindowController>()->HideButton->Invoke(); };
}

void RetryLevelWindow::OnActivate() {
  cameAt = engine::Clock::Get().RealTime();
  retry = false;
  SetButtons(true);
  const bool streakLost = WinStreakController::Instance()->CurrentState() == StreakState::Lose;
  titleDefault->SetActive(!streakLost);
  titleObjectStreakLost->SetActive(streakLost);
  FillRows();
  ShowWords();
  ShowAdvice();
}

void RetryLevelWindow::SetButtons(bool interactable) {
  tryAgainButton->interactable = interactable;
  toJournalButton->interactable = interactable;
}

/// Also says whether it was met. Returns the row's toggle; null when the level has no such objective.
static ObjectiveToggle* ShowResult(engine::SceneObject& row, const ILevelObjective& objective,
                                   const std::string& terms = "Tooltips/Goal/",
                                   engine::TermParameters* parameters = nullptr) {
  // ShowGoal answers whether the level has the objective. Without it there is no toggle to set, so
  // callers must check for null before they add a score.
  auto* toggle = ShowGoal(row, objective, terms, parameters) ? row.InChildren<ObjectiveToggle>() : nullptr;
  if (toggle) toggle->SetCompleted(objective.IsComplete());
  return toggle;
}

static float ReachedPart(const IScoreObjective& score) {
  // The cast keeps the fraction that integers would lose: 450 of 600 gives 0.75. More than the
  // goal counts as 1, and so does a goal of zero, by which nothing could be divided.
  return score.CurrentGoal() > 0 ? std::min(float(score.CurrentScore()) / float(score.CurrentGoal()), 1.0f) : 1;
}

void RetryLevelWindow::FillRows() {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  auto& localeParams = Object().GetOrAdd<engine::TermParameters>();
  localeParams.Set("GOAL", score.CurrentGoal());
  if (ObjectiveToggle* toggle = ShowResult(*scoreObj, score, "Objectives/", &localeParams)) {
    toggle->SetScore(score.CurrentScore(), score.CurrentGoal());
    // Emptied first, so that the bar grows from nothing on each opening instead of from where it
    // last stood.
    scoreBar->SetFillAmount(0);
    engine::FillTo(*scoreBar, ReachedPart(score), 0.8f).Play();
  }
  LocaleUtils::SetLocale(scoreLabel.Get(), "Objectives/New" + engine::EnumName(score.Type()));
  const ICustomEventObjective& custom = *ObjectivesController::CustomObjective;
  // Count is what is still to be done, so with 2 left of 5 the row reads 3 of 5.
  if (ObjectiveToggle* toggle = ShowResult(*buildObj, custom))
    toggle->SetScore(custom.MaxCount() - custom.Count(), custom.MaxCount());
  ShowResult(*noExpired, *ObjectivesController::NoExpired);
  ShowResult(*noTrash, *ObjectivesController::NoTrash);
  ShowResult(*noBanished, *ObjectivesController::NoBanished);
}

/// What ended the level, as a group of terms; none where a window before has told it.
static std::string Reason() {
  const IGuestObjective& guests = *ObjectivesController::GuestsObjective;
  // Time is asked first, so it is the reason named even when the guests ended the level as well.
  if (ObjectivesController::TimeObjective->ForceLevelEnd()) return "TimeUp/";
  return guests.IsActive() && guests.ForceLevelEnd() && !guests.IsGoalOutOfReach() ? "AllGone/" : "";
}

void RetryLevelWindow::ShowWords() {
  constexpr float close = 0.7f;
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  // 450 of 600 is 0.75 and counts as close; with the time up that makes the term
  // "Windows/Retry/TimeUp/Close". A score goal that was met does not count as close, since
  // something else lost the level then.
  const bool wasClose = score.IsActive() && !score.IsComplete() && ReachedPart(score) >= close;
  const int coins = LevelController::Consolation();
  auto& parameters = Object().GetOrAdd<engine::TermParameters>();
  parameters.Set("MISSING", score.CurrentGoal() - score.CurrentScore());
  parameters.Set("COINS", coins);
  LocaleUtils::SetLocale(words.Get(), "Windows/Retry/" + Reason() + (wasClose ? "Close" : "Words"), &Object());
  LocaleUtils::SetLocale(kept.Get(), "Windows/Retry/Kept", &Object());
  kept->Object().SetActive(coins > 0);
}

/// The suite whose bed kept the line waiting longest, unless that hardly mattered.
static const Suite* MostMissed() {
  constexpr float bearable = 5;
  const std::vector<Suite*> all = engine::AtWork<Suite>::All();
  // With no suites the search returns the end, which must be checked before it is followed. A wait
  // of exactly 5 is still bearable.
  const auto found = std::ranges::max_element(all, {}, &Suite::HeldUpFor);
  return found != all.end() && (*found)->HeldUpFor() > bearable ? *found : nullptr;
}

/// What would have helped most.
static std::string Tip() {
  // The first cause that fits wins, so the order of the checks is their priority. The result is a
  // key into `tips` as well as the end of a text term, so a new tip needs a text and may have a
  // picture.
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  const bool wantedRooms = score.Type() == ObjectiveType::MatchKey && !score.IsComplete();
  const Suite* missed = wantedRooms ? MostMissed() : nullptr;
  if (missed) return "Bed/" + missed->type.key;
  const LevelStats* stats = LevelStats::Instance();
  if (stats && stats->LeavedGuestsCount() + stats->ExpiredOrdersCount() > 0) return "Late";
  if (!wantedRooms) return "Hands";
  return ObjectivesController::GuestsObjective->IsGoalOutOfReach() ? "Wrong" : "Keys";
}

void RetryLevelWindow::ShowAdvice() {
  RecommendationController& recommendations = *RecommendationController::Instance();
  std::string tip = Tip();
  // Guests who left had to be served sooner, whatever is for sale.
  const bool canUpgrade = tip != "Late" && recommendations.IsRecommendedAvailable();
  if (canUpgrade) tip = "Upgrade";
  advisedUpgrade->SetActive(canUpgrade);
  // All pictures go dark first, as an earlier opening may have left another one lit. A tip without
  // a picture of its own shows none.
  for (const auto& [name, picture] : tips) picture->SetActive(false);
  if (const auto* picture = tips.Find(tip)) (*picture)->SetActive(true);
  // Long lists of goals leave no room for it.
  constexpr int mostGoals = 2;
  int goals = 0;
  // Counts the rows as FillRows left them, each shown one adding 1; with three goals the advice is
  // hidden.
  for (const auto& row : {scoreObj, buildObj, noExpired, noTrash, noBanished}) goals += row->ActiveSelf();
  advice->SetActive(goals <= mostGoals);
  LocaleUtils::SetLocale(adviceText.Get(), "Windows/Retry/" + tip);
  if (canUpgrade) UpgradeShop::OfPlayersHotel()->ShowNext(*advisedUpgrade, recommendations.RecommendedUpgrade());
}

void RetryLevelWindow::RetryLevel() {
  if (retry) return;
  SetButtons(false);
  // Without a life `retry` stays false and another window opens instead. The buttons stay off
  // until OnTopWindowChange hears that this window is on top again.
  retry = LivesController::Instance()->Lives() > 0;
  if (!retry) return WindowManager::ShowWindow<AdditionalWindow>([](AdditionalWindow& window) { window.Show("Live"); });
  Get<WindowController>()->HideWhenShown();
  LevelStarter::Instance()->RetryLevel();
}

/// The journal opens for those who can buy something there.
void RetryLevelWindow::ToJournal() {
  // `retry` stays false here, so OnDisappear starts the menu. The journal is asked for before the
  // window hides, so that the wish is in place by then.
  SetButtons(false);
  if (RecommendationController::Instance()->IsRecommendedAvailable())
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
