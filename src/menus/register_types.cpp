#include "menus/register_types.h"

#include "menus/balance/balance_widget.h"
#include "menus/consent/agreement_window.h"
#include "menus/notices/save_failed_window.h"
#include "menus/play_button/play_button_widget.h"
#include "menus/start_menu/quit_game_window.h"
#include "menus/start_menu/start_menu.h"

namespace Corvane {

void RegisterMenuTypes(engine::Types& types) {
  types.Add<AgreementWindow>();
  types.Add<BalanceCoinsWidget>();
  types.Add<BalanceCrystalWidget>();
  types.Add<PlayButtonWidget>();
  types.Add<QuitGameWindow>();
  types.Add<RejectPolicyButton>();
  types.Add<SaveFailedWindow>();
  types.Add<StartMenu>();
}

}  // namespace Corvane
