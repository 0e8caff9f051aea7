#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/single.h"
#include "engine/scene/component.h"
#include "engine/walking/walk_mesh.h"

namespace engine {

class WalkAgent;
class WalkShape;

/// The floor of all loaded scenes, put together anew when someone asks: at once after a piece of it came or went, and
/// within a moment after one moved.
class Walking : public Single<Walking> {
 public:
  /// The number of an area that is named in content, which is its bit in area masks. The unnamed floor is 0.
  int AreaIndex(std::string_view name);
  static constexpr uint32_t EverywhereOpen = 1;

  /// The nearest point of the floor, at most `radius` away.
  std::optional<Vec3> Nearest(const Vec3& point, float radius, uint32_t areas = EverywhereOpen);
  WalkPath Find(const Vec3& from, const Vec3& to, uint32_t areas = EverywhereOpen);

  // People give way to each other. Whoever walks or stands on the floor joins them

  void Join(const SceneObject& person) { people.push_back(&person); }
  void Leave(const SceneObject& person) { std::erase(people, &person); }
  /// The way to the side, a second, around whoever is ahead of one who goes into that direction.
  Vec3 GiveWay(const SceneObject& person, const Vec3& heading) const;

  /// Once a frame: answers those who asked for a path.
  void Run();

 private:
  friend class WalkAgent;
  friend class WalkShape;
  void Add(WalkShape& shape);
  void Remove(WalkShape& shape);
  const WalkMesh& Mesh();

  std::vector<WalkShape*> shapes;
  std::vector<uint32_t> places;  ///< Where they were when the mesh was made.
  std::unique_ptr<WalkMesh> mesh;
  double madeAt = 0;
  std::vector<std::string> areas{""};
  std::vector<Ref<WalkAgent>> asking;
  std::vector<const SceneObject*> people;
};

}  // namespace engine
