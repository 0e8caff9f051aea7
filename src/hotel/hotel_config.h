#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/draw/material.h"
#include "engine/draw/sprite_content.h"
#include "engine/scene/scene_singleton.h"
#include "sound/audio_event.h"
#include "values/inplaceable.h"

namespace engine {
class Template;
class TreeAsset;
}  // namespace engine

namespace Corvane {

class CoinsResourcesAsset;
class GuestAssetBase;
class OrderAsset;
class UpgradeShop;

/// Says what belongs to one hotel.
class HotelConfig : public engine::Asset {
 public:
  /// One kind of thing that can be carried.
  struct ItemTypeData {
    static void Describe(engine::Type<ItemTypeData>& type);
    const engine::Sprite* Icon() const { return icon.Value(); }

    engine::Template* item = nullptr;
    Inplaceable<const engine::Sprite*> icon;
    engine::Template* ghost = nullptr;  ///< Marks where such a thing is awaited.
  };
  /// How guests are made who come on top of the level's own.
  struct AdditionalGuestParams {
    static void Describe(engine::Type<AdditionalGuestParams>& type);

    std::string spawnWayPointKey;
    GuestAssetBase* guestAsset = nullptr;
    engine::TreeAsset* guestLogic = nullptr;
  };
  struct RegionalAssets {
    static void Describe(engine::Type<RegionalAssets>& type);

    const engine::Sprite* upgradeIcon = nullptr;
    AudioEvent themeMusic = AudioEvent::Unknown;  ///< Played in its levels.
  };

  static void Describe(engine::Type<HotelConfig>& type);
  /// That of the loaded hotel; null without one, which every caller must expect.
  static HotelConfig* Instance();

  engine::OrderedMap<std::string, ItemTypeData> itemTypes;
  engine::OrderedMap<std::string, engine::Template*> suiteTypes;
  engine::OrderedMap<std::string, const engine::Sprite*> customHints;  ///< For hints that are no kinds of things.
  UpgradeShop* upgradeShop = nullptr;
  engine::Template* guestBase = nullptr;  ///< What new guests are made from.
  std::vector<OrderAsset*> banishOrders;  ///< When one of these expires, its guest leaves for good.
  engine::TreeAsset* guestReset = nullptr;
  AdditionalGuestParams additionalGuestParams;
  engine::Template* botHints = nullptr;
  CoinsResourcesAsset* coinsResources = nullptr;
  RegionalAssets regionalAssets;
  /// Of a suite that can be chosen, and of one that cannot.
  std::shared_ptr<engine::Material> availableSelectionMaterial, unavailableSelectionMaterial;
  bool Isometric = true;
  /// So many times faster does patience pass while nobody is worried yet, so that quick hands have to hurry, too.
  float hasteWhileCalm = 1;

  /// Gives the upgrade shop the prices that are in force; they may be others whenever the hotel is loaded.
  void MergeUpgradeShopConfigs();
};

/// Holds the configuration in the hotel's scene.
class HotelConfigHolder : public engine::SceneSingleton<HotelConfigHolder> {
 public:
  static void Describe(engine::Type<HotelConfigHolder>& type);
  void OnCreate() override;

  HotelConfig* config = nullptr;
  /// The hotel is loaded because a tester jumped to one of its levels.
  static inline bool DebugJumpLoad = false;
};

}  // namespace Corvane
