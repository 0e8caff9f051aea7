#pragma once

#include <vector>

#include "engine/base/math.h"

namespace engine {

/// A way over the floor, from corner to corner.
struct WalkPath {
  /// A partial one ends as near to the goal as one can get; an invalid one leads nowhere.
  enum class Status { Pending, Complete, Partial, Invalid };

  Status status = Status::Invalid;
  std::vector<Vec3> corners;

  float Length() const;
};

}  // namespace engine
