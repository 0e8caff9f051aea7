#pragma once

#include "engine/animation/clip_player.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Corvane {

class RewardContent;
class StreakLevelPoints;

/// In the window of a won level: what the win streak pays for it, and how far it is to the next milestone or the end.
class WinStreakLevelRewardView : public engine::Component {
 public:
  static void Describe(engine::Type<WinStreakLevelRewardView>& type);

  /// What the last win was paid for; null when the streak gave nothing, or there is none.
  static const RewardContent* LevelReward();
  void Open();
  void PlayProgressbarAnim();

  void OnActivate() override;

 private:
  void SetReward();

  engine::Ref<engine::SceneObject> rewardsRoot;  ///< Has a child for each kind of reward, by its key.
  engine::Ref<engine::Text> rewardAmountLabel;
  engine::Ref<StreakLevelPoints> levelPoints;
  engine::Ref<engine::SceneObject> milestoneObj;
  engine::Ref<engine::Image> rewardImage;
  int nextMilestoneLevel = 0;
};

}  // namespace Corvane
