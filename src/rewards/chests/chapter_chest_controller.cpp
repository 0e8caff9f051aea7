/*
 * Keeps the chest that a won level has earned, pays it once and stores it with the save. A win
 * first pays a chest that still waits, then looks the level up in its chapter's rewards and keeps
 * a copy marked active. That mark alone decides whether there is anything to pay.
 */
#include "rewards/chests/chapter_chest_controller.h"

#include <algorithm>

#include "configuration/confs_controller.h"
#include "configuration/general_configs.h"
#include "save/game_state.h"
#include "services/analytics/analytics_utils.h"
#include "values/xml_utils.h"

namespace Corvane {

void ChapterChestController::CheckReward(const LevelId& won) {
  // This has to come before the new info replaces the old one, or an untaken chest would be lost.
  GainReward();
  currentRewardInfo = std::make_shared<ProgressRewardInfo>();
  const ChapterInfo* chapter = ConfsController::Instance()->FindChapterInfo(won);
  if (!chapter) return;
  // Chapter levels count from 0 and rewards from 1: winning chapter level 4 earns the reward for
  // level 5.
  const auto earned = std::ranges::find(chapter->rewards, won.ChapterLevel() + 1, &ProgressRewardInfo::level);
  if (earned == chapter->rewards.end()) return;
  *currentRewardInfo = *earned;
  currentRewardInfo->active = true;
  isBig = earned == chapter->rewards.end() - 1;
}

void ChapterChestController::GainReward() {
  if (!IsRewardTime()) return;
  // Cleared before paying, so that a second call finds nothing to pay. Saving comes last and
  // stores the payment and the cleared mark together.
  currentRewardInfo->active = false;
  ++rewardsCollected;
  currentRewardInfo->content.ApplyReward({AnalyticsUtils::Source::Present});
  Owner.Save();
}

void ChapterChestController::SetDebugReward(const ProgressRewardInfo& reward) {
  if (GeneralConfigs::IsCheater()) currentRewardInfo = std::make_shared<ProgressRewardInfo>(reward);
}

void ChapterChestController::Load(pugi::xml_node node) {
  currentRewardInfo = std::make_shared<ProgressRewardInfo>();
  currentRewardInfo->Load(node.child("reward"));
  rewardsCollected = XmlUtils::GetAttrValue(node, "rewards_collected", 0);
  isBig = XmlUtils::GetAttrValue(node, "reward_big", false);
}

void ChapterChestController::Save(pugi::xml_node element) {
  pugi::xml_node reward = element.append_child("reward");
  if (currentRewardInfo) currentRewardInfo->Save(reward);
  XmlUtils::AddAttrValue(element, "rewards_collected", rewardsCollected);
  XmlUtils::AddAttrValue(element, "reward_big", isBig);
}

}  // namespace Corvane
