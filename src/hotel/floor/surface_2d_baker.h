#pragma once

#include <vector>

#include "engine/collision/collider.h"
#include "hotel/floor/mesh_from_polygon_creator.h"

namespace Corvane::NavMeshSurface2DBaker {

/// Stands for a collider on a baked floor.
class ObstacleMesh : public engine::Component {
 public:
  static void Describe(engine::Type<ObstacleMesh>&) {}

  Mesh mesh;
};

/// Puts the colliders of some objects in people's way, for those who lay out a hotel and want to see how they would
/// walk then. The game itself has no use for it.
class Surface2DBaker : public engine::Component {
 public:
  static void Describe(engine::Type<Surface2DBaker>& type);

  /// One object for each border of each collider, at and below the objects to search.
  std::vector<engine::SceneObject*> CreateMeshes();
  /// From now on people walk around what the colliders cover, until `Clear`.
  void Bake();
  void Clear();

  std::vector<engine::Ref<engine::SceneObject>> ObjectsContainingObstacles;
  bool BakeBoxCollider2D = true, BakeCircleCollider2D = true, BakeCompositeCollider2D = true,
       BakePolygonCollider2D = true;

  void OnStart() override { SetEnabled(false); }

 private:
  bool Bakes(const engine::Collider& collider) const;
  engine::SceneObject& CreateMesh(const engine::Outline& border);

  std::vector<engine::Ref<engine::SceneObject>> baked;
};

/// Has people walk around the object.
void SetNonWalkable(engine::SceneObject& object);

}  // namespace Corvane::NavMeshSurface2DBaker
