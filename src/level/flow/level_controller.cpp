/*
 * Decides when a level is over and how, and carries it through its last seconds to the payout and
 * the end window. Prepare picks the director, and BeginLevel resets and starts the goals. Updates
 * of the goals then reach OnObjectiveUpdate, which sets ended and starts the routine Close. That
 * leads, by way of late service or a celebration, to GameEnd or to a second chance, which reopens
 * the level. isPlaying and ended together tell the stage: playing alone is undecided, both are
 * closing, and ended alone is over.
 */
#include "level/flow/level_controller.h"

#include <algorithm>
#include <cmath>

#include "boosters/boosters_controller.h"
#include "configuration/confs_controller.h"
#include "engine/scene/at_work.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/window_events.h"
#include "hotel/comments/bark_controller.h"
#include "level/flow/cheers.h"
#include "level/flow/last_orders.h"
#include "level/flow/level_director.h"
#include "level/flow/level_intro_controller.h"
#include "level/flow/level_stats.h"
#include "level/guests/guest.h"
#include "level/hud/bonus.h"
#include "level/hud/score_obj_widget.h"
#include "level/hud/score_script.h"
#include "level/hud/smiles.h"
#include "level/hud/stage_ui.h"
#include "level/objectives/objectives_controller.h"
#include "level/rooms/suite.h"
#include "level/second_chance/second_chance_controller.h"
#include "level/second_chance/second_chance_window.h"
#include "level/staff/task_queue.h"
#include "level/windows/level_failed_window.h"
#include "level/windows/retry_level_window.h"
#include "level/windows/win_window.h"
#include "player/lives/lives_controller.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "save/game_state.h"
#include "services/analytics/analytics_utils.h"
#include "sound/sound_manager.h"
#include "windows/window_manager.h"

namespace Corvane {

/// Between the end of a level and the window that tells of it, in seconds. After the bell everybody knows it already.
static constexpr float endWindowDelay = 0.3f;
/// After the bell nobody waits longer for the staff.
static constexpr float longestService = 5;
/// Long enough to see why nobody can reach the goal any more: who got another room than the dream room says so.
static constexpr float reasonIsSeen = 2.6f;

void LevelController::Describe(engine::Type<LevelController>& type) {
  type.Field("levelContainer", &LevelController::levelContainer)
      .Field("moodSettings", &LevelController::moodSettings)
      .Field("coinsForSecondLeft", &LevelController::coinsForSecondLeft)
      .Field("OnLevelBegin", &LevelController::OnLevelBegin)
      .Call("GameEnd", &LevelController::GameEnd)
      .Call("CheerUpGuests", &LevelController::CheerUpGuests)
      .Call("IsUndecided", &LevelController::IsUndecided)
      .Call("IsPartReached", &LevelController::IsPartReached)
      .Call("IsOpen", &LevelController::IsOpen)
      .Call("IsWon", &LevelController::IsWon)
      .Call("PaysDouble", &LevelController::PaysDouble)
      .Call("AreErrandsDone", &LevelController::AreErrandsDone)
      .Call("SendLevelEvent", &LevelController::SendLevelEvent);
  // Nothing else in this class calls these five handlers. One that is taken off this list would no
  // longer hear its event.
  Hears(type, &LevelController::OnObjectiveUpdate, &LevelController::OnTimeTick,
        &LevelController::HandleLevelFailedClosed, &LevelController::HandleSecondChanceUsed,
        &LevelController::HandleSecondChanceRejected);
}

// With a goal of 200, a part of 0.5 is reached from a score of 100 on.
bool LevelController::IsPartReached(float part) const {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  return float(score.CurrentScore()) >= part * float(score.CurrentGoal());
}

bool LevelController::IsCalm() const {
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  // The division drops the fraction: with a goal of 55 the level is nearly won when 5 or less are
  // lacking. With a goal below 10 the margin is 0, so only the reached goal counts as near.
  const bool isNearlyWon = score.CurrentGoal() - score.CurrentScore() <= score.CurrentGoal() / 10;
  return !isNearlyWon && std::ranges::count_if(engine::AtWork<Guest>::All(), &Guest::IsServable) <= 2;
}

void LevelController::CheerUpGuests() const {
  for (Guest* guest : engine::AtWork<Guest>::All()) guest->CheerUp();
}

void LevelController::OnDeactivate() { OnGuestSpawned.Clear(); }

// Null when the configuration does not know the player's level, so callers have to check.
static const LevelInfo* CurrentLevelInfo() {
  return ConfsController::Instance()->FindLevelInfo(ProgressController::Instance()->LevelId());
}

void LevelController::SetPlaying(bool value) {
  // The queue is cleared only on the step from playing to not playing. Calling this again with
  // false leaves it alone.
  if (std::exchange(isPlaying, value) && !value) TaskQueue::ClearAll();
}

// Beginning

/// Most levels stand in files of their own, and are made when they are first played.
static void MakeDirector(engine::SceneObject& levels, const std::string& name) {
  // A director that already hangs in the container is used again. A fresh copy gets the name that
  // was looked for, so that Prepare() and later calls find it, and stays inactive until Prepare()
  // has chosen it.
  if (levels.Find(name)) return;
  if (const engine::Template* level = LevelDirector::File(name)) level->CopyInactive(&levels).SetName(name);
}

bool LevelController::Prepare() {
  if (activeDirector) activeDirector->Object().SetActive(false);
  activeDirector = nullptr;
  // The routine belongs to the director that was just switched off, and must not run on beside the
  // new one.
  preparation.Stop();

  const LevelInfo* level = CurrentLevelInfo();
  const std::string name = level ? level->directorName : "";
  if (levelContainer) {
    MakeDirector(*levelContainer, name);
    // Inactive ones have to be included, as copies come in inactive and this loop switches off
    // each director it meets. Only the chosen one is activated again afterwards.
    for (LevelDirector* director : levelContainer->AllInChildren<LevelDirector>(engine::Inactive::Include)) {
      director->Object().SetActive(false);
      if (director->Object().Name() == name) activeDirector = director;
    }
  }
  if (!activeDirector) {
    engine::Log::Warning("Failed to load LevelDirector {}", name);
    engine::Log::Warning("{} holds no director of that name",
                         levelContainer ? levelContainer->Path() : "the hotel without a levelContainer");
    // GameController::StartLevel() answers this by going back to the menu.
    return false;
  }
  activeDirector->Object().SetActive(true);
  preparation = Start(activeDirector->Prepare());
  return true;
}

void LevelController::BeginLevel() {
  // An instant test only counts as being played: no life is taken, no boosters are spent, and no
  // goals are started.
  if (LevelIntroController::IsInstantTest()) return void(isPlaying = true);
  // Has to come before isPlaying is set, because it ends with isPlaying false.
  Reset();
  isPlaying = true;
  LivesController::Instance()->DropLive();
  BoostersController::Instance()->SpendActiveBoosters();
  // isPlaying is already true, so an update that a goal sends while it starts is weighed like any
  // other.
  for (const auto& objective : ObjectivesController::Objectives())
    if (objective->IsActive()) objective->Start();
  SendLevelEvent("level-started");
  EventManager::Fire(Level_Started{});
  engine::Log::Info("Level started {}", ProgressController::Instance()->LevelId().ToString());
  OnLevelBegin.Invoke(Object());
}

void LevelController::Reset() {
  if (LevelIntroController::IsInstantTest()) return;
  // First of all, so that what the goals tell of their new beginning ends nothing.
  closing.Stop();
  ended = false;
  takesTasks = true;
  isPayDoubled = isDoublePayTold = areErrandsDone = false;
  lastOrdersLeft = 0;
  // Done before the goals are reset, because OnObjectiveUpdate() ignores their updates while
  // nothing is played.
  SetPlaying(false);
  for (const auto& objective : ObjectivesController::Objectives())
    if (objective && objective->IsActive()) objective->Reset();
}

void LevelController::SendLevelEvent(const std::string& event) {
  LevelDirector* director = LevelDirector::Instance();
  if (director && director->Behavior()) director->Behavior()->SendEvent(event);
}

// Deciding

static bool AllGoalsReached() {
  // A goal that is not active counts as reached, so it cannot hold up a win.
  return std::ranges::all_of(ObjectivesController::Objectives(),
                             [](const auto& objective) { return !objective->IsActive() || objective->IsComplete(); });
}

void LevelController::OnObjectiveUpdate(const Objective_Update&) {
  if (!isPlaying || ended) return;
  bool allow = false, force = false;
  for (const auto& objective : ObjectivesController::Objectives()) {
    if (!objective->IsActive()) continue;
    allow = allow || objective->AllowToContinue();
    force = force || objective->ForceLevelEnd();
  }
  const bool complete = AllGoalsReached();
  // One goal that forces the end outweighs all that would allow going on. Without force, a
  // complete level still runs on as long as any active goal allows it. The flag is set before
  // Close() starts, so that further updates cannot start a second closing.
  ended = force || (complete && !allow);
  if (ended) closing = Start(Close(complete));
}

/// Nobody strolls while the clock runs out.
void LevelController::OnTimeTick(const Objective_TimeTick&) {
  if (IsUndecided() && ObjectivesController::TimeObjective->IsNearlyUp()) HurryGuests();
}

static bool IsRuleBroken() {
  const ILevelConstraint* rules[] = {ObjectivesController::NoBanished.get(), ObjectivesController::NoExpired.get(),
                                     ObjectivesController::NoTrash.get()};
  return std::ranges::any_of(rules, [](const auto* rule) { return rule->IsActive() && rule->IsFailed(); });
}

/// The payment that brought the goal may still be on its way to the bar.
static bool IsGoalShown() {
  // Without a bar nobody has to wait for it.
  const auto* bar = engine::Scenes::Get().First<ScoreObjWidget>();
  return !bar || bar->ShowsGoal();
}

/// The level's story may just come to its point, or to its prize.
static bool IsStoryTold() {
  const BarkController* words = BarkController::Instance();
  return (words && words->IsSomebodySpeaking()) ||
         std::ranges::any_of(engine::Scenes::Get().All<ScoreScript_Gold>(), &ScoreScript::IsPrize);
}

static bool AreCoinsFlying() { return engine::Scenes::Get().First<ScoreScript_Gold>(); }

static engine::Routine WaitWhile(bool (*isGoingOn)(), float longest) {
  // Returns at once when there is nothing to wait for, and gives up after the longest time, so
  // that something that never finishes cannot hold up the end of the level.
  const double end = engine::Clock::Get().Time() + longest;
  while (isGoingOn() && engine::Clock::Get().Time() < end) co_await engine::NextFrame();
}

/// The bell has rung. Whoever is being served may still bring the goal.
static engine::Routine ServeLast() {
  EventManager::Fire(Level_Closing{false});
  const auto now = [] { return engine::Clock::Get().Time(); };
  const double bell = now();
  // Each frame with somebody being served moves the end to paymentLands after it, but only in the
  // first longestService seconds. With nobody served it takes 1.8 seconds, and with service
  // throughout about 5 + 1.8 = 6.8. Reaching the goals ends it sooner.
  for (double served = bell; !AllGoalsReached() && now() < served + paymentLands; co_await engine::NextFrame())
    if (IsAnyoneServed() && now() < bell + longestService) served = now();
}

/// Whose dream room brought the goal. Null when everybody is there, or something else was to be reached.
static Guest* DreamerOnTheWay() {
  if (ObjectivesController::ScoreObjective->Type() != ObjectiveType::MatchKey) return nullptr;
  // A dream room that is not reached yet may have no owner, and then the result is null, too.
  const Suite* room = engine::AtWork<Suite>::First([](const Suite& one) { return one.isDream && !one.isReached; });
  return room ? room->Owner() : nullptr;
}

engine::Routine LevelController::Celebrate() {
  constexpr float longestWay = 3, barIsSeen = 0.3f, lastWords = 0.8f, lastCoins = 2;
  // Close() has switched tasks off if the goal was reached only after the bell, so they are
  // switched on again for the last orders.
  isPayDoubled = takesTasks = true;
  EventManager::Fire(Level_Won{});
  if (Guest* guest = DreamerOnTheWay()) guest->Hurry();
  // At most three seconds for the bar and, further down, 0.8 for the story. Only then is the
  // double pay told, though it has counted since the first line.
  co_await WaitWhile([] { return !IsGoalShown(); }, longestWay);
  co_await engine::Seconds(barIsSeen);
  co_await WaitWhile(&IsStoryTold, lastWords);
  isDoublePayTold = true;
  EventManager::Fire(Level_Closing{true});
  // Passed by reference: LastOrders() counts it down while LastOrdersLeft() shows it to others.
  co_await LastOrders(lastOrdersLeft);
  // From here on IsPartyOn() holds, and GrantWhatIsUnderWay() takes the time to be up, which
  // grants a wish to everybody who can be served.
  takesTasks = false;
  co_await FinishErrands();
  areErrandsDone = true;
  co_await Cheer();
  Bonus::KeepAllPromises();
  co_await WaitWhile(&AreCoinsFlying, lastCoins);
}

engine::Routine LevelController::Close(bool won) {
  // A level that is not won takes no more orders from here on, while a won one keeps them for the
  // last orders.
  takesTasks = won;
  ObjectivesController::TimeObjective->TimerStarted = false;
  const bool areGuestsMissing = ObjectivesController::GuestsObjective->IsGoalOutOfReach();
  // Late service can neither mend a broken rule nor bring back missing guests, so the waiting is
  // skipped. If the level is not won, the player first sees LevelFailedWindow, and closing that
  // leads to the second chance.
  const bool isHopeless = IsRuleBroken() || areGuestsMissing;
  if (areGuestsMissing) co_await engine::Seconds(reasonIsSeen);
  if (!isHopeless) {
    if (!won) co_await ServeLast();
    // The last service may have brought the goal, so it is checked once more.
    won = won || AllGoalsReached();
    if (won) co_await Celebrate();
  }
  // GameEnd() may have run during the waits above, for instance from OnQuit(), and it does not
  // stop this routine. Without this check a window for a lost level could still open over a
  // finished one.
  if (!isPlaying) co_return;
  if (won)
    GameEnd(true);
  else if (isHopeless)
    Start(WindowManager::ShowWindowRoutine<LevelFailedWindow>());
  else
    OfferSecondChanceOrLose();
}

void LevelController::HandleLevelFailedClosed(const Window_Hide& event) {
  // The window may also be hidden when the level has been reset meanwhile. Then nothing is
  // offered.
  if (Closing() && event.Window && event.Window->Type == WindowType::LevelFailedWindow) OfferSecondChanceOrLose();
}

void LevelController::OfferSecondChanceOrLose() {
  if (SecondChanceController::Instance()->IsSecondChanceAvailable())
    Start(WindowManager::ShowWindowRoutine<SecondChanceWindow>());
  else
    GameEnd(false);
}

// Undoes what OnObjectiveUpdate() and Close() have set: the end is open again, the staff takes
// tasks, and the clock runs. The next update of a goal decides anew.
void LevelController::HandleSecondChanceUsed(const Game_SecondChanceUsed&) {
  closing.Stop();
  ended = false;
  takesTasks = true;
  ObjectivesController::TimeObjective->TimerStarted = isPlaying;
}

void LevelController::HandleSecondChanceRejected(const Game_SecondChanceRejected&) {
  // A refusal counts only while the end stands. After a reset there is nothing to lose.
  if (ended) GameEnd(false);
}

// Ending

void LevelController::GameEnd(bool win) {
  if (!isPlaying) return;
  // Needed here as well, because GameEnd() can be called without a closing before it, and
  // LevelEndWindowLauncher() takes a cleared flag for a level that was left.
  ended = true;
  SetPlaying(false);
  ProgressController& progress = *ProgressController::Instance();
  // Read before the progress is told of the win or loss, so that it describes the level that was
  // just played.
  const LevelInfo* level = CurrentLevelInfo();
  isLevelHard = level && level->isHard;
  progress.levelJustCompleted.PrevLevelInfo = level;
  LevelStats::LevelEnded(win, false, false);
  if (win)
    progress.CompleteLevel();
  else
    progress.LoseLevel();
  if (activeDirector) activeDirector->Finish();

  Sound::PlayMusic(win ? AudioEvent::WinFanfare : AudioEvent::LoseFanfare, false);
  if (!win) {
    // Nothing is credited when guests have paid nothing, as half of 0 is 0.
    const int consolation = Consolation();
    if (consolation >= 1)
      BalanceController::Instance()->AddCoins(consolation, {.Source = AnalyticsUtils::Source::LevelLose});
  }
  progress.levelJustCompleted.Set(win);
  const Coins earned = win ? PayOut() : Coins();
  Start(LevelEndWindowLauncher(win, earned));
  EventManager::Fire(Level_End{win, false});
}

int LevelController::Consolation() {
  // Rounded up: 25 coins paid leave 13, and a single one leaves 1.
  return int(std::ceil(float(ObjectivesController::ScoreObjective->GoldScore()) * 0.5f));
}

LevelController::Coins LevelController::PayOut() {
  Coins earned = ObjectivesController::GetEarnedCoins();
  // A tester can win without the goal, and has saved no time by that.
  if (IScoreObjective::IsUnlocked(ObjectiveType::Time) && ObjectivesController::ScoreObjective->IsComplete())
    earned[ObjectiveType::Time] = coinsForSecondLeft * ObjectivesController::TimeObjective->SecondsLeft();
  if (const auto* smiles = engine::Scenes::Get().First<Smiles>()) {
    earned[ObjectiveType::Smile] = smiles->Kept() * ObjectivesController::ObjectivesCoins(ObjectiveType::Smile);
    // The prize is for all smiles or nothing, while the entry above pays for each one that was
    // kept.
    earned[ObjectiveType::AllSmiles] = smiles->AreAllKept() ? smiles->Prize() : 0;
  }
  int sum = 0;
  for (const auto& [type, coins] : earned) sum += coins;
  // Only the sum is doubled. Entries of 50 and 24 credit 148 on a hard level, but the map still
  // says 50 and 24, and the win window is told separately that the level was hard.
  if (isLevelHard) sum *= 2;
  if (sum > 0) BalanceController::Instance()->AddCoins(sum, {.Source = AnalyticsUtils::Source::LevelWin});
  return earned;
}

// The coins come by value because the routine runs on after GameEnd() has returned, and a
// reference to its local map would dangle.
engine::Routine LevelController::LevelEndWindowLauncher(bool win, Coins extraCoins) {
  co_await engine::Seconds(endWindowDelay);
  // After GameEnd() the level is ended and not playing. Reset() clears the first and a new
  // beginning sets the second, so either tells that the player has moved on. It is asked after
  // both waits, so that no window opens over the menu or the next level.
  const auto hasLeft = [this] { return !ended || isPlaying; };
  if (hasLeft()) co_return;
  if (StageUI* stage = StageUI::Instance()) stage->Hide(false, true);
  // Only a won level has a last scene to wait for.
  if (win && activeDirector) co_await engine::Seconds(activeDirector->lastScene);
  if (hasLeft()) co_return;
  if (win)
    co_await WindowManager::ShowWindowRoutine<WinWindow>(
        [extraCoins, isHard = isLevelHard](WinWindow& window) { window.Show(extraCoins, isHard); });
  else
    co_await WindowManager::ShowWindowRoutine<RetryLevelWindow>();
}

void LevelController::OnQuit() {
  // Catches a player who leaves during the cheers. Once GameEnd() has run Closing() is false, so a
  // level that was already counted is not paid twice.
  if (!Closing() || !AllGoalsReached()) return;
  Bonus::KeepAllPromises();
  GameEnd(true);
  // The game is being left, so the win and its coins are saved at once.
  GameState::Instance()->SaveInstant();
}

// No progress, no coins, no end window and no Level_End: only the statistics hear of it. The
// closing is stopped first, so that it cannot go on to declare a win or a loss.
void LevelController::ForceEndGame() {
  if (!isPlaying) return;
  closing.Stop();
  ended = true;
  LevelStats::LevelEnded(false, true, false);
  if (activeDirector) activeDirector->Object().SetActive(false);
}

}  // namespace Corvane
