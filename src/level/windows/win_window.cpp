/*
 * Shows what a won level earned: counts the coins row by row, doubles them where due and sends
 * them flying to the balance. Show sets everything up and starts ShowRoutine; from there the
 * animator leads, its states calling StartCounters and Finish. The sums in `retainedCoins`,
 * `streakCoins` and `streakCrystals` are held back in the balance widgets and set to zero as they
 * are launched, so skipping, finishing and continuing do not send them twice. The window closes
 * once the widgets expect nothing more, and OnDisappear then leads to the outro or the menu.
 */
#include "level/windows/win_window.h"

#include <fmt/format.h>

#include "configuration/confs_controller.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "events/window_events.h"
#include "level/flow/game_controller.h"
#include "level/hud/smiles.h"
#include "level/objectives/objectives_controller.h"
#include "level/windows/win_window_gold_counter.h"
#include "level/windows/win_window_objective_widget.h"
#include "player/money/balance_widget.h"
#include "player/progress/progress_controller.h"
#include "rewards/flying/resource_flying_controller.h"
#include "shop/adverts/advertising_button.h"
#include "streak/win_streak_controller.h"
#include "streak/windows/win_streak_level_reward_view.h"
#include "values/locale_utils.h"
#include "windows/loading/scenes_loading_controller.h"
#include "windows/tooltips/tooltip_summoner.h"
#include "windows/window_controller.h"

namespace Corvane {

using engine::Inactive;

void WinWindow::Describe(engine::Type<WinWindow>& type) {
  type.Field("title", &WinWindow::title)
      .Field("goldCounter", &WinWindow::goldCounter)
      .Field("hardLevelObject", &WinWindow::hardLevelObject)
      .Field("x2Object", &WinWindow::x2Object)
      .Field("praise", &WinWindow::praise)
      .Field("skipper", &WinWindow::skipper)
      .Field("btn", &WinWindow::btn)
      .Field("adBtn", &WinWindow::adBtn)
      .Field("adCoins", &WinWindow::adCoins)
      .Field("content", &WinWindow::content)
      .Field("limitsDictionary", &WinWindow::limitsDictionary)
      .Field("winStreakReward", &WinWindow::winStreakReward)
      .Field("openStreakRewardButton", &WinWindow::openStreakRewardButton)
      .Field("coinsLeave", &WinWindow::coinsLeave)
      .Field("streakLeaves", &WinWindow::streakLeaves)
      .Field("coinsTarget", &WinWindow::coinsTarget)
      .Field("crystalsTarget", &WinWindow::crystalsTarget)
      .Call("X2Func", &WinWindow::X2Func)
      .Call("X2FuncAd", &WinWindow::X2FuncAd);
  Hears(type, &WinWindow::OnAdShowed);
}

/// First it ends the counting, then it leads on.
class WinWindow::BackButtonCommandCreator final : public ICommandCreator {
 public:
  explicit BackButtonCommandCreator(WinWindow& window) : window(window) {}

  // The skipper is asked first and is hidden once used, so the next command falls to `btn`. The
  // button is captured by value because the list in the loop is gone when the command runs. With
  // neither ready the command is empty.
  BackCommand CreateCommand() override {
    for (const engine::Ref<engine::Button>& button : {window.skipper, window.btn})
      if (button->ActiveAndEnabled() && button->interactable) return [button] { button->Invoke(); };
    return {};
  }

 private:
  WinWindow& window;
};

void WinWindow::Initialize() {
  // Show may run again on the same window, and a second round would add the click handlers twice.
  if (std::exchange(initialized, true)) return;
  for (engine::CanvasGroup* group : content->AllInChildren<engine::CanvasGroup>(Inactive::Include))
    canvasGroups.emplace_back(group);
  skipper->click.Add(this, &WinWindow::Skip);
  btn->click.Add(this, &WinWindow::Continue);
  adBtn->Get<engine::Button>()->click.Add(this, &WinWindow::AdDoublingPoints);
  openStreakRewardButton->click.Add(this, &WinWindow::OpenStreakReward);
  backButtonCommandCreator = std::make_unique<BackButtonCommandCreator>(*this);
}

// Set-up

/// The row that tells of it. What guests paid is what the bar has shown, as are tips where they were the goal. All else
/// was done for their smiles.
static ObjectiveType RowOf(ObjectiveType earnedBy) {
  const bool wereTipsTheGoal = ObjectivesController::ScoreObjective->Type() == ObjectiveType::Likes;
  // With gold as the goal, 30 for Likes and 20 for AllSmiles both land in the Smile row, which
  // then holds 50.
  if (earnedBy == ObjectiveType::Gold || earnedBy == ObjectiveType::Time) return earnedBy;
  return earnedBy == ObjectiveType::Likes && wereTipsTheGoal ? earnedBy : ObjectiveType::Smile;
}

void WinWindow::Show(const Coins& additionalCoins, bool isLevelHard) {
  Initialize();
  // Until OnDisappear takes this back, the groups inside the content do not follow those around
  // them.
  for (const auto& group : canvasGroups) group->ignoreParentGroups = true;
  isHard = isLevelHard;
  // The progress has moved on, so this is the level after the one that was won.
  const LevelId& next = ProgressController::Instance()->LevelId();
  const LevelInfo* level = ConfsController::Instance()->FindLevelInfo(next);
  isStory = level && level->isStory;
  hardLevelObject->SetActive(isHard);
  ShowTimes(isHard ? 2 : 1);
  skipped = false;
  skipper->interactable = true;
  skipper->Object().SetActive(true);

  totalEarnedCoins = 0;
  // Several sources can share a row, so amounts are added up and must start from nothing.
  earnedCoins.Clear();
  for (const auto& [type, coins] : additionalCoins) {
    earnedCoins[RowOf(type)] += coins;
    totalEarnedCoins += coins;
  }
  // The rows keep the single amounts and the total alone is doubled: 80 and 20 give rows worth 100
  // and a total of 200, and X2Func spins in the missing 100.
  if (isHard) totalEarnedCoins *= 2;
  retainedCoins = totalEarnedCoins;
  // Sets streakCoins and streakCrystals, so it has to run before they are held back below.
  SetStreakReward();
  coinsTarget->ClearRetained();
  coinsTarget->Retain(retainedCoins + streakCoins);
  crystalsTarget->ClearRetained();
  crystalsTarget->Retain(streakCrystals);
  goldCounter->Init(totalEarnedCoins);
  goldCounter->SetCurrentValue(0);
  adCoins->SetText("+" + std::to_string(totalEarnedCoins));
  adBtn->Offer(!isHard && totalEarnedCoins > 0);

  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  auto& parameters = Object().GetOrAdd<engine::TermParameters>();
  // No 1 is added here: after the level with index 4 is won the progress stands at 5, which is the
  // number the play window gave the won level.
  parameters.Set("LEVEL", next.level);
  parameters.Set("LIKES SCORE", score.LikesScore());
  parameters.Set("SECONDS", ObjectivesController::TimeObjective->SecondsLeft());
  if (const auto* smiles = engine::Scenes::Get().First<Smiles>(Inactive::Include)) {
    parameters.Set("HAPPY", smiles->Kept());
    parameters.Set("GUESTS", smiles->Guests());
  }
  const int* prize = additionalCoins.Find(ObjectiveType::AllSmiles);
  // Read from the list as it was handed in, because in earnedCoins this prize has already melted
  // into the Smile row. FillRows and Praise go by it, so it must be known before them.
  isPerfect = prize && *prize > 0;
  praise->SetActive(false);
  LocaleUtils::SetLocale(title.Get(), "Windows/Win/Title", &Object());
  FillRows();

  // OnDeactivate ends this subscription, so each Show needs its own.
  EventManager::Subscribe(this, &WinWindow::OnDisappear);
  Object().SetActive(true);
  Start(ShowRoutine());
}

void WinWindow::SetStreakReward() {
  const StreakState streak = WinStreakController::Instance()->CurrentState();
  winStreakReward->Object().SetActive(streak != StreakState::Inactive && streak != StreakState::Lose);
  const RewardContent* reward = winStreakReward->Object().ActiveSelf() ? winStreakReward->LevelReward() : nullptr;
  // Besides letting the button be pressed, this marks a gift not yet opened, and OpenStreakReward
  // and Continue go by it. Without a running streak there is no reward, and both amounts below
  // become zero.
  openStreakRewardButton->interactable = reward;
  streakCoins = reward ? reward->Coins() : 0;
  streakCrystals = reward ? reward->Crystals() : 0;
  crystalsTarget->Object().SetActive(streakCrystals > 0);
}

/// In the order in which they are counted.
static constexpr ObjectiveType Rows[] = {ObjectiveType::Gold, ObjectiveType::Likes, ObjectiveType::Time,
                                         ObjectiveType::Smile};

void WinWindow::FillRows() {
  for (const ObjectiveType type : Rows) {
    // Each type in Rows needs an entry in limitsDictionary, since it is followed without a check.
    WinWindowObjectiveWidget& row = *limitsDictionary[type];
    if (auto* summoner = row.icon->Get<TooltipSummoner>())
      summoner->SetTooltip("Windows/Win/Tooltips/" + engine::EnumName(type), Get<engine::TermParameters>());
    row.Init(type, Earned(type));
  }
  // The prize for that is part of the sum.
  const char* happy = isPerfect ? "Windows/Win/Rows/AllSmiles" : "Windows/Win/Rows/Smile";
  engine::SceneObject& name = Needed(limitsDictionary[ObjectiveType::Smile]->Object().Find("Name"));
  LocaleUtils::SetLocale(name.Get<engine::Text>(), happy, &Object());
}

engine::Routine WinWindow::ShowRoutine() {
  // Who skips wants to go on: the button that comes then has to find a window that can close.
  constexpr float confettiAlone = 0.9f;
  // Skipping cuts the wait short: DisableSkipper sets `skipped`, and the loop ends at its next
  // look.
  for (float waited = 0; waited < confettiAlone && !skipped; waited += engine::Clock::Get().Delta())
    co_await engine::NextFrame();
  Get<WindowController>()->Show();
  engine::Animator& animator = *Get<engine::Animator>();
  animator.SetBool("IsStoryLevel", isStory);
  animator.SetBool("IsHardLevel", isHard);
  animator.SetTrigger("Show");
  if (!winStreakReward->Object().Active()) co_return;
  co_await engine::RealSeconds(0.5f);
  winStreakReward->PlayProgressbarAnim();
}

// Counting

int WinWindow::Earned(ObjectiveType type) const {
  const int* coins = earnedCoins.Find(type);
  return coins ? *coins : 0;
}

void WinWindow::StartCounters() {
  constexpr float goldTime = 0.7f, rowTime = 0.45f;
  engine::Sequence sequence;
  for (const ObjectiveType type : Rows) {
    const int coins = Earned(type);
    // Rows that earned nothing take no time. With Gold 80, Time 20 and Smile 15 the spins last 0.7
    // + 0.45 + 0.45 = 1.6 seconds and add 115.
    if (coins <= 0) continue;
    WinWindowObjectiveWidget* row = limitsDictionary[type].Get();
    sequence.AppendCallback(row, &WinWindowObjectiveWidget::Begin);
    if (type == ObjectiveType::Smile) sequence.AppendCallback(this, &WinWindow::Praise);
    sequence.Append(goldCounter->GetSpinSequence(coins, type == ObjectiveType::Gold ? goldTime : rowTime));
    sequence.AppendCallback(row, &WinWindowObjectiveWidget::End);
  }
  // Appended even when no row earned a coin, so that the animator still gets its trigger.
  sequence.AppendCallback(this, &WinWindow::CountersFinished);
  countersSeq = sequence.Play();
}

void WinWindow::Praise() {
  // Both the counting and Skip come here, and once the praise is up another call changes nothing.
  if (!isPerfect || praise->ActiveSelf()) return;
  LocaleUtils::SetLocale(title.Get(), "Windows/Win/Perfect", &Object());
  praise->SetActive(true);
}

void WinWindow::CountersFinished() { Get<engine::Animator>()->SetTrigger("CountersFinished"); }

// On a hard level the total already holds the doubling, so half of it is what the rows have not
// counted.
void WinWindow::X2Func(float seconds) { x2Seq = goldCounter->GetSpinSequence(totalEarnedCoins / 2, seconds).Play(); }

// Doubling

const engine::Button* WinWindow::AdButton() const {
  return adBtn->Object().Active() ? adBtn->Get<engine::Button>() : nullptr;
}

void WinWindow::AdDoublingPoints() {
  // Continue may already have begun to close the window, which has to stay while the advert is
  // watched.
  closing.Stop();
  adBtn->Watch({{"EarnedCoins", totalEarnedCoins}});
}

void WinWindow::ShowTimes(int value) {
  times = value;
  x2Object->SetActive(times > 1);
  Needed(x2Object->InChildren<engine::Text>(Inactive::Include)).SetText("×" + std::to_string(times));
}

/// The coins have been paid already, but the player is to see them come.
void WinWindow::OnAdShowed(const Ads_RewardedEvent& event) {
  if (event.Type != AdTypes::DoublingPoints) return;
  // If the first coins have not been launched yet, 100 held back plus 100 for the advert fly
  // together as 200; otherwise just the new 100 do.
  retainedCoins += totalEarnedCoins;
  coinsTarget->Retain(totalEarnedCoins);
  ShowTimes(times + 1);
  Get<engine::Animator>()->SetTrigger("DoublePoints");
}

void WinWindow::X2FuncAd(float seconds) {
  // The coins leave when the counter has finished. The sequence is kept so that Skip and
  // OnDeactivate can stop it.
  x2Seq = goldCounter->GetSpinSequence(totalEarnedCoins, seconds).AppendCallback(this, &WinWindow::LaunchCoins).Play();
}

/// Of what has been held back there.
static void Launch(const engine::SceneObject& source, BalanceWidget& target, FlyingResourceType type, int amount) {
  if (amount <= 0) return;
  // Without a flight controller nothing would fly in to free the amount, so it is released at
  // once.
  if (ResourceFlyingController* flights = ResourceFlyingController::Instance())
    flights->Launch(source, target, type, amount, false, -1, FlyingResourceWay::UpAndAcross);
  else
    target.Release(amount);
}

void WinWindow::LaunchCoins() {
  Launch(*coinsLeave, *coinsTarget, FlyingResourceType::Gold, std::exchange(retainedCoins, 0));
}

// The end

void WinWindow::DisableSkipper() {
  skipped = true;
  skipper->interactable = false;
  skipper->Object().SetActive(false);
}

void WinWindow::Skip() {
  if (skipped) return;
  LaunchCoins();
  DisableSkipper();
  engine::Animator& animator = *Get<engine::Animator>();
  animator.JumpToEnd();
  animator.SetTrigger("Skip");
  // Both are stopped before the final value is set, or a running spin would go on and change it.
  countersSeq.Kill();
  x2Seq.Kill();
  goldCounter->SetCurrentValue(totalEarnedCoins);
  // The killed sequence can no longer finish its rows or call Praise, so both are made up for
  // here, also for rows whose turn had not come.
  for (const auto& [type, row] : limitsDictionary) {
    row->ShowCoins();
    row->End();
  }
  Praise();
  if (isStory) animator.SetTrigger("Letter");
}

void WinWindow::Finish() {
  LaunchCoins();
  DisableSkipper();
  Start(OpenWhenCounted());
}

/// The gift of the win streak comes once the coins have been seen.
engine::Routine WinWindow::OpenWhenCounted() {
  co_await engine::RealSeconds(0.4f);
  OpenStreakReward();
}

/// Whoever is quicker sees it, too, before the window closes.
void WinWindow::Continue() {
  LaunchCoins();
  // Asked before OpenStreakReward lowers the flag. A new gift holds the window for at least one
  // second; a second press finds it opened and starts the closing over without that wait.
  const bool isGiftNew = openStreakRewardButton->interactable;
  OpenStreakReward();
  closing.Stop();
  closing = Start(CloseOnceAllHasArrived(isGiftNew ? 1 : 0));
}

engine::Routine WinWindow::CloseOnceAllHasArrived(float seconds) {
  co_await engine::RealSeconds(seconds);
  while (coinsTarget->IsExpecting() || crystalsTarget->IsExpecting()) co_await engine::NextFrame();
  Get<WindowController>()->HideWhenShown();
}

void WinWindow::OpenStreakReward() {
  // Continue and the delayed OpenWhenCounted both come here; whichever is first lowers the flag,
  // and the other returns.
  if (!std::exchange(openStreakRewardButton->interactable, false)) return;
  winStreakReward->Open();
  Launch(*streakLeaves, *coinsTarget, FlyingResourceType::Gold, std::exchange(streakCoins, 0));
  Launch(*streakLeaves, *crystalsTarget, FlyingResourceType::Crystals, std::exchange(streakCrystals, 0));
}

void WinWindow::OnDisappear(const Window_Disappear& event) {
  if (event.Window != Get<WindowController>()) return;
  for (const auto& group : canvasGroups) group->ignoreParentGroups = false;
  // A scene named here takes the place of the menu.
  const std::string& outro = ProgressController::Instance()->OutroScene;
  if (outro.empty())
    GameController::Instance()->StartMenu();
  else
    ScenesLoadingController::Instance()->LoadSceneByTemplate(outro);
}

void WinWindow::OnDeactivate() {
  EventManager::Unsubscribe(this, &WinWindow::OnDisappear);
  countersSeq.Kill();
  x2Seq.Kill();
  // Coins that were not launched, say 200 from the level and 50 from the streak, are released here
  // without a flight, so that the balance does not go on holding them back.
  if (const int left = std::exchange(retainedCoins, 0) + std::exchange(streakCoins, 0); left > 0)
    coinsTarget->Release(left);
}

void WinWindowGoldCounterState::OnEnter(engine::Animator& animator, const engine::AnimatorState&) {
  if (auto* window = animator.Object().Get<WinWindow>()) window->StartCounters();
}

void WinWindowEndState::OnEnter(engine::Animator& animator, const engine::AnimatorState&) {
  if (auto* window = animator.Object().Get<WinWindow>()) window->Finish();
}

}  // namespace Corvane
