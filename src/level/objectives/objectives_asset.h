#pragma once

#include <optional>
#include <vector>

#include "configuration/objective_type.h"
#include "engine/describe/assets.h"
#include "engine/draw/sprite_content.h"

namespace Corvane {

/// The pictures of the objectives.
class ObjectivesAssetBase : public engine::Asset {
 public:
  struct Item {
    static void Describe(engine::Type<Item>& type);

    ObjectiveType Key = ObjectiveType::None;
    const engine::Sprite* sprite = nullptr;
    const engine::Sprite* greenSprite = nullptr;  ///< Of one that was met.
    const engine::Sprite* redSprite = nullptr;    ///< Of one that was not.
  };
  static void Describe(engine::Type<ObjectivesAssetBase>& type);

  /// Nothing when there is none for the type. Gold looks like the coins of the hotel.
  std::optional<Item> Get(ObjectiveType type) const;

  std::vector<Item> Objectives;
};

}  // namespace Corvane
