/*
 * Builds a navigation mesh from floor outlines with Recast and Detour, and answers queries for
 * near points and paths. The constructor draws the outlines into a grid, passes it to Recast as a
 * heightfield one step high and makes a Detour mesh of the resulting polygons. If that fails,
 * `mesh` stays null and the queries answer with nothing. Each polygon carries its area as one flag
 * bit, which the `areas` mask of a query is matched against.
 */
#include "engine/walking/walk_mesh.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/Recast.h>

#include "engine/base/log.h"
#include "engine/base/outline.h"

namespace engine {

namespace {

/// How far from the floor one may stand, or be sent, and still walk: two persons' widths.
constexpr float Reach = 12 * WalkMesh::Cell;
/// Goals that are this near to the floor are reached exactly, so that people stand where they are meant to.
constexpr float Exactly = 2 * WalkMesh::Cell;

template <class T, void (*Free)(T*)>
struct Freed {
  // The library's own function frees what the library allocated; as a template argument it adds
  // nothing to the size of the pointer.
  void operator()(T* one) const { Free(one); }
};
template <class T, void (*Free)(T*)>
using Owned = std::unique_ptr<T, Freed<T, Free>>;

/// The library's world is flat in x and z.
struct Point {
  // Find lets the library write its corners straight into an array of Points, so this must stay
  // the only member: three floats, without padding.
  float at[3];
  Point(Vec2 p) : at{p.x, 0, p.y} {}
  Point() : Point(Vec2()) {}
  Vec2 Flat() const { return {at[0], at[2]}; }
};

Rect BoundsOf(std::span<const WalkGround> ground) {
  Outline corners;
  for (const WalkGround& piece : ground)
    for (const Outline& outline : piece.outlines) corners.insert(corners.end(), outline.begin(), outline.end());
  return BoundsOf(corners);
}

/// The floor in small squares, each with the area that counts there.
struct Grid {
  // One cell more than the division gives, so that points on the far edge still fall into a cell.
  explicit Grid(std::span<const WalkGround> ground)
      : bounds(BoundsOf(ground)),
        width(int(bounds.width / WalkMesh::Cell) + 1),
        height(int(bounds.height / WalkMesh::Cell) + 1),
        areas(size_t(width) * size_t(height), WalkGround::Blocked) {
    // Later pieces overwrite earlier ones: a blocked piece cuts a hole only into floor that comes
    // before it.
    for (const WalkGround& piece : ground)
      for (const Outline& outline : piece.outlines) Fill(outline, piece.area);
  }

  void Fill(const Outline& outline, int area) {
    const Rect around = BoundsOf(outline);
    auto cell = [](float distance) { return int(distance / WalkMesh::Cell); };
    // Only the cells around the outline are tried, and its area counts where the middle of a cell
    // lies inside: cell 3 is tested at 3.5 cells from the edge.
    for (int y = cell(around.y - bounds.y); y <= cell(around.Max().y - bounds.y); ++y)
      for (int x = cell(around.x - bounds.x); x <= cell(around.Max().x - bounds.x); ++x)
        if (Inside(outline, bounds.Min() + Vec2{float(x) + 0.5f, float(y) + 0.5f} * WalkMesh::Cell)) At(x, y) = area;
  }
  int& At(int x, int y) { return areas[size_t(y) * size_t(width) + size_t(x)]; }

  // The order matters: the constructor computes the size from the bounds, and the areas from the
  // size.
  Rect bounds;
  int width, height;
  std::vector<int> areas;
};

dtQueryFilter FilterOf(uint32_t areas) {
  dtQueryFilter filter;
  // Detour keeps 16 flags for a polygon, so the mask's upper half plays no part.
  filter.setIncludeFlags(uint16_t(areas));
  return filter;
}

}  // namespace

struct WalkMesh::Mesh {
  // Declared before the query, which refers to it and therefore has to be destroyed first.
  Owned<dtNavMesh, dtFreeNavMesh> map{dtAllocNavMesh()};
  Owned<dtNavMeshQuery, dtFreeNavMeshQuery> query{dtAllocNavMeshQuery()};

  struct Spot {
    // 0 is Detour's value for no polygon.
    dtPolyRef polygon = 0;
    Point point;
  };
  Spot Nearest(Vec2 point, float radius, const dtQueryFilter& filter) const {
    const float extents[3] = {radius, 1, radius};
    Spot spot;
    query->findNearestPoly(Point(point).at, extents, &filter, &spot.polygon, spot.point.at);
    // The library searches a box, whose corners lie up to 1.41 times the radius away; this makes
    // it a circle.
    if ((spot.point.Flat() - point).Length() > radius) spot.polygon = 0;
    return spot;
  }
};

WalkMesh::WalkMesh(std::span<const WalkGround> ground) {
  constexpr float Largest = 2048 * Cell;
  const Vec2 whole = BoundsOf(ground).Size();
  // Checked before the grid is made, whose memory grows with the surface: at the limit it has
  // about four million cells.
  if (std::max(whole.x, whole.y) > Largest) {
    Log::Error("The floor is too large: {} by {} units, and at most {} can be walked on", whole.x, whole.y, Largest);
    return;
  }
  Grid grid(ground);
  const Vec2 from = grid.bounds.Min();
  const float min[3] = {from.x, 0, from.y};
  const float max[3] = {from.x + float(grid.width) * Cell, 1, from.y + float(grid.height) * Cell};

  rcContext context(false);
  Owned<rcHeightfield, rcFreeHeightField> field(rcAllocHeightfield());
  rcCreateHeightfield(&context, *field, grid.width, grid.height, min, max, Cell, 1);
  // Each open cell becomes a span from 0 to 1. Its area is stored one higher because 0 means
  // unwalkable to Recast.
  for (int y = 0; y < grid.height; ++y)
    for (int x = 0; x < grid.width; ++x)
      if (const int area = grid.At(x, y); area != WalkGround::Blocked)
        rcAddSpan(&context, *field, x, y, 0, 1, uint8_t(area + 1), 1);

  Owned<rcCompactHeightfield, rcFreeCompactHeightfield> compact(rcAllocCompactHeightfield());
  Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
  Owned<rcPolyMesh, rcFreePolyMesh> polygons(rcAllocPolyMesh());
  constexpr float roughness = 1.3f;
  constexpr int corners = 6;
  // Each step reads the results of those before it, so the chain ends at the first failure.
  // Eroding by 1 keeps the walkable floor a cell away from its edges.
  const bool made = rcBuildCompactHeightfield(&context, 1, 1, *field, *compact) &&
                    rcErodeWalkableArea(&context, 1, *compact) && rcBuildDistanceField(&context, *compact) &&
                    rcBuildRegions(&context, *compact, 0, 4, 20) &&
                    rcBuildContours(&context, *compact, roughness, 0, *contours) &&
                    rcBuildPolyMesh(&context, *contours, corners, *polygons);
  // A floor that is blocked everywhere ends here, without a mesh.
  if (!made || polygons->npolys == 0) return;
  // Takes back the 1 that was added to the spans: area 2, stored as 3, gets the flag 1 << 2 = 4.
  for (int i = 0; i < polygons->npolys; ++i) polygons->flags[i] = uint16_t(1 << (polygons->areas[i] - 1));

  dtNavMeshCreateParams parameters{};
  parameters.verts = polygons->verts;
  parameters.vertCount = polygons->nverts;
  parameters.polys = polygons->polys;
  parameters.polyFlags = polygons->flags;
  parameters.polyAreas = polygons->areas;
  parameters.polyCount = polygons->npolys;
  parameters.nvp = polygons->nvp;
  std::copy_n(polygons->bmin, 3, parameters.bmin);
  std::copy_n(polygons->bmax, 3, parameters.bmax);
  parameters.walkableHeight = parameters.walkableClimb = parameters.ch = 1;
  parameters.cs = Cell;
  // This makes the look ahead 150 cells long; the floor itself was eroded by 1 cell only.
  parameters.walkableRadius = 3 * Cell;  // Paths look ahead 50 times as far.
  parameters.buildBvTree = true;

  uint8_t* data = nullptr;
  int size = 0;
  // Filled apart from `mesh` and moved there only when all steps have worked, so no query meets a
  // half-built one. With DT_TILE_FREE_DATA the map takes over `data` and frees it.
  auto ready = std::make_unique<Mesh>();
  if (!dtCreateNavMeshData(&parameters, &data, &size) ||
      dtStatusFailed(ready->map->init(data, size, DT_TILE_FREE_DATA)) ||
      dtStatusFailed(ready->query->init(ready->map.get(), 2048)))
    Log::Error("The floor is too intricate for people to find their way on it");
  else
    mesh = std::move(ready);
}

// Stands here because Mesh is a complete type only in this file.
WalkMesh::~WalkMesh() = default;

std::optional<Vec2> WalkMesh::Nearest(Vec2 point, float radius, uint32_t areas) const {
  if (!mesh) return std::nullopt;
  const Mesh::Spot spot = mesh->Nearest(point, radius, FilterOf(areas));
  return spot.polygon ? std::optional(spot.point.Flat()) : std::nullopt;
}

WalkPath WalkMesh::Find(Vec2 from, Vec2 to, uint32_t areas) const {
  if (!mesh) return {};
  const dtQueryFilter filter = FilterOf(areas);
  // Both ends are moved onto floor that the mask allows; if either has none within Reach, there is
  // no path.
  const Mesh::Spot start = mesh->Nearest(from, Reach, filter), goal = mesh->Nearest(to, Reach, filter);
  if (!start.polygon || !goal.polygon) return {};

  // A way through more polygons is cut off here. Its last polygon is then not the goal's, so it
  // counts as partial.
  constexpr int most = 512;
  dtPolyRef polygons[most];
  Point corners[most];
  int polygonCount = 0, cornerCount = 0;
  // With a look ahead from piece to piece, or large ones would make it choose the longer way round.
  mesh->query->initSlicedFindPath(start.polygon, goal.polygon, start.point.at, goal.point.at, &filter,
                                  DT_FINDPATH_ANY_ANGLE);
  // The sliced search is run to its end in one call.
  mesh->query->updateSlicedFindPath(std::numeric_limits<int>::max(), nullptr);
  mesh->query->finalizeSlicedFindPath(polygons, &polygonCount, most);
  if (!polygonCount) return {};
  const bool arrives = polygons[polygonCount - 1] == goal.polygon;
  Point end = goal.point;
  // A goal that cannot be reached is replaced by the point nearest to it on the last polygon that
  // can.
  if (!arrives) mesh->query->closestPointOnPoly(polygons[polygonCount - 1], goal.point.at, end.at, nullptr);
  mesh->query->findStraightPath(start.point.at, end.at, polygons, polygonCount, corners[0].at, nullptr, nullptr,
                                &cornerCount, most);

  WalkPath path{arrives ? WalkPath::Status::Complete : WalkPath::Status::Partial, {}};
  // The path begins where the walker stands, even off the floor. Corners closer than 0.5 to the
  // one before are left out below, which usually drops the start's own copy.
  path.corners.push_back(Vec3(from));
  for (int i = 0; i < cornerCount; ++i)
    if (!Near(path.corners.back(), Vec3(corners[i].Flat()), 0.5f)) path.corners.push_back(Vec3(corners[i].Flat()));
  if (arrives && (to - end.Flat()).Length() < Exactly) {
    // The last corner gives way to the exact goal: A, B, C becomes A, B, `to`. A lone corner is
    // `from` and has to stay as the beginning.
    if (path.corners.size() > 1) path.corners.pop_back();
    path.corners.push_back(Vec3(to));
  }
  return path;
}

float WalkPath::Length() const {
  float length = 0;
  // Starting at 1 gives a path with one corner, or none, the length 0.
  for (size_t i = 1; i < corners.size(); ++i) length += (corners[i] - corners[i - 1]).Length();
  return length;
}

}  // namespace engine
