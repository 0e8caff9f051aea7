#include "level/flow/level_controller.h"

#include <algorithm>
#include <cmath>

#include "boosters/boosters_controller.h"
#include "configuration/confs_controller.h"
#include "engine/input/input.h"
#include "engine/scene/at_work.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/window_events.h"
#include "level/flow/level_director.h"
#include "level/flow/level_intro_controller.h"
#include "level/flow/level_stats.h"
#include "level/guests/guest.h"
#include "level/hud/guest_bubble.h"
#include "level/hud/score_obj_widget.h"
#include "level/hud/served_in_a_row.h"
#include "level/hud/stage_ui.h"
#include "level/interactables/interactable.h"
#include "level/items/item_source.h"
#include "level/objectives/objectives_controller.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/reception_desk.h"
#include "level/rooms/suite.h"
#include "level/second_chance/second_chance_controller.h"
#include "level/second_chance/second_chance_window.h"
#include "level/staff/selector.h"
#include "level/staff/servant.h"
#include "level/staff/task_queue.h"
#include "level/stations/routine_station.h"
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
/// After the bell nobody waits longer for the staff, and so long a payment takes from the guest to the goal's bar.
static constexpr float longestService = 5, paymentLands = 1.8f;
/// Once the goal is reached there is time to bring what is carried, but not to think long about a suite.
static constexpr float longestErrand = 9, longestChoice = 1.5f;
/// Long enough to see why nobody can reach the goal any more: who got another room than the dream room says so.
static constexpr float reasonIsSeen = 2.6f;
/// So long one sees at least that the goal is reached.
static constexpr float signIsRead = 1;
/// Far less than any wish pays, so that nobody is better left waiting.
static constexpr int tip = 3;

void LevelController::Describe(engine::Type<LevelController>& type) {
  type.Field("levelContainer", &LevelController::levelContainer)
      .Field("moodSettings", &LevelController::moodSettings)
      .Field("coinsForSecondLeft", &LevelController::coinsForSecondLeft)
      .Field("OnLevelBegin", &LevelController::OnLevelBegin)
      .Call("GameEnd", &LevelController::GameEnd)
      .Call("IsCalm", &LevelController::IsCalm)
      .Call("SendLevelEvent", &LevelController::SendLevelEvent);
  Hears(type, &LevelController::OnObjectiveUpdate, &LevelController::HandleLevelFailedClosed,
        &LevelController::HandleSecondChanceUsed, &LevelController::HandleSecondChanceRejected);
}

bool LevelController::IsCalm() const {
  return std::ranges::count_if(engine::AtWork<Guest>::All(), &Guest::IsServable) <= 2;
}

void LevelController::OnDeactivate() { OnGuestSpawned.Clear(); }

static const LevelInfo* CurrentLevelInfo() {
  return ConfsController::Instance()->FindLevelInfo(ProgressController::Instance()->LevelId());
}

void LevelController::SetPlaying(bool value) {
  if (std::exchange(isPlaying, value) && !value) TaskQueue::ClearAll();
}

// Beginning

/// Most levels stand in files of their own, and are made when they are first played.
static void MakeDirector(engine::SceneObject& levels, const std::string& name) {
  if (levels.Find(name)) return;
  if (const engine::Template* level = LevelDirector::File(name)) level->CopyInactive(&levels).SetName(name);
}

bool LevelController::Prepare() {
  if (activeDirector) activeDirector->Object().SetActive(false);
  activeDirector = nullptr;
  preparation.Stop();

  const LevelInfo* level = CurrentLevelInfo();
  const std::string name = level ? level->directorName : "";
  if (levelContainer) {
    MakeDirector(*levelContainer, name);
    for (LevelDirector* director : levelContainer->AllInChildren<LevelDirector>(engine::Inactive::Include)) {
      director->Object().SetActive(false);
      if (director->Object().Name() == name) activeDirector = director;
    }
  }
  if (!activeDirector) {
    engine::Log::Warning("Failed to load LevelDirector {}", name);
    engine::Log::Warning("{} holds no director of that name",
                         levelContainer ? levelContainer->Path() : "the hotel without a levelContainer");
    return false;
  }
  activeDirector->Object().SetActive(true);
  preparation = Start(activeDirector->Prepare());
  return true;
}

void LevelController::BeginLevel() {
  if (LevelIntroController::IsInstantTest()) return void(isPlaying = true);
  Reset();
  isPlaying = true;
  LivesController::Instance()->DropLive();
  BoostersController::Instance()->SpendActiveBoosters();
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
  tips = 0;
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
  ended = force || (complete && !allow);
  if (ended) closing = Start(Close(complete));
}

static bool IsRuleBroken() {
  const ILevelConstraint* rules[] = {ObjectivesController::NoBanished.get(), ObjectivesController::NoExpired.get(),
                                     ObjectivesController::NoTrash.get()};
  return std::ranges::any_of(rules, [](const auto* rule) { return rule->IsActive() && rule->IsFailed(); });
}

/// Somebody of the staff serves the guest or is on the way. At the desk that is one at a time.
static bool IsServed(const Guest& guest) {
  const Interactable* service = guest.order && !guest.order->IsOver() ? guest.order->Interactable() : nullptr;
  const auto* desk = dynamic_cast<const ReceptionDesk*>(service);
  return service && service->isQueued && !(desk && guest.IsServable() && desk->FirstServable() != &guest);
}

static bool IsAnyoneServed() { return engine::AtWork<Guest>::First(IsServed); }

/// The last payment may still be on its way there.
static bool IsGoalShown() {
  const auto* bar = engine::Scenes::Get().First<ScoreObjWidget>();
  return !bar || bar->ShowsGoal();
}

engine::Routine LevelController::Close(bool won) {
  takesTasks = won;
  ObjectivesController::TimeObjective->TimerStarted = false;
  const bool areGuestsMissing = ObjectivesController::GuestsObjective->IsGoalOutOfReach();
  const bool isHopeless = IsRuleBroken() || areGuestsMissing;
  if (areGuestsMissing) co_await engine::Seconds(reasonIsSeen);
  if (!isHopeless) {
    const double end = engine::Clock::Get().Time();
    while (won && !IsGoalShown() && engine::Clock::Get().Time() < end + paymentLands) co_await engine::NextFrame();
    takesTasks = false;
    EventManager::Fire(Level_Closing{won});
    if (won) {
      co_await Cheer();
    } else {
      const double bell = engine::Clock::Get().Time();
      while (IsAnyoneServed() && engine::Clock::Get().Time() < bell + longestService) co_await engine::NextFrame();
      co_await engine::Seconds(paymentLands);
    }
  }
  if (!isPlaying) co_return;
  if (won || AllGoalsReached())
    GameEnd(true);
  else if (isHopeless)
    Start(WindowManager::ShowWindowRoutine<LevelFailedWindow>());
  else
    OfferSecondChanceOrLose();
}

// After the goal

/// What is in somebody's hands goes to one who waits for it, as if the player had still tapped there.
static void BringWhatIsCarried() {
  for (const Servant* servant : engine::AtWork<Servant>::All())
    for (const ItemType& carried : servant->ItemsCarried()) {
      const Guest* guest = engine::AtWork<Guest>::First([&](const Guest& one) {
        const auto* wanted = one.IsWaiting() ? dynamic_cast<const IItemConsumer*>(one.order->Interactable()) : nullptr;
        return wanted && wanted->CanConsume(carried);
      });
      TaskQueue* tasks = TaskQueue::GetInstance(servant->GetRole());
      if (guest && tasks) guest->order->Interactable()->isQueued = tasks->Enqueue(*guest->order->Interactable());
    }
}

/// The camera has a self-timer, so that no family goes home without its picture.
static bool TakePictures() {
  bool taken = false;
  for (const Guest* guest : engine::AtWork<Guest>::All()) {
    auto* camera = guest->IsWaiting() ? dynamic_cast<ScratchStation*>(guest->order->Interactable()) : nullptr;
    const auto* queue = camera ? camera->Get<GuestQueue>() : nullptr;
    if (!queue || !queue->IsServedTogether()) continue;
    camera->ServeAll();
    taken = true;
  }
  return taken;
}

/// The hostess does not wait for the player any more.
static void ChooseSuite() {
  const Guest* guest = engine::AtWork<Guest>::First([](const Guest& one) { return !one.GetSuite() && IsServed(one); });
  const auto* stay = guest ? dynamic_cast<const MoveInOrder*>(guest->order.get()) : nullptr;
  for (const bool best : {true, false})
    for (Suite* suite : engine::AtWork<Suite>::All()) {
      const Selector* offer = suite->Selector();
      if (stay && offer && offer->IsSelectable() && stay->IsRight(*suite) == best) return offer->onSelected();
    }
}

/// The lowest ones come first, since the sign hangs before the highest for a moment.
static GuestBubble* NextWish(bool isStaffWorking) {
  const StageUI* display = StageUI::Instance();
  std::vector<GuestBubble*> wishes =
      display ? display->Object().AllInChildren<GuestBubble>() : std::vector<GuestBubble*>();
  std::erase_if(wishes, [=](const GuestBubble* wish) {
    return !wish->IsOpen() || (isStaffWorking && IsServed(*wish->ShownOrder()->guest));
  });
  const auto lowest =
      std::ranges::min_element(wishes, {}, [](const auto* wish) { return wish->Object().Position().y; });
  return lowest == wishes.end() ? nullptr : *lowest;
}

engine::Routine LevelController::Cheer() {
  constexpr float signAppears = 0.3f, between = 0.2f, tipLands = 0.9f;
  const double bell = engine::Clock::Get().Time();
  const auto since = [=] { return float(engine::Clock::Get().Time() - bell); };
  bool skipped = false;
  const auto wait = [&](float seconds) -> engine::Routine {
    for (; seconds > 0 && !skipped; seconds -= engine::Clock::Get().Delta()) {
      co_await engine::NextFrame();
      // A tap before that was still meant for somebody.
      skipped = since() > signIsRead && engine::Input::Get().Pressed(engine::PointerButton::Left);
    }
  };
  const auto* bells = engine::Scenes::Get().First<ServedInARow>();
  BringWhatIsCarried();
  float last = TakePictures() ? paymentLands : signIsRead - signAppears;
  co_await wait(signAppears);
  for (int guests = 1;;) {
    const bool isStaffWorking = since() < longestErrand;
    if (since() > longestChoice) ChooseSuite();
    if (GuestBubble* wish = NextWish(isStaffWorking)) {
      wish->Tip(tip);
      tips += tip * (IScoreObjective::IsGoldDoubled() ? 2 : 1);
      if (bells) bells->Ring(++guests);
      last = std::max(last, tipLands);
      co_await wait(between);
    } else if (isStaffWorking && IsAnyoneServed()) {
      last = paymentLands;
      co_await engine::NextFrame();
    } else {
      break;
    }
  }
  co_await wait(last);
}

void LevelController::HandleLevelFailedClosed(const Window_Hide& event) {
  if (Closing() && event.Window && event.Window->Type == WindowType::LevelFailedWindow) OfferSecondChanceOrLose();
}

void LevelController::OfferSecondChanceOrLose() {
  if (SecondChanceController::Instance()->IsSecondChanceAvailable())
    Start(WindowManager::ShowWindowRoutine<SecondChanceWindow>());
  else
    GameEnd(false);
}

void LevelController::HandleSecondChanceUsed(const Game_SecondChanceUsed&) {
  closing.Stop();
  ended = false;
  takesTasks = true;
  ObjectivesController::TimeObjective->TimerStarted = isPlaying;
}

void LevelController::HandleSecondChanceRejected(const Game_SecondChanceRejected&) {
  if (ended) GameEnd(false);
}

// Ending

void LevelController::GameEnd(bool win) {
  if (!isPlaying) return;
  ended = true;
  SetPlaying(false);
  ProgressController& progress = *ProgressController::Instance();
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
  return int(std::ceil(float(ObjectivesController::ScoreObjective->GoldScore()) * 0.5f));
}

LevelController::Coins LevelController::PayOut() {
  Coins earned = ObjectivesController::GetEarnedCoins();
  // A tester can win without the goal, and has saved no time by that.
  if (IScoreObjective::IsUnlocked(ObjectiveType::Time) && ObjectivesController::ScoreObjective->IsComplete())
    earned[ObjectiveType::Time] = coinsForSecondLeft * ObjectivesController::TimeObjective->SecondsLeft();
  earned[ObjectiveType::Guests] = tips;
  int sum = 0;
  for (const auto& [type, coins] : earned) sum += coins;
  if (isLevelHard) sum *= 2;
  if (sum > 0) BalanceController::Instance()->AddCoins(sum, {.Source = AnalyticsUtils::Source::LevelWin});
  return earned;
}

engine::Routine LevelController::LevelEndWindowLauncher(bool win, Coins extraCoins) {
  co_await engine::Seconds(endWindowDelay);
  if (!ended || isPlaying) co_return;  // The player has left meanwhile.
  if (win)
    co_await WindowManager::ShowWindowRoutine<WinWindow>(
        [extraCoins, isHard = isLevelHard](WinWindow& window) { window.Show(extraCoins, isHard); });
  else
    co_await WindowManager::ShowWindowRoutine<RetryLevelWindow>();
}

void LevelController::OnQuit() {
  if (!Closing() || !AllGoalsReached()) return;
  GameEnd(true);
  GameState::Instance()->SaveInstant();
}

void LevelController::ForceEndGame() {
  if (!isPlaying) return;
  closing.Stop();
  ended = true;
  LevelStats::LevelEnded(false, true, false);
  if (activeDirector) activeDirector->Object().SetActive(false);
}

}  // namespace Corvane
