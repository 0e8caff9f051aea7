#pragma once

#include "engine/ui/graphic.h"

namespace engine {

/// A plain rectangle in its colour, unseen unless it is given one, that takes touches.
class HitArea : public Graphic {
 public:
  static void Describe(Type<HitArea>& type) { type.Base<Graphic>(); }
  HitArea() { color = {1, 1, 1, 0}; }

 protected:
  void Paint(Painter& painter, const Affine& place, const Color& tint) override;
};

}  // namespace engine
