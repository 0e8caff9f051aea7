/*
 * Enters the asset types of boosters, buffs and offers into the registry that the caller hands in.
 */
#include "meta/register_types.h"

#include "meta/boosters/booster_asset_base.h"
#include "meta/buffs/buff_asset_base.h"
#include "meta/offers/offers_config.h"

namespace Corvane {

void RegisterMetaTypes(engine::Types& types) {
  types.Add<BoosterAssetBase>();
  types.Add<BuffAssetBase>();
  types.Add<OffersConfig>();
}

}  // namespace Corvane
