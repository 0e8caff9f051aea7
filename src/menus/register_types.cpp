/*
 * Enters the menu's windows, widgets and their parts into the registry that the caller hands in,
 * one line for each class. The registry is the only thing it changes. A class that is left out
 * still compiles, so the compiler does not tell of a forgotten line.
 */
#include "menus/register_types.h"

#include "menus/additional/additional_window.h"
#include "menus/balance/balance_widget.h"
#include "menus/boosters/booster_button.h"
#include "menus/boosters/booster_counter.h"
#include "menus/chests/chapter_chest_widget.h"
#include "menus/chests/chest_animators.h"
#include "menus/chests/chest_reward_place_holder.h"
#include "menus/chests/chest_window.h"
#include "menus/chests/daily_bonus_reward_item.h"
#include "menus/chests/daily_bonus_window.h"
#include "menus/chests/loc_switch_window.h"
#include "menus/chests/reward_slots.h"
#include "menus/consent/agreement_window.h"
#include "menus/journal/delivery_window.h"
#include "menus/journal/exchange_window.h"
#include "menus/journal/journal_button.h"
#include "menus/journal/journal_card.h"
#include "menus/journal/journal_window.h"
#include "menus/journal/status_bar.h"
#include "menus/lives/lives_widget.h"
#include "menus/notices/new_update_window.h"
#include "menus/notices/no_internet_window.h"
#include "menus/notices/save_failed_window.h"
#include "menus/play_button/play_button_widget.h"
#include "menus/player_return/player_return_finish_window.h"
#include "menus/player_return/player_return_progress_window.h"
#include "menus/player_return/player_return_start_window.h"
#include "menus/player_return/player_return_widget.h"
#include "menus/settings/language_window.h"
#include "menus/settings/settings_button.h"
#include "menus/settings/settings_window.h"
#include "menus/start_menu/quit_game_window.h"
#include "menus/start_menu/start_menu.h"
#include "menus/streak/milestone_item.h"
#include "menus/streak/streak_level_points.h"
#include "menus/streak/streak_lose_confirm_window.h"
#include "menus/streak/win_streak_content.h"
#include "menus/streak/win_streak_end_window.h"
#include "menus/streak/win_streak_level_reward_view.h"
#include "menus/streak/win_streak_start_window.h"
#include "menus/streak/win_streak_widget.h"
#include "menus/streak/win_streak_window.h"

namespace Corvane {

void RegisterMenuTypes(engine::Types& types) {
  types.Add<AdditionalWindow>();
  types.Add<AgreementWindow>();
  // Coins and crystals are separate types, so each needs a line of its own, though a single
  // balance header is included.
  types.Add<BalanceCoinsWidget>();
  types.Add<BalanceCrystalWidget>();
  types.Add<BoosterButton>();
  types.Add<BoosterCounter>();
  types.Add<ChapterChestWidget>();
  types.Add<ChestRewardPlaceHolder>();
  types.Add<ChestWindow>();
  types.Add<ChestWindowSceneAnimator>();
  types.Add<DailyBonusRewardItem>();
  types.Add<DailyBonusWindow>();
  // The one name out of alphabetical order. Look here before adding it a second time under L.
  types.Add<LanguageWindow>();
  types.Add<DeliveryWindow>();
  types.Add<ExchangeWindow>();
  // Its Describe ties the names "icon" and "notice" to fields, so renaming these strings also
  // changes what content has to say.
  types.Add<JournalButton>();
  types.Add<JournalCard>();
  types.Add<JournalItem>();
  types.Add<JournalSpecsLayout>();
  // The summoner has no header of its own name. Its click handler is defined beside the button, in
  // journal_button.cpp.
  types.Add<JournalSummoner>();
  types.Add<JournalTimerBar>();
  types.Add<JournalUpgradeBar>();
  types.Add<JournalWindow>();
  types.Add<LivesWidget>();
  types.Add<LocSwitchWindow>();
  types.Add<MilestoneItem>();
  types.Add<NewUpdateWindow>();
  types.Add<NoInternetWindow>();
  types.Add<PlayButtonWidget>();
  types.Add<PlayerReturnFinishWindow>();
  types.Add<PlayerReturnProgressWindow>();
  // Its Describe names WindowController as the base, and that base has no line in this list.
  types.Add<PlayerReturnStartWindow>();
  types.Add<PlayerReturnWidget>();
  types.Add<QuitGameWindow>();
  types.Add<RejectPolicyButton>();
  types.Add<RewardChestAnimator>();
  types.Add<RewardItem>();
  types.Add<RewardSlots>();
  types.Add<SaveFailedWindow>();
  types.Add<SettingsButton>();
  types.Add<SettingsWindow>();
  types.Add<StartMenu>();
  types.Add<StatusBar>();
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
