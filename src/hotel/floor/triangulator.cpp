/*
 * Cuts a polygon into triangles by removing one ear after another, an ear being a convex corner
 * whose triangle holds no concave corner. The ring is first made to run counterclockwise, which
 * may reverse the caller's vector, and its vertices are linked to their neighbours. Each cut
 * relinks the two neighbours and tests them again, since their angles have changed. The links and
 * flags live in the caller's vertices, which must therefore outlast the call.
 */
#include "hotel/floor/triangulator.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/log.h"

namespace Corvane::NavMeshSurface2DBaker {

using engine::Vec3;

/// Twice the area, below 0 when the corners run clockwise.
static float TurnOf(const Vec3& p1, const Vec3& p2, const Vec3& p3) {
  return (p2.x - p1.x) * (p3.y - p1.y) - (p3.x - p1.x) * (p2.y - p1.y);
}

static float TurnAt(const Vertex& v) { return TurnOf(v.PreviousVertex->Position, v.Position, v.NextVertex->Position); }

/// Points on the border are outside.
static bool PointInsideTriangleArea(const Vec3& c1, const Vec3& c2, const Vec3& c3, const Vec3& point) {
  // A point is inside when it lies on the same side of all three edges, whichever way the corners
  // run.
  const float a = TurnOf(c1, c2, point), b = TurnOf(c2, c3, point), c = TurnOf(c3, c1, point);
  return (a > 0 && b > 0 && c > 0) || (a < 0 && b < 0 && c < 0);
}

static bool PolygonOrientedClockwise(const std::vector<Vertex*>& vertices) {
  float sum = 0;
  for (size_t i = 0; i < vertices.size(); ++i) {
    const Vec3 &from = vertices[i]->Position, &to = vertices[(i + 1) % vertices.size()]->Position;
    // The sum is twice the signed area: a unit square run counterclockwise from (0, 0) gives -2. A
    // sum near 0 only brings a warning.
    sum += (to.x - from.x) * (from.y + to.y);
  }
  if (std::abs(sum) < 1e-5f)
    engine::Log::Warning(
        "Sum of all positive and negative areas of polygon cancel out, something's probably wrong with your polygon.");
  return sum > 0;
}

static bool IsEar(const Vertex& vertex, const std::vector<Vertex*>& all) {
  // Testing concave corners is enough, because a convex one cannot be inside without a concave one
  // there as well. The triangle's own corners lie on its border and so do not block it.
  return !vertex.IsConcave && std::ranges::none_of(all, [&](const Vertex* other) {
    return other->IsConcave && PointInsideTriangleArea(vertex.PreviousVertex->Position, vertex.Position,
                                                       vertex.NextVertex->Position, other->Position);
  });
}

/// The first ear or, where only corners in one line are left, one of these.
static Vertex& NextToCut(const std::vector<Vertex*>& ears, const std::vector<Vertex*>& vertices) {
  if (!ears.empty()) return *ears.front();
  constexpr float flat = 0.01f;
  // Cutting a nearly straight corner yields a triangle of almost no area, but lets the loop go on.
  const auto found = std::ranges::find_if(vertices, [](const Vertex* v) { return std::abs(TurnAt(*v)) < flat; });
  if (found == vertices.end()) throw std::out_of_range("The border of a polygon crosses itself.");
  return **found;
}

std::vector<Triangle> TriangulateConcaveOrConvexPolygon(std::vector<Vertex*>& vertices) {
  const size_t count = vertices.size();
  if (count < 3)
    throw std::invalid_argument(fmt::format("A polygon needs at least 3 vertices. Vertices provided: {}", count));
  if (PolygonOrientedClockwise(vertices)) std::ranges::reverse(vertices);
  // With the ring counterclockwise, the order 0, 2, 1 is clockwise, like the triangles made below.
  if (count == 3) return {{vertices[0], vertices[2], vertices[1]}};

  for (size_t i = 0; i < count; ++i) {
    vertices[i]->PreviousVertex = vertices[(i + count - 1) % count];
    vertices[i]->NextVertex = vertices[(i + 1) % count];
  }
  // Straight corners count as concave too, so they are not ears and are left to NextToCut.
  for (Vertex* vertex : vertices) vertex->IsConcave = TurnAt(*vertex) <= 0;
  std::vector<Vertex*> left = vertices, ears;
  std::ranges::copy_if(left, std::back_inserter(ears), [&](const Vertex* vertex) { return IsEar(*vertex, left); });

  std::vector<Triangle> triangles;
  // Each pass removes one corner and adds one triangle: five corners take two passes, and the last
  // three make the third triangle.
  while (left.size() > 3) {
    Vertex& ear = NextToCut(ears, left);
    Vertex &previous = *ear.PreviousVertex, &next = *ear.NextVertex;
    triangles.push_back({&ear, &previous, &next});
    std::erase(ears, &ear);
    std::erase(left, &ear);
    previous.NextVertex = &next;
    next.PreviousVertex = &previous;
    for (Vertex* neighbour : {&previous, &next}) {
      neighbour->IsConcave = TurnAt(*neighbour) <= 0;
      std::erase(ears, neighbour);
    }
    // A second loop is needed because IsEar reads the flags of other corners, so both neighbours
    // must be up to date before either is tested.
    for (Vertex* neighbour : {&previous, &next})
      if (IsEar(*neighbour, left)) ears.push_back(neighbour);
  }
  triangles.push_back({left[0], left[0]->PreviousVertex, left[0]->NextVertex});
  return triangles;
}

}  // namespace Corvane::NavMeshSurface2DBaker
