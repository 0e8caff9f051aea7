#pragma once

#include "engine/ui/graphic.h"

namespace engine {

/// Shows the `RigPlayer` of its object in an interface, with its root at the pivot.
class RigGraphic : public Graphic {
 public:
  static void Describe(Type<RigGraphic>& type);

 private:
  void Paint(Painter& painter, const Affine& place, const Color& tint) override;
};

}  // namespace engine
