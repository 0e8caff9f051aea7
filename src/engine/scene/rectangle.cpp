/*
 * Works out the place and size of an interface rectangle from its anchors, which are fractions of
 * the parent's rectangle. Sizes are computed when asked for, up through the parents, after any
 * waiting layouts have run. Setters that change something mark the object as moved.
 */
#include "engine/scene/rectangle.h"

#include "engine/base/outline.h"

namespace engine {

void Rectangle::Describe(Type<Rectangle>& type) {
  type.Field("anchorMin", &Rectangle::anchorMin)
      .Field("anchorMax", &Rectangle::anchorMax)
      .Field("pivot", &Rectangle::pivot)
      .Field("position", &Rectangle::anchoredPosition)
      .Field("sizeDelta", &Rectangle::sizeDelta);
}

void Rectangle::SetAnchors(Vec2 min, Vec2 max) {
  if (min == anchorMin && max == anchorMax) return;
  anchorMin = min;
  anchorMax = max;
  Resized();
}

void Rectangle::SetPivot(Vec2 value) {
  if (value == pivot) return;
  pivot = value;
  Resized();
}

Vec2 Rectangle::AnchoredPosition() const {
  if (waitingLayouts) waitingLayouts();
  return anchoredPosition;
}

void Rectangle::SetAnchoredPosition(Vec2 value) {
  if (value == anchoredPosition) return;
  anchoredPosition = value;
  Object().MarkMoved();
}

void Rectangle::SetSizeDelta(Vec2 value) {
  if (value == sizeDelta) return;
  sizeDelta = value;
  Resized();
}

static Vec2 ParentSize(const SceneObject& object) {
  const SceneObject* parent = object.Parent();
  const Rectangle* above = parent ? parent->InterfaceRectangle() : nullptr;
  return above ? above->Size() : Vec2{};
}

// The reverse of `Size`: 780 wanted, with anchors 0.1 to 0.9 in a parent of 1000, stores 780 - 800
// = -20.
void Rectangle::SetSize(Vec2 value) { SetSizeDelta(value - ParentSize(Object()) * (anchorMax - anchorMin)); }

Vec2 Rectangle::Size() const {
  if (waitingLayouts) waitingLayouts();
  // Equal anchors take no share of the parent, so it need not be asked.
  if (anchorMin == anchorMax) return sizeDelta;
  return ParentSize(Object()) * (anchorMax - anchorMin) + sizeDelta;
}

Rect Rectangle::Local() const {
  Vec2 size = Size();
  // The pivot is the origin: a width of 200 with pivot 0.5 begins at -100.
  return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}

bool Rectangle::Contains(Vec2 worldPoint) const {
  // An object scaled to nothing has no way back from world to local, so that is ruled out first.
  return Object().World().Determinant() != 0 && Local().Contains(Object().ToLocal(Vec3(worldPoint)).Flat());
}

std::array<Vec3, 4> Rectangle::WorldCorners() const {
  Rect rect = Local();
  auto corner = [&](float x, float y) { return Object().ToWorld({x, y}); };
  // From the lower left corner by the upper left one around.
  return {corner(rect.x, rect.y), corner(rect.x, rect.Max().y), corner(rect.Max().x, rect.Max().y),
          corner(rect.Max().x, rect.y)};
}

Rect Rectangle::WorldBounds() const {
  const auto corners = WorldCorners();
  return BoundsOf(std::array{corners[0].Flat(), corners[1].Flat(), corners[2].Flat(), corners[3].Flat()});
}

// The point between the anchors that the anchored position counts from, in the parent's space.
Vec2 Rectangle::ParentReference() const {
  const SceneObject* parent = Object().Parent();
  const Rectangle* above = parent ? parent->InterfaceRectangle() : nullptr;
  if (!above) return {};
  Rect rect = above->Local();
  // In a parent from -500 to 500, anchors 0.2 to 0.6 and pivot 0.5 give -500 + 1000 * 0.4 = -100.
  return rect.Min() + rect.Size() * (anchorMin + (anchorMax - anchorMin) * pivot);
}

Vec3 Rectangle::LocalPosition(float z) const { return Vec3(ParentReference() + anchoredPosition, z); }
// The reverse of `LocalPosition`; it does not mark the object as moved.
void Rectangle::PlaceAt(Vec2 local) { anchoredPosition = local - ParentReference(); }
void Rectangle::Resized() {
  Object().MarkMoved();
  if (Object().Active()) Tell(Change::Size);
}

}  // namespace engine
