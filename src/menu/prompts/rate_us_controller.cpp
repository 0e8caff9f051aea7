/*
 * Decides from the saved state, the connection and the level whether to ask for a rating.
 */
#include "menu/prompts/rate_us_controller.h"

#include "configuration/build_configs_settings.h"
#include "configuration/confs_controller.h"

namespace Corvane {

bool RateUsController::IsRateRequired() const {
  return !IsCampaign() && !state.isRater && !state.isOfferedOnLevel && IsConnected() &&
         (state.isUpdated || ConfsController::Instance()->IsOnRateUsLevel());
}

void RateUsController::ShowRateUsActivity() {
  // Marked before the store opens, since that may take the player out of the game.
  state.isRater = true;
  ChangeState();
  BuildConfigsSettings::OpenStore();
}

}  // namespace Corvane
