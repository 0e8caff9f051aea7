#pragma once

#include "engine/draw/sprite.h"
#include "engine/scene/component.h"

namespace engine {

/// The solid part of a sprite as a window in the world: renderables may show only inside, or only outside, of what all
/// masks cover together.
class SpriteMask : public Component {
 public:
  static void Describe(Type<SpriteMask>& type);

  const Sprite* sprite = nullptr;

  void OnActivate() override;
  void OnDeactivate() override;
};

}  // namespace engine
