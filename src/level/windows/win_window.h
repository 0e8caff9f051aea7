#pragma once

#include <memory>
#include <vector>

#include "configuration/objective_type.h"
#include "engine/animation/animator.h"
#include "engine/base/ordered_map.h"
#include "engine/time/routine.h"
#include "engine/time/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/text.h"
#include "windows/command_creator.h"

namespace Corvane {

class AdvertisingButton;
class BalanceCoinsWidget;
class BalanceCrystalWidget;
class WinWindowGoldCounter;
class WinStreakLevelRewardView;
class WinWindowObjectiveWidget;
struct Ads_RewardedEvent;
struct Window_Disappear;

/// Celebrates a won level: counts what it earned, goal by goal, and lets the coins fly to the player's balance. They
/// have been paid before; the window only holds them back in the balance that it shows.
class WinWindow : public engine::Component, public ICommandCreatorHolder {
 public:
  using Coins = engine::OrderedMap<ObjectiveType, int>;

  static void Describe(engine::Type<WinWindow>& type);

  /// Takes what each goal has earned; a hard level has paid twice that.
  void Show(const Coins& additionalCoins, bool isLevelHard);
  // Called by the window's animator

  void StartCounters();
  void Finish();
  /// Counts the second half of what a hard level pays.
  void X2Func(float seconds);
  /// Counts once more what the level has paid, after an advertisement.
  void X2FuncAd(float seconds);

  /// Has come, and everything in it has been counted.
  bool HasCounted() const { return skipped; }
  /// Not there while the coins cannot be doubled.
  const engine::Button* AdButton() const;

  ICommandCreator* CommandCreator() override { return backButtonCommandCreator.get(); }

  void OnDeactivate() override;

 private:
  class BackButtonCommandCreator;

  void Initialize();
  void FillRows();
  engine::Routine ShowRoutine();
  int Earned(ObjectiveType type) const;
  /// All that are still held back.
  void LaunchCoins();
  /// Whoever made everybody smile reads so in the title, while the smiles are counted.
  void Praise();
  void CountersFinished();
  void DisableSkipper();
  void Skip();
  void Continue();
  engine::Routine OpenWhenCounted();
  /// Waits so long at least.
  engine::Routine CloseOnceAllHasArrived(float seconds);
  void SetStreakReward();
  void OpenStreakReward();
  void ShowTimes(int value);
  void AdDoublingPoints();
  void OnAdShowed(const Ads_RewardedEvent& event);
  void OnDisappear(const Window_Disappear& event);

  engine::Ref<engine::Text> title;
  engine::Ref<WinWindowGoldCounter> goldCounter;
  engine::Ref<engine::SceneObject> hardLevelObject, x2Object;
  engine::Ref<engine::SceneObject> praise;  ///< Beside the title, for all smiles.
  engine::Ref<engine::Button> skipper;      ///< Brings the counting to its end.
  engine::Ref<engine::Button> btn;          ///< Leads on.
  engine::Ref<AdvertisingButton> adBtn;
  engine::Ref<engine::Text> adCoins;  ///< What it pays.
  engine::Ref<engine::SceneObject> content;
  engine::Ref<engine::SceneObject> coinsLeave, streakLeaves;  ///< Where they set off, beside all that is to be read.
  engine::OrderedMap<ObjectiveType, engine::Ref<WinWindowObjectiveWidget>> limitsDictionary;
  engine::Ref<WinStreakLevelRewardView> winStreakReward;
  engine::Ref<engine::Button> openStreakRewardButton;
  engine::Ref<BalanceCoinsWidget> coinsTarget;
  engine::Ref<BalanceCrystalWidget> crystalsTarget;

  std::vector<engine::Ref<engine::CanvasGroup>> canvasGroups;
  std::unique_ptr<ICommandCreator> backButtonCommandCreator;
  engine::Tween countersSeq, x2Seq;
  engine::RoutineHandle closing;
  Coins earnedCoins;
  int totalEarnedCoins = 0;
  int times = 1;                            ///< That the player has got what was counted.
  int retainedCoins = 0;                    ///< Paid, but not yet on their way to the balance.
  int streakCoins = 0, streakCrystals = 0;  ///< Held back until the player opens them.
  bool isHard = false, isStory = false, isPerfect = false;
  bool initialized = false;
  bool skipped = false;  ///< Or everything has been counted.
};

/// Begins to count when the window's animator gets there.
class WinWindowGoldCounterState : public engine::StateBehaviour {
 public:
  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override;
};

/// Everything has been shown.
class WinWindowEndState : public engine::StateBehaviour {
 public:
  void OnEnter(engine::Animator& animator, const engine::AnimatorState&) override;
};

}  // namespace Corvane
