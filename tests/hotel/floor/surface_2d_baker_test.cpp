/*
 * Checks how outlines become triangle meshes and how colliders, once baked, turn into obstacles
 * for walking. The first test works on the meshes alone, by count, direction and area; the second
 * bakes a furnished floor, asks for paths across it and clears it again.
 */
#include "hotel/floor/surface_2d_baker.h"

#include <gmock/gmock.h>

#include "engine/walking/walk_shape.h"
#include "engine/walking/walking.h"
#include "support/engine_test.h"

namespace Corvane::NavMeshSurface2DBaker {
namespace {

using engine::Outline;
using engine::SceneObject;
using engine::Vec2;
using engine::Vec3;

struct FloorBaker : engine::EngineTest {};

TEST_F(FloorBaker, CutsEachPolygonIntoTrianglesThatFillIt) {
  struct Case {
    const char* name;
    Outline points;
    float area;
  };
  // The outlines run in both directions, while the triangles must come out clockwise either way.
  const Case cases[] = {
      {"triangle", {{0, 0}, {0, 2}, {2, 0}}, 2},
      {"square", {{0, 0}, {2, 0}, {2, 2}, {0, 2}}, 4},
      {"arrow, clockwise", {{0, 0}, {2, 5}, {4, 0}, {2, 1}}, 8},
      {"comb", {{0, 0}, {5, 0}, {5, 3}, {4, 3}, {4, 1}, {3, 1}, {3, 3}, {2, 3}, {2, 1}, {1, 1}, {1, 3}, {0, 3}}, 11},
      {"corners in a line", {{2, 3}, {0, 0}, {1, 0}, {2, 0}, {3, 0}, {4, 0}}, 6},
  };
  for (const auto& [name, points, area] : cases) {
    SCOPED_TRACE(name);
    const Mesh mesh = CreateBaseMesh(points);
    EXPECT_EQ(mesh.triangles.size(), 3 * (points.size() - 2));
    float sum = 0;
    for (size_t i = 0; i < mesh.triangles.size(); i += 3) {
      const Vec2 a = points[mesh.triangles[i]], b = points[mesh.triangles[i + 1]], c = points[mesh.triangles[i + 2]];
      // Twice the signed area, positive for clockwise: (0, 0), (0, 2), (2, 0) gives 2 * 2 - 0 * 0
      // = 4, an area of 2. Zero is allowed, as corners in a line can make a flat triangle.
      const float twice = (c.x - a.x) * (b.y - a.y) - (b.x - a.x) * (c.y - a.y);
      EXPECT_GE(twice, 0) << "It runs clockwise.";
      sum += twice / 2;
    }
    // With no negative areas to cancel out, a triangle that overlaps another or sticks out would
    // make the sum too large.
    EXPECT_FLOAT_EQ(sum, area);
    // A base, a top, and two triangles for each wall.
    EXPECT_EQ(CreateExtrudedMeshFromBaseMesh(mesh).triangles.size(), 3 * (4 * points.size() - 4));
  }
  EXPECT_THROW(CreateBaseMesh({{0, 0}, {1, 1}}), std::invalid_argument);
}

TEST_F(FloorBaker, LeadsPeopleAroundCollidersUntilTheyAreCleared) {
  SceneObject::Make("Floor").Add<engine::WalkArea>().points = {{0, 0}, {1000, 0}, {1000, 600}, {0, 600}};
  SceneObject& furniture = SceneObject::Make("Furniture");
  SceneObject& table = SceneObject::Make("Table", &furniture);
  table.SetPosition({300, 300});
  table.SetLocalScale({2, 3});
  table.Add<engine::CircleCollider>();
  // Open to the left: who comes from there has to go back out of it.
  SceneObject& counter = SceneObject::Make("Counter", &furniture);
  counter.SetPosition({600, 100});
  counter.Add<engine::PolygonCollider>().SetPoints(
      {{0, 0}, {200, 0}, {200, 400}, {0, 400}, {0, 350}, {150, 350}, {150, 50}, {0, 50}});
  // Two points make no polygon: the bake complains about this one and still handles the other
  // furniture.
  SceneObject::Make("Broken", &furniture).Add<engine::PolygonCollider>().SetPoints({{0, 0}, {1, 1}});

  Surface2DBaker& baker = SceneObject::Make("Baker").Add<Surface2DBaker>();
  baker.ObjectsContainingObstacles = {furniture};
  baker.Bake();
  EXPECT_THAT(TakeComplaints(), testing::HasSubstr("A polygon needs at least 3 vertices. Vertices provided: 2"));

  engine::Walking& floor = engine->walking;
  EXPECT_FALSE(floor.Nearest({300, 300}, 140)) << "Round, and as wide as the larger scale makes it.";
  EXPECT_TRUE(floor.Nearest({300, 300}, 200));
  // The first point lies in the counter's hollow, from x 600 to 750. The second is only 230 away,
  // but behind the wall, so the path must leave to the left and go round.
  const Vec3 inside(670, 300), outside(900, 300);
  const engine::WalkPath way = floor.Find(inside, outside);
  EXPECT_EQ(way.status, engine::WalkPath::Status::Complete) << "What a counter surrounds is free.";
  EXPECT_GT(way.Length(), 500);

  baker.Clear();
  EXPECT_TRUE(baker.Object().Children().empty());
  // Two corners are just the start and the end: nothing stands in the way any more.
  EXPECT_EQ(floor.Find(inside, outside).corners.size(), 2u);
}

}  // namespace
}  // namespace Corvane::NavMeshSurface2DBaker
