/*
 * Searches the listed objects for colliders of the enabled kinds and makes a child object with a
 * prism mesh for their borders. Bake copies the lower outline of each prism into a walk obstacle
 * and remembers the object, so that Clear can destroy it. CreateMeshes called alone does neither:
 * its objects are no obstacles yet, and Clear does not know them.
 */
#include "hotel/floor/surface_2d_baker.h"

#include "engine/base/log.h"
#include "engine/walking/walk_shape.h"

namespace Corvane::NavMeshSurface2DBaker {

using engine::Collider;
using engine::Outline;
using engine::SceneObject;

void Surface2DBaker::Describe(engine::Type<Surface2DBaker>& type) {
  type.Field("ObjectsContainingObstacles", &Surface2DBaker::ObjectsContainingObstacles)
      .Field("BakeBoxCollider2D", &Surface2DBaker::BakeBoxCollider2D)
      .Field("BakeCircleCollider2D", &Surface2DBaker::BakeCircleCollider2D)
      .Field("BakeCompositeCollider2D", &Surface2DBaker::BakeCompositeCollider2D)
      .Field("BakePolygonCollider2D", &Surface2DBaker::BakePolygonCollider2D)
      .Call("Bake", &Surface2DBaker::Bake)
      .Call("Clear", &Surface2DBaker::Clear);
}

/// Circles stay round, as wide as the larger scale of their object makes them.
static std::vector<Outline> BordersOf(const Collider& collider) {
  std::vector<Outline> borders = collider.Outlines();
  const auto* circle = dynamic_cast<const engine::CircleCollider*>(&collider);
  if (!circle) return borders;
  const engine::Affine& world = collider.Object().World();
  const engine::Vec2 center = world.Point(circle->Offset());
  const float radius = circle->Radius() * std::max(world.x.Length(), world.y.Length());
  // Each point keeps its direction from the centre but gets the same distance: a radius of 2 under
  // axis lengths 1 and 3 gives 6 all round.
  for (engine::Vec2& point : borders[0]) point = center + (point - center).Normalized() * radius;
  return borders;
}

bool Surface2DBaker::Bakes(const Collider& collider) const {
  // A merged collider is left out whatever the switches say.
  if (collider.merged) return false;
  if (dynamic_cast<const engine::PolygonCollider*>(&collider)) return BakePolygonCollider2D;
  if (dynamic_cast<const engine::CompositeCollider*>(&collider)) return BakeCompositeCollider2D;
  if (dynamic_cast<const engine::CircleCollider*>(&collider)) return BakeCircleCollider2D;
  // Whatever is none of the three kinds above follows the box switch.
  return BakeBoxCollider2D;
}

SceneObject& Surface2DBaker::CreateMesh(const Outline& border) {
  // The mesh is built before the object, because triangulation throws on fewer than three points
  // or when it finds no corner to cut; no half-made object is left then.
  Mesh mesh = CreateExtrudedMeshFromBaseMesh(CreateBaseMesh(border));
  SceneObject& object = SceneObject::Make("Mesh");
  // The prism reaches from depth 0 to 1, so this offset makes it span -1 to 0.
  object.SetPosition({0, 0, -1});
  object.Add<ObstacleMesh>().mesh = std::move(mesh);
  object.SetParent(&Object());
  return object;
}

std::vector<SceneObject*> Surface2DBaker::CreateMeshes() {
  std::vector<SceneObject*> made;
  if (ObjectsContainingObstacles.empty())
    engine::Log::Warning(
        "No elements to search for 2D colliders set in field ObjectsContainingObstacles. No 2D colliders will be "
        "baked.");
  for (const auto& searched : ObjectsContainingObstacles) {
    // An unset entry costs only itself; the others are still searched.
    if (!searched) {
      engine::Log::Warning("Element in list of objects to be searched for colliders not set. Skipping entry");
      continue;
    }
    for (const Collider* collider : searched->AllInChildren<Collider>()) {
      if (!Bakes(*collider)) continue;
      for (const Outline& border : BordersOf(*collider))
        engine::Guarded([&] { made.push_back(&CreateMesh(border)); }, [&] { return collider->Where(); });
    }
  }
  return made;
}

void Surface2DBaker::Bake() {
  // Clearing first makes a second Bake replace the obstacles instead of piling new ones on top.
  Clear();
  for (SceneObject* obstacle : CreateMeshes()) {
    SetNonWalkable(*obstacle);
    baked.emplace_back(obstacle);
  }
}

void Surface2DBaker::Clear() {
  // The list is emptied before anything is destroyed, and objects that are already gone are
  // skipped.
  for (const auto& obstacle : std::exchange(baked, {}))
    if (obstacle) obstacle->DestroyNow();
}

void SetNonWalkable(SceneObject& object) {
  auto& obstacle = object.GetOrAdd<engine::WalkObstacle>();
  const auto* shape = object.Get<ObstacleMesh>();
  // An object without a prism mesh still becomes an obstacle, with the points its component
  // already has.
  if (!shape) return;
  // The border is the lower half of the prism.
  const auto& vertices = shape->mesh.vertices;
  // Old points go first, so that calling this twice does not double the border.
  obstacle.points.clear();
  // A border of four corners makes eight vertices, of which 0 to 3 are copied, in border order.
  for (size_t i = 0; i < vertices.size() / 2; ++i) obstacle.points.push_back(vertices[i].Flat());
}

}  // namespace Corvane::NavMeshSurface2DBaker
