/*
 * Lays the reward ladder out over the window's items and collects the current one. OnActivate
 * fixes `tier`, and GainReward pays that same tier, so what is paid is the day that was marked as
 * current when the window came up.
 */
#include "rewards/daily_bonus/daily_bonus_window.h"

#include "configuration/confs_controller.h"
#include "player/money/balance_widget.h"
#include "rewards/daily_bonus/daily_bonus_controller.h"
#include "rewards/daily_bonus/daily_bonus_reward_item.h"
#include "windows/window_controller.h"

namespace Corvane {

void DailyBonusWindow::Describe(engine::Type<DailyBonusWindow>& type) {
  type.Field("rewardItems", &DailyBonusWindow::rewardItems)
      .Field("CoinsTarget", &DailyBonusWindow::CoinsTarget)
      .Field("CrystTarget", &DailyBonusWindow::CrystTarget)
      .Call("GainReward", &DailyBonusWindow::GainReward);
}

BackCommand DailyBonusWindow::CreateCommand() {
  return [this] { GainReward(); };
}

void DailyBonusWindow::OnActivate() {
  once = false;
  tier = DailyBonusController::Instance()->RewardTier();
  const std::vector<ProgressRewardInfo>& ladder = ConfsController::Instance()->dailyBonus.rewards;
  // With 5 rewards and 7 items, the last two items are hidden and the fifth counts as the last
  // day.
  const int days = int(std::min(ladder.size(), rewardItems.size()));
  if (ladder.size() != rewardItems.size())
    engine::Log::Warning("The daily bonus has {} rewards, its window {} days", ladder.size(), rewardItems.size());
  for (int i = 0; i < int(rewardItems.size()); ++i) {
    rewardItems[size_t(i)]->Object().SetActive(i < days);
    if (i < days) rewardItems[size_t(i)]->Set(ladder[size_t(i)], i == tier, i < tier, i == days - 1, i + 1);
  }
}

void DailyBonusWindow::GainReward() {
  if (std::exchange(once, true)) return;
  const ProgressRewardInfo* reward = DailyBonusController::Instance()->GainBonus(tier);
  // With nothing paid, or no item to show it on, no animation would close the window, so it is
  // closed here.
  if (!reward || tier >= int(rewardItems.size())) return Get<WindowController>()->HideWhenShown();
  rewardItems[size_t(tier)]->Collect(*reward, *CoinsTarget, *CrystTarget);
  // Takes piece `tier` off the last day's puzzle as well.
  rewardItems.back()->UpdatePuzzle(tier);
}

}  // namespace Corvane
