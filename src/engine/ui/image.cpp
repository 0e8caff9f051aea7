/*
 * Draws a sprite, or its override, into the object's rectangle, and a plain rectangle when there
 * is neither. The override affects drawing only: the wished and native sizes still come from
 * `sprite`.
 */
#include "engine/ui/image.h"

#include <algorithm>

#include "engine/draw/painter.h"
#include "engine/draw/sprite_content.h"

namespace engine {

void Image::Describe(Type<Image>& type) {
  type.Base<Graphic>()
      .Field("sprite", &Image::sprite)
      .Field("mode", &Image::mode)
      .Field("fillFrom", &Image::fillFrom)
      .Field("fillAmount", &Image::amount)
      .Field("keepProportions", &Image::keepProportions)
      .Call("SetNativeSize", &Image::SetNativeSize);
}

void Image::SetSprite(const engine::Sprite* value) { SetSprite(Lasting(value)); }

void Image::SetSprite(std::shared_ptr<const engine::Sprite> value) {
  // Setting the same sprite again stops here, so layouts are not told of a change.
  if (value == sprite) return;
  sprite = std::move(value);
  SizeChanged();
}

void Image::SetNativeSize() {
  if (sprite && Object().InterfaceRectangle()) Object().InterfaceRectangle()->SetSize(sprite->Size());
}

Wish Image::Wanted(Axis axis) const { return {0, sprite ? Along(sprite->Size(), axis) : 0, 0}; }

void Image::Paint(Painter& painter, const Affine& place, const Color& tint) {
  const Rectangle* rectangle = Object().InterfaceRectangle();
  if (!rectangle) return;
  Rect area = rectangle->Local();
  Ink ink{tint, UsedMaterial()};
  const engine::Sprite* shown = replacement ? replacement : sprite.get();
  if (!shown) return painter.DrawRect(area, place, ink);
  if (keepProportions) {
    // The smaller ratio wins: a 50 × 50 sprite in a 200 × 100 area gets min(4, 2) = 2 and is drawn
    // 100 × 100 in the middle.
    Vec2 size = shown->Size() * std::min(area.width / shown->Size().x, area.height / shown->Size().y);
    area = Rect::Between(area.Center() - size / 2, area.Center() + size / 2);
  }
  painter.Draw(*shown, area, place, ink, {mode, fillFrom, amount});
}

}  // namespace engine
