/*
 * Fills the markers on the way through a win streak: milestones with their level and number of
 * golden orders, and the end with its chest. `Set` shows either the label or the tick of a
 * milestone, and `ShowCheckboxAnim` switches to the tick. `SayNow` brings the label back with
 * other words and leaves the tick as it is.
 */
#include "streak/windows/milestone_item.h"

#include "streak/windows/win_streak_content.h"
#include "values/locale_utils.h"

namespace Corvane {

void MilestoneItem::Describe(engine::Type<MilestoneItem>& type) {
  type.Field("levelLabel", &MilestoneItem::levelLabel)
      .Field("ordersLabel", &MilestoneItem::ordersLabel)
      .Field("checkRoot", &MilestoneItem::checkRoot);
}

/// As players count them, from 1.
static void ShowLevel(engine::Text& label, const char* term, int number) {
  label.Object().GetOrAdd<engine::TermParameters>().Set("LEVEL", number);
  LocaleUtils::SetLocale(&label, term, &label.Object());
}

void MilestoneItem::Set(int level, int ordersCount, bool checkEnabled) {
  Level = level;
  // Levels count from 0 here, so level 4 is shown as 5.
  ShowLevel(*levelLabel, "WinStreak/MilestoneLevel", level + 1);
  ordersLabel->SetText(std::to_string(ordersCount));
  // Once it is reached, the tick would seem to belong to a level that is yet to be won.
  levelLabel->Object().SetActive(!checkEnabled);
  checkRoot->SetActive(checkEnabled);
}

void MilestoneItem::ShowCheckboxAnim() {
  levelLabel->Object().SetActive(false);
  checkRoot->SetActive(true);
  Get<engine::ClipPlayer>()->Play("ShowCheck");
}

void MilestoneItem::SayNow() {
  levelLabel->Object().SetActive(true);
  LocaleUtils::SetLocale(levelLabel.Get(), "WinStreak/Now");
}

void RewardItem::Describe(engine::Type<RewardItem>& type) {
  type.Field("levelLabel", &RewardItem::levelLabel).Field("rewardPosition", &RewardItem::rewardPosition);
}

// Nothing is added to the number: a streak that ends at 10 is won with level 9, which players
// count as 10.
void RewardItem::Set(int level, const std::string& eventType) {
  ShowLevel(*levelLabel, "WinStreak/RewardLevel", level);  // The last one to win.
  const WinStreakContent* content = WinStreakContent::Find(eventType);
  PutInto(*rewardPosition, content ? content->rewardTemplate : nullptr);
}

}  // namespace Corvane
