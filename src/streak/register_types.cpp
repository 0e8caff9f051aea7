/*
 * Adds the component types of the streak's windows and widgets to the type registry it is given; a
 * new one needs a line of its own here.
 */
#include "streak/register_types.h"

#include "engine/describe/assets.h"
#include "streak/windows/milestone_item.h"
#include "streak/windows/streak_level_points.h"
#include "streak/windows/streak_lose_confirm_window.h"
#include "streak/windows/win_streak_content.h"
#include "streak/windows/win_streak_end_window.h"
#include "streak/windows/win_streak_level_reward_view.h"
#include "streak/windows/win_streak_start_window.h"
#include "streak/windows/win_streak_widget.h"
#include "streak/windows/win_streak_window.h"

namespace Corvane {

void RegisterStreakTypes(engine::Types& types) {
  types.Add<MilestoneItem>();
  // Neither this type nor WinStreakTimer has an include of its own name above; they come with the
  // other headers.
  types.Add<RewardItem>();
  types.Add<StreakLevelPoints>();
  types.Add<StreakLoseConfirmWindow>();
  types.Add<WinStreakContent>();
  types.Add<WinStreakEndWindow>();
  types.Add<WinStreakLevelRewardView>();
  types.Add<WinStreakStartWindow>();
  types.Add<WinStreakTimer>();
  types.Add<WinStreakWidget>();
  types.Add<WinStreakWindow>();
}

}  // namespace Corvane
