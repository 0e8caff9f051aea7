#pragma once

#include "engine/scene/component.h"
#include "engine/ui/canvas_part.h"

namespace engine {

/// What is below its object shows, and takes touches, only within the object's rectangle.
class RectMask : public Component, public CanvasPart {
 public:
  static void Describe(Type<RectMask>&) {}

  void Draw(Painter& painter, const Appearance& appearance) override;
  void DrawEnd(Painter& painter) override;
  bool LetsThrough(Vec2 point) const override;
};

/// The same, but what is below shows only where the graphic on the object has colour. That graphic itself shows unless
/// it is disabled.
class Mask : public RectMask {
 public:
  static void Describe(Type<Mask>&) {}

  void Draw(Painter& painter, const Appearance& appearance) override;
  void DrawEnd(Painter& painter) override;
};

}  // namespace engine
