/*
 * Opens a clip or mask in Draw and closes it in DrawEnd, so that what is drawn below the object
 * falls in between. The two calls must stay paired.
 */
#include "engine/ui/mask.h"

#include "engine/draw/painter.h"
#include "engine/scene/rectangle.h"
#include "engine/ui/graphic.h"

namespace engine {

void RectMask::Draw(Painter& painter, const Appearance& appearance) {
  const Rectangle* rectangle = Object().InterfaceRectangle();
  painter.BeginClip(rectangle ? rectangle->Local() : Rect{}, appearance.Place(Object().World()));
}

void RectMask::DrawEnd(Painter& painter) { painter.EndClip(); }

bool RectMask::LetsThrough(Vec2 point) const {
  const Rectangle* rectangle = Object().InterfaceRectangle();
  return rectangle && rectangle->Contains(point);
}

void Mask::Draw(Painter& painter, const Appearance& appearance) {
  Appearance whole = appearance;
  // A faded object still masks fully, as its alpha does not reach the shape drawn here.
  whole.alpha = 1;
  painter.BeginMask();
  if (Graphic* shape = Get<Graphic>()) shape->Draw(painter, whole);
  painter.UseMask();
}

void Mask::DrawEnd(Painter& painter) { painter.EndMask(); }

}  // namespace engine
