/*
 * Draws its object's local rectangle with the tint and material, or nothing without a rectangle.
 */
#include "engine/ui/hit_area.h"

#include "engine/draw/painter.h"

namespace engine {

void HitArea::Paint(Painter& painter, const Affine& place, const Color& tint) {
  if (const Rectangle* rectangle = Object().InterfaceRectangle())
    painter.DrawRect(rectangle->Local(), place, {tint, UsedMaterial()});
}

}  // namespace engine
