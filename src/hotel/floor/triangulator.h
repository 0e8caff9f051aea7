#pragma once

#include <vector>

#include "engine/base/math.h"

namespace Corvane::NavMeshSurface2DBaker {

/// A corner of a polygon, between its neighbours.
struct Vertex {
  explicit Vertex(const engine::Vec3& position) : Position(position) {}

  engine::Vec3 Position;
  Vertex *PreviousVertex = nullptr, *NextVertex = nullptr;
  bool IsConcave = false;  ///< It points inwards, or not at all.
};

struct Triangle {
  const Vertex *Vertex1, *Vertex2, *Vertex3;
};

/// Cuts a polygon into triangles that run clockwise. The list is reversed when it runs clockwise itself. Throws when
/// the border crosses itself.
std::vector<Triangle> TriangulateConcaveOrConvexPolygon(std::vector<Vertex*>& vertices);

}  // namespace Corvane::NavMeshSurface2DBaker
