#include "menus/register_types.h"

#include "menus/additional/additional_window.h"
#include "menus/balance/balance_widget.h"
#include "menus/consent/agreement_window.h"
#include "menus/lives/lives_widget.h"
#include "menus/notices/save_failed_window.h"
#include "menus/play_button/play_button_widget.h"
#include "menus/start_menu/quit_game_window.h"
#include "menus/start_menu/start_menu.h"

namespace Corvane {

void RegisterMenuTypes(engine::Types& types) {
  types.Add<AdditionalWindow>();
  types.Add<AgreementWindow>();
  types.Add<BalanceCoinsWidget>();
  types.Add<BalanceCrystalWidget>();
  types.Add<LivesWidget>();
  types.Add<PlayButtonWidget>();
  types.Add<QuitGameWindow>();
  types.Add<RejectPolicyButton>();
  types.Add<SaveFailedWindow>();
  types.Add<StartMenu>();
}

}  // namespace Corvane
