/*
 * Draws the pictures of a rig's figure and measures the area they take up; EachPicture walks the
 * slots for both. Draw sends the parts straight to the painter, unless the ink is partly
 * transparent and not additive. Then DrawFaded paints them into a target first and draws that once
 * with the ink's alpha. The target is kept in `faded` for the next call and let go as soon as the
 * figure is drawn directly again.
 */
#include <cmath>

#include "engine/animation/rig_player.h"
#include "engine/draw/painter.h"

namespace engine {

/// Calls `visit(sprite, place in the object's space, colour)` from the back to the front.
template <class Visit>
void RigPlayer::EachPicture(const Visit& visit) const {
  for (size_t i = 0; i < slots.size(); ++i) {
    const Slot& slot = slots[i];
    const Rig::Slot& plan = rig->slots[i];
    const Sprite* sprite = slot.Shown();
    if (!sprite) continue;
    Affine place = bones[plan.boneIndex] * plan.Place();
    // The slot's own place stands on the right, so it works within the slot's space, before slot
    // and bone place the picture.
    visit(*sprite, slot.own ? place * slot.ownPlace.Place() : place, slot.color);
  }
}

Rect RigPlayer::Area() const {
  Vec2 min, max;
  EachPicture([&](const Sprite& sprite, const Affine& place, const Color&) {
    Rect around = place.Around(sprite.Bounds());
    min = {std::min(min.x, around.x), std::min(min.y, around.y)};
    max = {std::max(max.x, around.Max().x), std::max(max.y, around.Max().y)};
  });
  return Rect::Between(min, max);
}

void RigPlayer::Draw(Painter& painter, const Affine& place, const Ink& ink) const {
  bool seenThrough = ink.color.a < 1 && !ink.additive;
  if (seenThrough) return DrawFaded(painter, place, ink);
  faded = nullptr;
  DrawParts(painter, place, ink);
}

void RigPlayer::DrawParts(Painter& painter, const Affine& place, const Ink& ink) const {
  EachPicture([&](const Sprite& sprite, const Affine& at, const Color& color) {
    painter.Draw(sprite, place * at, {ink.color * color, ink.material, ink.additive});
  });
}

/// Makes one picture of all parts first, or they would show through each other.
void RigPlayer::DrawFaded(Painter& painter, const Affine& place, const Ink& ink) const {
  constexpr int Grain = 64;
  constexpr float Largest = 2000;
  Rect area = Area();
  // The root of the determinant is the mean scale: a view that doubles both directions has 4 and
  // gives 2 pixels per unit. The next line limits this, so an area 4000 long gets at most 0.5.
  float detail = std::sqrt(std::abs((painter.View() * place).Determinant()));
  detail = std::min(detail, Largest / std::max({area.width, area.height, 1.0f}));
  if (detail <= 0 || ink.color.a <= 0) return;
  // Sizes go in steps, so that a moving figure seldom needs another picture.
  auto pixels = [&](float length) { return (int(length * detail) / Grain + 1) * Grain; };
  int width = pixels(area.width), height = pixels(area.height);
  if (!faded || faded->Width() != width || faded->Height() != height) faded = std::make_shared<Target>(width, height);

  const Color nothing{0, 0, 0, 0};
  painter.BeginTarget(*faded, &nothing);
  painter.SetDetail(detail);
  painter.SetView({{detail, 0}, {0, detail}, -area.Min() * detail});
  // The alpha is 1 here, since the ink's own is applied once to the whole picture below.
  DrawParts(painter, {}, {ink.color.WithAlpha(1), ink.material});
  painter.EndTarget();
  // The rounded size is turned back into units so that nothing is stretched: 128 pixels at a
  // detail of 1 cover 128 units, even where the area is only 100 long.
  Rect whole{area.x, area.y, float(width) / detail, float(height) / detail};
  painter.DrawTexture(faded->Texture(), {0, 0, 1, 1}, whole, place, {Color{1, 1, 1, ink.color.a}});
}

}  // namespace engine
