/*
 * Turns points into cubic curves and measures them by marks with a running length, so that a part
 * of the length can be looked up as a point.
 */
#include "engine/time/path.h"

namespace engine {

BentPath BentPath::Through(const std::vector<Vec3>& points) {
  BentPath path;
  int last = int(points.size()) - 1;
  // The ends count as their own neighbours.
  auto point = [&](int i) { return points[size_t(std::clamp(i, 0, last))]; };
  for (int i = 0; i < last; ++i) {
    Vec3 from = point(i), to = point(i + 1);
    // Pieces that meet share a direction there: for 0, 6, 12 the second piece has its controls at
    // 8 and 11.
    path.Add({from, from + (to - point(i - 1)) / 6, to - (point(i + 2) - from) / 6, to});
  }
  return path;
}

BentPath BentPath::Bezier(const Vec3& start, const std::vector<Vec3>& points) {
  BentPath path;
  Vec3 from = start;
  // Only whole groups of three count: 7 points give two pieces.
  for (size_t i = 0; i + 2 < points.size(); i += 3) {
    path.Add({from, points[i + 1], points[i + 2], points[i]});
    from = points[i];
  }
  return path;
}

void BentPath::Add(const Piece& piece) {
  const auto& [a, b, c, d] = piece;
  if (marks.empty()) marks.push_back({a, 0});
  for (int i = 1; i <= Resolution; ++i) {
    float t = float(i) / Resolution, s = 1 - t;
    Vec3 point = a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t);
    marks.push_back({point, marks.back().length + (point - marks.back().point).Length()});
  }
}

Vec3 BentPath::At(float part) const {
  if (marks.empty()) return {};
  float length = part * Length();
  auto next = std::ranges::upper_bound(marks, length, {}, &Mark::length);
  // A length before the start or at the end still needs two marks to reckon between.
  if (next == marks.begin()) ++next;
  if (next == marks.end()) --next;
  const Mark &a = next[-1], &b = *next;
  return b.length > a.length ? Lerp(a.point, b.point, (length - a.length) / (b.length - a.length)) : b.point;
}

}  // namespace engine
