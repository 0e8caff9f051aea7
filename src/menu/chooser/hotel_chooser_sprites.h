#pragma once

#include <string>

#include "engine/base/ordered_map.h"
#include "engine/describe/assets.h"
#include "hotel/scene_variant_selector.h"

namespace engine {
class Sprite;
}

namespace Corvane {

/// What the chooser shows of a region.
class HotelChooserSprites : public engine::Asset {
 public:
  static void Describe(engine::Type<HotelChooserSprites>& type);

  using Variants = engine::OrderedMap<ABTestManager::ABtestVariant, const engine::Sprite*>;
  /// The one for the look of the hotels that this player gets.
  static const engine::Sprite* PictureOf(const Variants& variants);

  const engine::Sprite* parallaxSprite = nullptr;  ///< The landscape behind the hotels.
  engine::Color backColorTop, backColorBot;        ///< The sky above it.
  /// The region's hotels in their order. Those that the configuration does not have yet are announced.
  engine::OrderedMap<std::string, Variants> spritesByVariants;
};

}  // namespace Corvane
