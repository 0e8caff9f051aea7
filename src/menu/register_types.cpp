/*
 * Adds the menu's types to the engine's type registry with a single call. The list has three
 * groups, first the general menu with its prompts, then the hotel chooser, then the settings, and
 * each group is in alphabetical order. Every type added here needs its full definition, which is
 * why the headers above are included rather than forward declarations.
 */
#include "menu/register_types.h"

#include "engine/describe/assets.h"
#include "menu/chooser/hotel_chooser_widget.h"
#include "menu/chooser/hotel_chooser_window.h"
#include "menu/chooser/wip_window.h"
#include "menu/hide_before_level.h"
#include "menu/level_starter.h"
#include "menu/loc_switch_window.h"
#include "menu/loudest_notice.h"
#include "menu/main_menu_controller.h"
#include "menu/play_button_widget.h"
#include "menu/prompts/prompt_windows.h"
#include "menu/quit_game_window.h"
#include "menu/settings/language_window.h"
#include "menu/settings/settings_button.h"
#include "menu/settings/settings_window.h"
#include "menu/settings/sound_switches.h"
#include "menu/start_menu.h"

namespace Corvane {

void RegisterMenuTypes(engine::Types& types) {
  types.Add<HideBeforeLevel>();
  types.Add<LevelStarter>();
  types.Add<LocSwitchWindow>();
  types.Add<LoudestNotice>();
  types.Add<MainMenuController>();
  types.Add<PlayButtonWidget>();
  types.Add<QuitGameWindow>();
  types.Add<RateUsWindow>();
  types.Add<StartMenu>();
  types.Add<VoteUsWindow>();

  types.Add<ChooserViewScript>();
  types.Add<HotelChooserSprites>();
  types.Add<HotelChooserWidget>();
  types.Add<HotelChooserWindow>();
  types.Add<SwitchRegionButton>();
  types.Add<WIPWindow>();

  types.Add<LanguageWindow>();
  // SoundSwitch, the base of this button and of SoundButton, is abstract and is not added itself.
  types.Add<MusicButton>();
  types.Add<SettingsButton>();
  types.Add<SettingsWindow>();
  types.Add<SoundButton>();
}

}  // namespace Corvane
