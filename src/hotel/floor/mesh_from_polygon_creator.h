#pragma once

#include <string>
#include <vector>

#include "engine/base/outline.h"

namespace Corvane::NavMeshSurface2DBaker {

/// A surface of triangles in space. Each three of the indices are one.
struct Mesh {
  std::string name;
  std::vector<engine::Vec3> vertices;
  std::vector<size_t> triangles;
};

/// A flat mesh at depth 0, with the points as its vertices.
Mesh CreateBaseMesh(const engine::Outline& points);
/// The closed prism between the flat mesh and its copy at depth 1. The copies follow the vertices of the flat mesh.
Mesh CreateExtrudedMeshFromBaseMesh(const Mesh& base);

}  // namespace Corvane::NavMeshSurface2DBaker
