#pragma once

#include "engine/draw/sprite_renderer.h"
#include "engine/scene/component.h"

namespace Corvane {

/// On the way to its suite a guest thinks of what it will order there, so that it can be fetched together with
/// something else.
class Thought : public engine::Component {
 public:
  static void Describe(engine::Type<Thought>& type) {
    type.Field("cloud", &Thought::cloud).Field("thing", &Thought::thing);
  }
  void OnFrame() override;

 private:
  /// Null while it thinks of nothing that one could guess.
  const engine::Sprite* NextWish() const;

  engine::Ref<engine::SceneObject> cloud;
  engine::Ref<engine::SpriteRenderer> thing;
};

}  // namespace Corvane
