#pragma once

#include <array>
#include <vector>

#include "engine/base/math.h"

namespace engine {

/// A bent way through points, measured so that one can go along it evenly.
class BentPath {
 public:
  BentPath() = default;
  /// Smoothly through all of them.
  static BentPath Through(const std::vector<Vec3>& points);
  /// From the start through waypoints, each followed by the control points at the start and at the end of the way
  /// there.
  static BentPath Bezier(const Vec3& start, const std::vector<Vec3>& points);

  /// The point after that part of the whole length; past the ends it goes straight on.
  Vec3 At(float part) const;
  float Length() const { return marks.empty() ? 0 : marks.back().length; }

 private:
  /// A cubic curve: where it starts and ends, and its controls between them.
  using Piece = std::array<Vec3, 4>;
  struct Mark {
    Vec3 point;
    float length;  ///< From the start to here.
  };
  static constexpr int Resolution = 10;  ///< Marks on each piece.

  void Add(const Piece& piece);

  std::vector<Mark> marks;
};

}  // namespace engine
