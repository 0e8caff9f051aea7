#pragma once

#include <memory>
#include <vector>

#include "boosters/buffs/buff_name.h"
#include "engine/describe/assets.h"
#include "engine/draw/sprite_content.h"

namespace Corvane {

/// The pictures of the buffs.
class BuffAssetBase : public engine::Asset {
 public:
  struct Item {
    static void Describe(engine::Type<Item>& type);

    BuffName Key = BuffName::None;
    std::shared_ptr<const engine::Sprite> icon;
  };
  static void Describe(engine::Type<BuffAssetBase>& type);

  std::vector<Item> Buffs;

  /// Null when there is none of that name.
  const Item* Get(BuffName name) const;
};

}  // namespace Corvane
