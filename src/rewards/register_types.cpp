/*
 * Makes the engine's registry aware of the components and windows of the rewards, grouped by
 * feature. It keeps no state and only calls Add for one type after another, so a new scene type of
 * this area joins here. Plain data such as RewardContent and the saved PlayerReturnController are
 * not listed.
 */
#include "rewards/register_types.h"

#include "engine/describe/assets.h"
#include "rewards/chests/chapter_chest_widget.h"
#include "rewards/chests/chest_animators.h"
#include "rewards/chests/chest_reward_place_holder.h"
#include "rewards/chests/chest_window.h"
#include "rewards/compensation/compensation_window.h"
#include "rewards/daily_bonus/daily_bonus_reward_item.h"
#include "rewards/daily_bonus/daily_bonus_window.h"
#include "rewards/flying/flying_resource.h"
#include "rewards/flying/resource_flying_controller.h"
#include "rewards/player_return/player_return_finish_window.h"
#include "rewards/player_return/player_return_progress_window.h"
#include "rewards/player_return/player_return_start_window.h"
#include "rewards/player_return/player_return_widget.h"
#include "rewards/reward_slots.h"

namespace Corvane {

void RegisterRewardsTypes(engine::Types& types) {
  types.Add<RewardSlots>();

  types.Add<ChapterChestWidget>();
  types.Add<ChestRewardPlaceHolder>();
  types.Add<ChestWindow>();
  types.Add<ChestWindowSceneAnimator>();
  types.Add<RewardChestAnimator>();

  types.Add<CompensationWindow>();

  types.Add<DailyBonusRewardItem>();
  types.Add<DailyBonusWindow>();

  types.Add<FlyingResource>();
  types.Add<ResourceFlyingController>();

  // The three windows name WindowController as their base in Describe, while the widget declares
  // no Describe of its own.
  types.Add<PlayerReturnFinishWindow>();
  types.Add<PlayerReturnProgressWindow>();
  types.Add<PlayerReturnStartWindow>();
  types.Add<PlayerReturnWidget>();
}

}  // namespace Corvane
