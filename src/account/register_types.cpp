/*
 * Adds the account windows, buttons and save view to the engine's registry of types.
 */
#include "account/register_types.h"

#include "account/cloud_saves/confirm_conflict_window.h"
#include "account/cloud_saves/conflict_window.h"
#include "account/cloud_saves/success_sync_window.h"
#include "account/login/connection_window.h"
#include "account/login/login_buttons.h"
#include "account/login/save_progress_button.h"
#include "account/login/save_progress_window.h"
#include "engine/describe/assets.h"

namespace Corvane {

// LoginButton and LoginNoticeButton are abstract, so no object can be made of them; their derived
// types name them as bases in Describe instead.
void RegisterAccountTypes(engine::Types& types) {
  types.Add<ConfirmConflictWindow>();
  types.Add<ConflictWindow>();
  types.Add<SaveInfoView>();
  types.Add<SuccessSyncWindow>();

  types.Add<AppleButton>();
  types.Add<ConnectionWindow>();
  types.Add<FacebookButton>();
  types.Add<SaveProgressButton>();
  types.Add<SaveProgressWindow>();
}

}  // namespace Corvane
