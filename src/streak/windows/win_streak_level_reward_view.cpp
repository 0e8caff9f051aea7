/*
 * Shows after a won level what the win streak gives for it and how far the player has come.
 * `OnActivate` sets everything as it was before the win, with the bar one level behind. `Open` and
 * `PlayProgressbarAnim` then bring it up to date, so they have to follow the activation.
 */
#include "streak/windows/win_streak_level_reward_view.h"

#include <algorithm>

#include "player/progress/progress_controller.h"
#include "streak/win_streak_controller.h"
#include "streak/windows/streak_level_points.h"
#include "streak/windows/win_streak_content.h"

namespace Corvane {

void WinStreakLevelRewardView::Describe(engine::Type<WinStreakLevelRewardView>& type) {
  type.Field("rewardsRoot", &WinStreakLevelRewardView::rewardsRoot)
      .Field("rewardAmountLabel", &WinStreakLevelRewardView::rewardAmountLabel)
      .Field("levelPoints", &WinStreakLevelRewardView::levelPoints)
      .Field("milestoneObj", &WinStreakLevelRewardView::milestoneObj)
      .Field("rewardImage", &WinStreakLevelRewardView::rewardImage);
}

/// The progress has moved on to it after the win.
static int NextLevel() { return ProgressController::Instance()->LevelId().level; }
// This also finds a streak that has ended, so the win that ends it can still be shown.
static const WinStreakConfig* Config() { return WinStreakController::Instance()->ActiveStreakConfig(); }

// The reward is looked up under the level to come, not the one just won. Null without a streak.
const RewardContent* WinStreakLevelRewardView::LevelReward() {
  return Config() ? Config()->TryGetLevelReward(NextLevel()) : nullptr;
}

void WinStreakLevelRewardView::OnActivate() {
  const WinStreakConfig* config = Config();
  if (!config) return;
  const int won = NextLevel() - 1;
  // The first milestone beyond the won level is the target, which needs the milestones sorted by
  // level. With 3 and 6, won level 3 leads to 6; from 6 on the target is the end of the streak.
  const auto next = std::ranges::find_if(config->milestones, [won](const auto& one) { return won < one.level; });
  const bool isMilestone = next != config->milestones.end();
  nextMilestoneLevel = isMilestone ? next->level : config->endLevel;
  // The first milestone has none before it, so its piece begins at the start level. An empty list
  // lands here too, as its begin is its end, and the piece is then the whole streak.
  const int prevMilestoneLevel = next == config->milestones.begin() ? config->startLevel : std::prev(next)->level;

  milestoneObj->SetActive(isMilestone);
  rewardImage->Object().SetActive(!isMilestone);
  if (const WinStreakContent* content = WinStreakContent::Find(config->eventType))
    rewardImage->SetSprite(content->rewardSpriteSmall);
  levelPoints->SetPoints(prevMilestoneLevel, won, nextMilestoneLevel);
  SetReward();
  Get<engine::ClipPlayer>()->Play("Closed");
}

void WinStreakLevelRewardView::SetReward() {
  for (const auto& kind : rewardsRoot->Children()) kind->SetActive(false);
  const RewardContent* reward = LevelReward();
  rewardsRoot->SetActive(reward);
  if (!reward) return;
  // There is one label, so only the first entry that has a child of its name is shown.
  for (const auto& [key, count] : reward->content)
    if (engine::SceneObject* kind = rewardsRoot->Find(key)) {
      kind->SetActive(true);
      return rewardAmountLabel->SetText("+" + std::to_string(count));
    }
}

void WinStreakLevelRewardView::Open() { Get<engine::ClipPlayer>()->Play("Open"); }

void WinStreakLevelRewardView::PlayProgressbarAnim() {
  // From where `OnActivate` left the bar this is one level on, such as from 4 to 5.
  levelPoints->MoveTo(NextLevel());
  // The target may be the end of the streak, where `milestoneObj` is switched off. The clip is
  // played on its parent, so it runs in both cases.
  if (nextMilestoneLevel == NextLevel()) milestoneObj->Parent()->Get<engine::ClipPlayer>()->Play();
}

}  // namespace Corvane
