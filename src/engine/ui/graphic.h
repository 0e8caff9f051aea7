#pragma once

#include <memory>

#include "engine/draw/material.h"
#include "engine/scene/component.h"
#include "engine/scene/rectangle.h"
#include "engine/ui/canvas_part.h"

namespace engine {

/// Base of all that a canvas shows.
class Graphic : public Component, public CanvasPart {
 public:
  static void Describe(Type<Graphic>& type);

  Color color;
  bool takesTouches = true;  ///< Touches land on it, for its object and those above; else they go through.

  /// The material, which other graphics may draw with too; none is the picture as it is.
  const std::shared_ptr<Material>& SharedMaterial() const { return material; }
  void SetSharedMaterial(std::shared_ptr<Material> value) { material = std::move(value); }
  /// A material that nobody else draws with, for values of its own.
  Material& OwnMaterial() { return MakeOwn(material); }

  void Draw(Painter& painter, const Appearance& appearance) final;
  bool HitBy(Vec2 point) const override;

 protected:
  /// `place` leads from the object's space to the canvas's; `tint` multiplies all colours.
  virtual void Paint(Painter& painter, const Affine& place, const Color& tint) = 0;
  const Material* UsedMaterial() const { return material.get(); }
  /// Tells layouts that it wants another size now.
  void SizeChanged() const;

 private:
  std::shared_ptr<Material> material;
};

}  // namespace engine
