/*
 * Works out what area a collider covers in the world and answers whether it holds a point or meets
 * another one. Each shape fills in outlines in its object's own space; Now moves them into the
 * world, puts an upright box around them and keeps the result until the object's place version
 * differs or Change resets it. Contains and Overlaps try that box first and the outlines after it.
 */
#include "engine/collision/collider.h"

#include "engine/collision/colliders.h"

namespace engine {

namespace {

// With y upwards, above zero when the point lies left of the line, below zero when right, zero on
// it: from (0, 0) to (2, 0), the point (1, 3) gives 2 * 3 - 0 * 1 = 6.
float Side(Vec2 from, Vec2 to, Vec2 point) {
  return (to.x - from.x) * (point.y - from.y) - (to.y - from.y) * (point.x - from.x);
}

// An end that only touches the other line gives a product of zero and does not count as crossing.
bool Cross(Vec2 a, Vec2 b, Vec2 c, Vec2 d) {
  return Side(a, b, c) * Side(a, b, d) < 0 && Side(c, d, a) * Side(c, d, b) < 0;
}

/// A point that most likely lies inside.
Vec2 Middle(const Outline& outline) {
  Vec2 sum;
  for (Vec2 point : outline) sum += point;
  return sum / float(outline.size());
}

// Finds an outline that lies wholly inside, where no borders cross. The middle also settles two
// equal boxes, whose borders only touch.
bool Holds(const Outline& one, const Outline& other) { return Inside(one, other[0]) || Inside(one, Middle(other)); }

bool Meet(const Outline& one, const Outline& other) {
  if (one.empty() || other.empty()) return false;
  if (Holds(one, other) || Holds(other, one)) return true;
  // The index before starts at the last corner, so the edge that closes the outline is tested too.
  for (size_t i = 0, before = one.size() - 1; i < one.size(); before = i++)
    for (size_t j = 0, beforeOther = other.size() - 1; j < other.size(); beforeOther = j++)
      if (Cross(one[before], one[i], other[beforeOther], other[j])) return true;
  return false;
}

}  // namespace

void Collider::Describe(Type<Collider>& type) {
  type.Property("offset", &Collider::Offset, &Collider::SetOffset).Field("merged", &Collider::merged);
}
void Collider::OnActivate() {
  // A merged part stays unregistered, so searches and meetings see only its composite.
  if (!merged) Colliders::Get().Add(*this);
}
void Collider::OnDeactivate() { Colliders::Get().Remove(*this); }

const Collider::Shape& Collider::Now() const {
  const uint32_t place = Object().PlaceVersion();
  if (built == place) return shape;
  built = place;

  const Affine& world = Object().World();
  Fill(shape.outlines);
  shape.min = shape.max = world.Point(offset);
  bool first = true;
  for (Outline& outline : shape.outlines) {
    for (Vec2& point : outline) {
      point = world.Point(point + offset);
      // The first corner replaces the starting box; otherwise the offset's own point could widen
      // it.
      if (std::exchange(first, false)) shape.min = shape.max = point;
      shape.min = {std::min(shape.min.x, point.x), std::min(shape.min.y, point.y)};
      shape.max = {std::max(shape.max.x, point.x), std::max(shape.max.y, point.y)};
    }
  }
  return shape;
}

Box Collider::Bounds() const {
  const Shape& now = Now();
  const float depth = Object().Depth();
  return Box::Between(Vec3(now.min, depth), Vec3(now.max, depth));
}

bool Collider::Contains(Vec2 point) const {
  const Shape& now = Now();
  if (point.x < now.min.x || point.y < now.min.y || point.x > now.max.x || point.y > now.max.y) return false;
  return std::ranges::any_of(now.outlines, [&](const Outline& one) { return Inside(one, point); });
}

bool Collider::Overlaps(const Collider& other) const {
  const Shape &a = Now(), &b = other.Now();
  if (a.max.x < b.min.x || b.max.x < a.min.x || a.max.y < b.min.y || b.max.y < a.min.y) return false;
  for (const Outline& one : a.outlines)
    for (const Outline& another : b.outlines)
      if (Meet(one, another)) return true;
  return false;
}

void BoxCollider::Describe(Type<BoxCollider>& type) {
  type.Base<Collider>().Property("size", &BoxCollider::Size, &BoxCollider::SetSize);
}

void BoxCollider::Fill(std::vector<Outline>& outlines) const {
  const Vec2 half = size / 2;
  outlines.resize(1);
  outlines[0].assign({-half, {half.x, -half.y}, half, {-half.x, half.y}});
}

void CircleCollider::Describe(Type<CircleCollider>& type) {
  type.Base<Collider>().Property("radius", &CircleCollider::Radius, &CircleCollider::SetRadius);
}

void CircleCollider::Fill(std::vector<Outline>& outlines) const {
  constexpr int corners = 24;
  outlines.resize(1);
  outlines[0].clear();
  for (int i = 0; i < corners; ++i) {
    const float angle = Radians(360.0f * float(i) / corners);
    outlines[0].push_back(Vec2{std::cos(angle), std::sin(angle)} * radius);
  }
}

void PolygonCollider::Describe(Type<PolygonCollider>& type) {
  type.Base<Collider>().Property("points", &PolygonCollider::Points, &PolygonCollider::SetPoints);
}

void PolygonCollider::Fill(std::vector<Outline>& outlines) const { outlines.assign(1, points); }

void CompositeCollider::Describe(Type<CompositeCollider>& type) {
  type.Base<Collider>().Property("paths", &CompositeCollider::Paths, &CompositeCollider::SetPaths);
}

void CompositeCollider::Fill(std::vector<Outline>& outlines) const {
  outlines = paths;
  Object().Each<Collider>(Inactive::Skip, [&](const Collider& part) {
    // It skips itself, since its own outlines are the ones being filled in.
    if (!part.merged || &part == this) return;
    for (Outline outline : part.Outlines()) {
      // The part's outlines are in the world, and Now will apply the offset and the world
      // transform again, so both are taken out here.
      for (Vec2& point : outline) point = Object().ToLocal(Vec3(point)).Flat() - Offset();
      outlines.push_back(std::move(outline));
    }
  });
}

}  // namespace engine
