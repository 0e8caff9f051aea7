/*
 * Draws a graphic only while its own alpha times the inherited one is above zero, tests touches
 * against its rectangle, and reports size changes to the layouts while active.
 */
#include "engine/ui/graphic.h"

#include "engine/draw/material_content.h"
#include "engine/ui/layout.h"

namespace engine {

void Graphic::Describe(Type<Graphic>& type) {
  type.Field("color", &Graphic::color)
      .Field("takesTouches", &Graphic::takesTouches)
      .Field("material", &Graphic::material);
}

void Graphic::Draw(Painter& painter, const Appearance& appearance) {
  float alpha = color.a * appearance.alpha;
  if (alpha > 0) Paint(painter, appearance.Place(Object().World()), color.WithAlpha(alpha));
}

bool Graphic::HitBy(Vec2 point) const {
  const Rectangle* rectangle = Object().InterfaceRectangle();
  // The colour's alpha plays no part, so an invisible graphic can still be hit.
  return takesTouches && rectangle && rectangle->Contains(point);
}

void Graphic::SizeChanged() const {
  if (Object().Active()) Layouts::Get().Changed(Object());
}

}  // namespace engine
