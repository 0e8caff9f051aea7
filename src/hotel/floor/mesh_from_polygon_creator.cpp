/*
 * Turns an outline into a flat triangle mesh, and that into a closed prism. In the prism, the copy
 * of vertex i is vertex i + n, and both the second face and the walls are built on that numbering.
 */
#include "hotel/floor/mesh_from_polygon_creator.h"

#include <algorithm>

#include "hotel/floor/triangulator.h"

namespace Corvane::NavMeshSurface2DBaker {

Mesh CreateBaseMesh(const engine::Outline& points) {
  Mesh mesh;
  std::vector<Vertex> corners;
  for (engine::Vec2 point : points) {
    mesh.vertices.emplace_back(point);
    corners.emplace_back(mesh.vertices.back());
  }
  std::vector<Vertex*> ring;
  // Pointers are taken only once corners has stopped growing, since growth would move its
  // elements.
  for (Vertex& corner : corners) ring.push_back(&corner);
  // The triangulator may reverse ring but not corners, so a pointer's distance from the start of
  // corners is still the index of its point.
  for (const Triangle& triangle : TriangulateConcaveOrConvexPolygon(ring))
    for (const Vertex* corner : {triangle.Vertex1, triangle.Vertex2, triangle.Vertex3})
      mesh.triangles.push_back(size_t(corner - corners.data()));
  return mesh;
}

/// The edges that belong to one triangle only.
static std::vector<std::pair<size_t, size_t>> OutlineEdges(const Mesh& flat) {
  std::vector<std::pair<size_t, size_t>> edges, outline;
  for (size_t i = 0; i < flat.triangles.size(); i += 3)
    for (size_t side = 0; side < 3; ++side)
      edges.emplace_back(flat.triangles[i + side], flat.triangles[i + (side + 1) % 3]);
  // Triangles of equal winding run a shared edge in opposite directions: in 0, 1, 2 and 0, 2, 3
  // the edges 2-0 and 0-2 rule each other out, and the four outer ones remain.
  std::ranges::copy_if(edges, std::back_inserter(outline), [&](const auto& edge) {
    return std::ranges::find(edges, std::pair(edge.second, edge.first)) == edges.end();
  });
  return outline;
}

Mesh CreateExtrudedMeshFromBaseMesh(const Mesh& base) {
  const size_t n = base.vertices.size();
  Mesh prism{"TempMesh", base.vertices, base.triangles};
  for (const engine::Vec3& vertex : base.vertices) prism.vertices.emplace_back(vertex.x, vertex.y, 1);
  auto add = [&](size_t a, size_t b, size_t c) { prism.triangles.insert(prism.triangles.end(), {a, b, c}); };
  // Swapping two corners turns the copied face the other way: with n = 4, the triangle 0, 1, 2
  // becomes 4, 6, 5.
  for (size_t i = 0; i < base.triangles.size(); i += 3)
    add(base.triangles[i] + n, base.triangles[i + 2] + n, base.triangles[i + 1] + n);
  for (const auto& [u, v] : OutlineEdges(base)) {
    add(u, u + n, v);
    add(v, u + n, v + n);
  }
  return prism;
}

}  // namespace Corvane::NavMeshSurface2DBaker
