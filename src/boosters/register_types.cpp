/*
 * Makes the component, asset and animation state types of the boosters known to the engine's type
 * registry, in one call. BoostersController and BuffController are not among them, and neither is
 * BuffAssetBase::Item, which is reached through the Buffs field.
 */
#include "boosters/register_types.h"

#include "boosters/booster_asset_base.h"
#include "boosters/booster_button.h"
#include "boosters/booster_counter.h"
#include "boosters/buffs/buff_asset_base.h"
#include "boosters/djinn_controller.h"
#include "boosters/rocket_booster.h"
#include "boosters/speed_booster.h"
#include "boosters/stage_boosters.h"
#include "boosters/tokens_info_window.h"
#include "engine/describe/assets.h"

namespace Corvane {

void RegisterBoostersTypes(engine::Types& types) {
  types.Add<BoosterAssetBase>();
  types.Add<BoosterButton>();
  types.Add<BoosterCounter>();
  types.Add<DjinnController>();
  types.Add<DjinnState>();
  types.Add<Djinnable>();
  types.Add<RocketBooster>();
  types.Add<SpeedBooster>();
  types.Add<StageBoosterButton>();
  types.Add<StageBoosterLayout>();
  types.Add<TokensInfoWindow>();

  types.Add<BuffAssetBase>();
}

}  // namespace Corvane
