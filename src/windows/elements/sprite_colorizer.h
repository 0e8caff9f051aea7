#pragma once

#include "engine/draw/sprite_renderer.h"

namespace Corvane {

/// Gives all sprites of its object and below the one colour that it has just now.
class SpriteColorizer : public engine::Component {
 public:
  static void Describe(engine::Type<SpriteColorizer>& type) { type.Field("color", &SpriteColorizer::color); }

  void OnFrame() override {
    Object().Each<engine::SpriteRenderer>(engine::Inactive::Skip, [this](auto& sprite) { sprite.color = color; });
  }

 private:
  engine::Color color;
};

}  // namespace Corvane
