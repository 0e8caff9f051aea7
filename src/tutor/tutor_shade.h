#pragma once

#include "engine/draw/sprite.h"
#include "engine/ui/graphic.h"

namespace Corvane {

/// Darkens its rectangle but for the holes of the tutorial above it.
class TutorShade : public engine::Graphic {
 public:
  static void Describe(engine::Type<TutorShade>& type);

 protected:
  void Paint(engine::Painter& painter, const engine::Affine& place, const engine::Color& tint) override;

 private:
  const engine::Sprite* hole = nullptr;  ///< Their shape.
};

}  // namespace Corvane
