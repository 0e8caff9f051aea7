/*
 * Adds the widgets, assets and images of the player's lives and money to the engine's type
 * registry, in one call that takes the registry to fill.
 */
#include "player/register_types.h"

#include "engine/describe/assets.h"
#include "player/lives/lives_widget.h"
#include "player/money/balance_widget.h"
#include "player/money/coins_resources.h"
#include "player/money/regional_coin_image.h"

namespace Corvane {

void RegisterPlayerTypes(engine::Types& types) {
  types.Add<LivesWidget>();

  types.Add<BalanceCoinsWidget>();
  types.Add<BalanceCrystalWidget>();
  types.Add<CoinsResourcesAsset>();
  types.Add<ConfigurableCoinAssetProvider>();
  types.Add<RegionalCoinImage>();
}

}  // namespace Corvane
