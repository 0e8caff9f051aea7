#pragma once

#include <string>

#include "engine/describe/assets.h"
#include "engine/draw/sprite_content.h"
#include "engine/scene/template.h"

namespace Corvane {

/// What a win streak looks like. Each kind of event has a look of its own, in a file of its name.
class WinStreakContent : public engine::Asset {
 public:
  static void Describe(engine::Type<WinStreakContent>& type);

  /// Null for a kind that has none.
  static const WinStreakContent* Find(const std::string& eventType);

  const engine::Sprite* windowBgSprite = nullptr;
  const engine::Sprite* rewardSpriteSmall = nullptr;
  engine::Template* rewardTemplate = nullptr;         ///< The chest at the end, as it stands on the way there.
  engine::Template* rewardTemplateShining = nullptr;  ///< The same, promised or won.
  engine::Template* loseRewardTemplate = nullptr;
  // What is opened, each a `RewardChestAnimator`
  engine::Template* chestWindowWinChest = nullptr;
  engine::Template* chestWindowLoseChest = nullptr;
};

/// Puts a copy there in place of whatever was.
void PutInto(engine::SceneObject& place, const engine::Template* picture);

}  // namespace Corvane
