#pragma once

#include "engine/draw/sprite_renderer.h"

namespace Corvane {

/// Blends the sprite of its object into a second one, such as a window by day into the same one by night.
class SpriteSwapperBlock : public engine::Component {
 public:
  static void Describe(engine::Type<SpriteSwapperBlock>& type);

  /// Gives it another second sprite.
  void SetSprite(const engine::Sprite* second);
  /// From 0, the first sprite, to 1, the second one.
  void Sample(float alpha);

  void OnActivate() override;
  void OnDeactivate() override;

 private:
  engine::Ref<engine::SpriteRenderer> renderer;  ///< That of its own object, unless it is told another.
  const engine::Sprite* sprite = nullptr;        ///< The second one.
  float swapAlpha = 0;                           ///< What it begins with.
  const engine::Sprite* first = nullptr;
  std::shared_ptr<engine::Material> defMat;  ///< What the renderer draws with otherwise.
};

}  // namespace Corvane
