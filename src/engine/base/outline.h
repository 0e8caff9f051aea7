#pragma once

#include <vector>

#include "engine/base/math.h"

namespace engine {

/// A closed border, corner after corner.
using Outline = std::vector<Vec2>;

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
