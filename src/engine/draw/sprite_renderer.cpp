/*
 * Shows a sprite so that its pivot lies on the object's origin. Area works out the rectangle from
 * Size and the flips; Paint draws into it and Bounds uses it to tell whether a camera sees it, so
 * the two must agree.
 */
#include "engine/draw/sprite_renderer.h"

#include "engine/draw/material_content.h"
#include "engine/draw/painter.h"
#include "engine/draw/sprite_content.h"

namespace engine {

void SpriteRenderer::Describe(Type<SpriteRenderer>& type) {
  type.Base<Renderable>()
      .Field("sprite", &SpriteRenderer::sprite)
      .Field("color", &SpriteRenderer::color)
      .Field("flipX", &SpriteRenderer::flipX)
      .Field("flipY", &SpriteRenderer::flipY)
      .Field("additive", &SpriteRenderer::additive)
      .Field("mode", &SpriteRenderer::mode)
      .Field("size", &SpriteRenderer::size)
      .Field("material", &SpriteRenderer::material);
}

Vec2 SpriteRenderer::Size() const {
  // Only zero both ways means the sprite's own size.
  if (size != Vec2{}) return size;
  return sprite ? sprite->Size() : Vec2{};
}

Rect SpriteRenderer::Area() const {
  if (!sprite) return {};
  Vec2 drawn = Size(), pivot = sprite->pivot;
  // A pivot of 0.25 becomes 0.75, so an area 100 wide runs from -75 to 25 instead of from -25 to
  // 75.
  if (flipX) pivot.x = 1 - pivot.x;
  if (flipY) pivot.y = 1 - pivot.y;
  return {-pivot.x * drawn.x, -pivot.y * drawn.y, drawn.x, drawn.y};
}

void SpriteRenderer::Paint(Painter& painter, const Affine& world, const Color& tint) {
  if (!sprite) return;
  Rect area = Area();
  Affine place = world;
  if (flipX || flipY) {
    // The picture is turned over within its area.
    Vec2 turned{flipX ? -1.0f : 1.0f, flipY ? -1.0f : 1.0f}, middle = area.Center();
    // Mirrors about the middle of the area. With x from -75 to 25 the middle is -25 and the shift
    // -50, so -75 lands on 25 and the area stays where it was.
    place = place * Affine{{turned.x, 0}, {0, turned.y}, middle - middle * turned};
  }
  painter.Draw(*sprite, area, place, {color * tint, material.get(), additive}, {.mode = mode});
}

}  // namespace engine
