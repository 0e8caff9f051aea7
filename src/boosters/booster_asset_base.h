#pragma once

#include <memory>
#include <vector>

#include "boosters/booster_name.h"
#include "engine/describe/assets.h"
#include "engine/draw/sprite_content.h"

namespace Corvane {

/// The pictures of the boosters.
class BoosterAssetBase : public engine::Asset {
 public:
  struct Item {
    static void Describe(engine::Type<Item>& type);

    BoosterName Key = BoosterName::None;
    std::shared_ptr<const engine::Sprite> big, icon;
  };
  static void Describe(engine::Type<BoosterAssetBase>& type);

  std::vector<Item> Boosts;

  /// Null when there is none of that name.
  const Item* Get(BoosterName name) const;
};

}  // namespace Corvane
