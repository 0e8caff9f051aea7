/*
 * Finds the pictures for an objective type, taking gold from the hotel's coins and other types
 * from the described list.
 */
#include "level/objectives/objectives_asset.h"

#include <algorithm>

#include "hotel/hotel_config.h"
#include "player/money/coins_resources.h"

namespace Corvane {

void ObjectivesAssetBase::Item::Describe(engine::Type<Item>& type) {
  type.Field("Key", &Item::Key)
      .Field("sprite", &Item::sprite)
      .Field("greenSprite", &Item::greenSprite)
      .Field("redSprite", &Item::redSprite);
}

void ObjectivesAssetBase::Describe(engine::Type<ObjectivesAssetBase>& type) {
  type.Field("Objectives", &ObjectivesAssetBase::Objectives);
}

std::optional<ObjectivesAssetBase::Item> ObjectivesAssetBase::Get(ObjectiveType type) const {
  const HotelConfig* hotel = HotelConfig::Instance();
  // Gold falls through to the list below when there is no hotel or it has no coin pictures.
  if (const CoinsResourcesAsset* coins = hotel ? hotel->coinsResources : nullptr;
      coins && type == ObjectiveType::Gold) {
    Item item{.Key = type};
    coins->TryGetSprite(CoinSpriteResource::ObjectiveIconCoin, item.sprite);
    coins->TryGetSprite(CoinSpriteResource::ObjectiveIconCoinSuccess, item.greenSprite);
    coins->TryGetSprite(CoinSpriteResource::ObjectiveIconCoinFail, item.redSprite);
    return item;
  }
  // The first entry with the key wins if there are duplicates. The caller gets a copy of the
  // entry, though its sprites are still shared pointers.
  auto found = std::ranges::find(Objectives, type, &Item::Key);
  return found == Objectives.end() ? std::nullopt : std::optional(*found);
}

}  // namespace Corvane
