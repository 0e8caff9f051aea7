/*
 * Draws one day of the daily bonus and plays its collection. Set chooses the pad, captions and
 * puzzle pieces from the flags its caller passes, and asks DailyBonusController for the next tier
 * to know how much of the puzzle is left. Collect only shows a reward that has been paid: it ticks
 * the day, triggers the animation and launches the icons. The window is closed separately, by
 * HideWindow.
 */
#include "rewards/daily_bonus/daily_bonus_reward_item.h"

#include "player/money/balance_widget.h"
#include "rewards/daily_bonus/daily_bonus_controller.h"
#include "rewards/flying/resource_flying_controller.h"
#include "sound/sound_manager.h"
#include "windows/window_controller.h"

namespace Corvane {

using engine::Inactive;

void DailyBonusRewardItem::Describe(engine::Type<DailyBonusRewardItem>& type) {
  type.Field("coins", &DailyBonusRewardItem::coins)
      .Field("crystals", &DailyBonusRewardItem::crystals)
      .Field("currentPad", &DailyBonusRewardItem::currentPad)
      .Field("prevPad", &DailyBonusRewardItem::prevPad)
      .Field("nextPad", &DailyBonusRewardItem::nextPad)
      .Field("lastPad", &DailyBonusRewardItem::lastPad)
      .Field("tick", &DailyBonusRewardItem::tick)
      .Field("backBottomActive", &DailyBonusRewardItem::backBottomActive)
      .Field("backBottomNotActive", &DailyBonusRewardItem::backBottomNotActive)
      .Field("puzzleParts", &DailyBonusRewardItem::puzzleParts)
      .Field("puzzleLine", &DailyBonusRewardItem::puzzleLine)
      .Field("descriptions", &DailyBonusRewardItem::descriptions)
      .Field("titleParams", &DailyBonusRewardItem::titleParams)
      .Field("titleParamsActive", &DailyBonusRewardItem::titleParamsActive)
      .Call("PlayPop", &DailyBonusRewardItem::PlayPop)
      .Call("HideWindow", &DailyBonusRewardItem::HideWindow);
}

// A part with nothing in it is hidden and its label left alone.
static void SetAmount(engine::SceneObject& part, int amount) {
  part.SetActive(amount > 0);
  if (amount > 0) part.InChildren<engine::Text>(Inactive::Include)->SetText(std::to_string(amount));
}

void DailyBonusRewardItem::Set(const ProgressRewardInfo& progressReward, bool isCurrent, bool isCollected, bool isLast,
                               int dayCount) {
  SetAmount(*coins, progressReward.content.Coins());
  SetAmount(*crystals, progressReward.content.Crystals());
  // As long as a day is not both current and collected, exactly one pad shows. On a ladder of 7
  // with the third day current, days 1 and 2 get `prevPad`, day 3 `currentPad`, days 4 to 6
  // `nextPad` and day 7 `lastPad`. Being current outranks being last.
  currentPad->SetActive(isCurrent);
  prevPad->SetActive(isCollected && !isLast);
  nextPad->SetActive(!isCollected && !isLast && !isCurrent);
  lastPad->SetActive(isLast && !isCurrent);
  const int next = DailyBonusController::Instance()->RewardTier();
  // Takes the last collected tier, hence the minus one. With 2 as the next tier, pieces 0 and 1
  // are gone and those from 2 on remain. The line goes once the next tier reaches the number of
  // pieces.
  UpdatePuzzle(next - 1);
  puzzleLine->SetActive(next < int(puzzleParts.size()));
  for (const Part& one : descriptions) one->SetActive(isCurrent || isCollected);
  backBottomActive->SetActive(isCurrent || isLast);
  backBottomNotActive->SetActive(!isCurrent && !isLast);
  tick->SetActive(isCollected);
  for (const auto* titles : {&titleParams, &titleParamsActive})
    for (const auto& title : *titles) {
      title->Set("DAY", dayCount);
      // Both lists get the number, but only one is visible: `titleParamsActive` on the current
      // day, `titleParams` on the others.
      title->Object().SetActive(isCurrent == (titles == &titleParamsActive));
    }
  // Kept in a field so that each later activation can set the animator again; the call below
  // applies it at once.
  IsOrange = isCurrent;
  OnActivate();
}

void DailyBonusRewardItem::UpdatePuzzle(int currentTier) {
  for (int i = 0; i < int(puzzleParts.size()); ++i) puzzleParts[size_t(i)]->SetActive(currentTier < i);
}

void DailyBonusRewardItem::Collect(const ProgressRewardInfo& progressReward, BalanceCoinsWidget& coinsTarget,
                                   BalanceCrystalWidget& crystalTarget) {
  tick->SetActive(true);
  Needed(Get<engine::Animator>()).SetTrigger("Collect");
  if (ResourceFlyingController* flights = ResourceFlyingController::Instance()) {
    const RewardContent& content = progressReward.content;
    const auto way = FlyingResourceWay::UpAndAcross;
    // The balance has already been credited, so Launch is told to hold the amount back, and the
    // number shown catches up as the icons arrive. The -1 stands for the region of the player's
    // current level.
    if (content.Coins() > 0)
      flights->Launch(*coins, coinsTarget, FlyingResourceType::Gold, content.Coins(), true, -1, way);
    if (content.Crystals() > 0)
      flights->Launch(*crystals, crystalTarget, FlyingResourceType::Crystals, content.Crystals(), true, -1, way);
  }
  Sound::Play(AudioEvent::AcceptButtonTap);
}

void DailyBonusRewardItem::OnActivate() { Needed(Get<engine::Animator>()).SetBool("Active", IsOrange); }

void DailyBonusRewardItem::PlayPop() { Sound::Play(AudioEvent::BubbleAppear); }

void DailyBonusRewardItem::HideWindow() {
  Sound::Play(AudioEvent::ReceptionPayment);
  InParents<WindowController>()->HideWhenShown();
}

}  // namespace Corvane
