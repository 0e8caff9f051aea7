#include "level/register_types.h"

#include "level/configuration/coins_resources.h"
#include "level/configuration/hotel_config.h"
#include "level/objectives/objectives_asset.h"
#include "level/tree/register_tasks.h"

namespace Corvane {

void RegisterLevelTypes(engine::Types& types) {
  types.Add<CoinsResourcesAsset>();
  types.Add<ConfigurableCoinAssetProvider>();
  types.Add<HotelConfig>();
  types.Add<HotelConfigHolder>();
  types.Add<ObjectivesAssetBase>();
  RegisterTreeTasks(types);
}

}  // namespace Corvane
