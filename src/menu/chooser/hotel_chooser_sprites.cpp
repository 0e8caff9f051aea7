/*
 * Picks a hotel's picture for the player's current A/B test variant.
 */
#include "menu/chooser/hotel_chooser_sprites.h"

#include "engine/draw/sprite.h"

namespace Corvane {

void HotelChooserSprites::Describe(engine::Type<HotelChooserSprites>& type) {
  type.Field("parallaxSprite", &HotelChooserSprites::parallaxSprite)
      .Field("backColorTop", &HotelChooserSprites::backColorTop)
      .Field("backColorBot", &HotelChooserSprites::backColorBot)
      .Field("spritesByVariants", &HotelChooserSprites::spritesByVariants);
}

const engine::Sprite* HotelChooserSprites::PictureOf(const Variants& variants) {
  // A variant without its own entry falls back to Main, so each map of variants needs a Main
  // picture even when others are given.
  const engine::Sprite* const* own = variants.Find(ABTestManager::CurrentVariant());
  return own ? *own : variants.At(ABTestManager::ABtestVariant::Main);
}

}  // namespace Corvane
