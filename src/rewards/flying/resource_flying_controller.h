#pragma once

#include <vector>

#include "engine/collections/object_pool.h"
#include "engine/scene/scene_singleton.h"
#include "rewards/flying/flying_resource_target.h"

namespace Corvane {

class ConfigurableCoinAssetProvider;

/// Lets coins and crystals fly from where they were won to the balance that shows them.
class ResourceFlyingController : public engine::SceneSingleton<ResourceFlyingController> {
 public:
  static void Describe(engine::Type<ResourceFlyingController>& type);

  /// How many icons fly for an amount.
  static int AmountOfFlyingResources(FlyingResourceType type, int amount);
  /// With `retain` the target shows the amount only as it arrives; without, the caller has held it back already.
  /// Coins are those of the region, by default that of the current level.
  void Launch(const engine::SceneObject& source, IFlyingResourceTarget& target, FlyingResourceType type, int amount,
              bool retain, int region = -1, FlyingResourceWay way = FlyingResourceWay::Fountain);
  /// Null for what does not fly, and when the region has no coins.
  engine::ObjectPool* GetCurrentPool(FlyingResourceType type, int region);

 private:
  engine::Ref<engine::ObjectPool> crystPool;
  std::vector<engine::Ref<engine::ObjectPool>> coinPools;  ///< By region, made on first use.
  float scaleMin = 0.7f, scaleMax = 1.2f;                  ///< Between these each icon is largest.
  ConfigurableCoinAssetProvider* coinsResourcesProvider = nullptr;
};

}  // namespace Corvane
