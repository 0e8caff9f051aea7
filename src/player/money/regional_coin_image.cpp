/*
 * Fetches the sprite for the chosen kind from the loaded hotel's coins and puts it into the image
 * on the same object.
 */
#include "player/money/regional_coin_image.h"

#include "engine/base/log.h"

namespace Corvane {

void RegionalCoinImage::Describe(engine::Type<RegionalCoinImage>& type) {
  type.Field("updateMode", &RegionalCoinImage::updateMode)
      .Field("type", &RegionalCoinImage::type)
      .Call("UpdateResource", &RegionalCoinImage::UpdateResource);
}

// The 0 is a filler, as this provider ignores the region. On failure the image isn't touched, and
// the error adds the object's path to what the lookup has logged.
void RegionalCoinImage::UpdateResource() {
  CurrentHotelCoinsProvider provider;
  CoinsResourcesAsset* coins = nullptr;
  const engine::Sprite* sprite = nullptr;
  if (provider.TryGetAsset(0, coins) && coins->TryGetSprite(type, sprite))
    Needed(Get<engine::Image>()).SetSprite(sprite);
  else
    engine::Log::Error("Failed to update resource! Reason: resource doesn't found! Path: {}", Object().Path());
}

}  // namespace Corvane
