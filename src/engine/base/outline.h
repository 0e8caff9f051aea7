#pragma once

#include <algorithm>
#include <span>
#include <vector>

#include "engine/base/math.h"

namespace engine {

/// A closed border, corner after corner.
using Outline = std::vector<Vec2>;

/// The smallest upright rectangle that holds all the points.
inline Rect BoundsOf(std::span<const Vec2> points) {
  if (points.empty()) return {};
  Vec2 min = points[0], max = min;
  for (Vec2 p : points) {
    min = {std::min(min.x, p.x), std::min(min.y, p.y)};
    max = {std::max(max.x, p.x), std::max(max.y, p.y)};
  }
  return Rect::Between(min, max);
}

/// A border is crossed an odd number of times on the way out from a point inside.
inline bool Inside(const Outline& outline, Vec2 point) {
  bool inside = false;
  for (size_t i = 0, before = outline.size() - 1; i < outline.size(); before = i++) {
    const Vec2 a = outline[i], b = outline[before];
    if ((a.y > point.y) != (b.y > point.y) && point.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y) + a.x)
      inside = !inside;
  }
  return inside;
}

}  // namespace engine
