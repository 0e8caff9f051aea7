#pragma once

#include "engine/animation/rig_player.h"
#include "engine/draw/material.h"
#include "engine/draw/renderable.h"

namespace engine {

/// Shows the `RigPlayer` of its object in the world.
class RigRenderer : public Renderable {
 public:
  static void Describe(Type<RigRenderer>& type);

  Color color;

  /// The material, which others may draw with too; none is the pictures as they are.
  const std::shared_ptr<Material>& SharedMaterial() const { return material; }
  void SetSharedMaterial(std::shared_ptr<Material> value) { material = std::move(value); }

  Rect Area() const override;
  void Paint(Painter& painter, const Affine& place, const Color& tint) override;

 private:
  std::shared_ptr<Material> material;
};

}  // namespace engine
