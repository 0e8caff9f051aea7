/*
 * Keeps one mesh for all the floor and answers questions about it. Shapes come and go through
 * `Add` and `Remove`, which discard the mesh; `Nearest` and `Find` fetch it through `Mesh`, which
 * builds it again when needed. Paths asked for by agents wait in a list until `Run`, while
 * `GiveWay` looks only at the people who joined.
 */
#include "engine/walking/walking.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/time/clock.h"
#include "engine/walking/walk_agent.h"
#include "engine/walking/walk_shape.h"

namespace engine {

int Walking::AreaIndex(std::string_view name) {
  constexpr size_t most = 16;
  auto found = std::ranges::find(areas, name);
  if (found != areas.end()) return int(found - areas.begin());
  // Past the limit a new name gets 0, the number of the unnamed floor; names already known keep
  // theirs.
  if (areas.size() == most) {
    Log::Error("There are too many kinds of floor: \"{}\" counts as open to all", name);
    return 0;
  }
  areas.emplace_back(name);
  return int(areas.size() - 1);
}

void Walking::Add(WalkShape& shape) {
  shapes.push_back(&shape);
  mesh = nullptr;
}

void Walking::Remove(WalkShape& shape) {
  std::erase(shapes, &shape);
  mesh = nullptr;
}

const WalkMesh& Walking::Mesh() {
  // What jumps for joy or falls into place would have it made anew in each frame.
  constexpr double pause = 0.25;
  auto placeOf = [](const WalkShape* shape) { return shape->Object().PlaceVersion(); };
  const double now = Clock::Get().Time();
  // Within the pause the old mesh serves without a look at the shapes; after it, it serves as long
  // as no place version has changed.
  if (mesh && (now - madeAt < pause || std::ranges::equal(shapes, places, {}, placeOf))) return *mesh;
  madeAt = now;
  places.clear();
  std::ranges::transform(shapes, std::back_inserter(places), placeOf);

  std::vector<WalkGround> ground, obstacles;
  for (const WalkShape* shape : shapes) {
    if (const auto* area = dynamic_cast<const WalkArea*>(shape))
      ground.push_back({area->Outlines(), AreaIndex(area->area)});
    else
      obstacles.push_back({shape->Outlines(), WalkGround::Blocked});
  }
  // Named areas narrow down the open floor, wherever they stand in the scene.
  std::ranges::stable_sort(ground, {}, &WalkGround::area);
  // Obstacles go last because the later piece counts where pieces overlap; sorted in with the
  // areas, `Blocked` would come first and lose to the floor.
  std::ranges::move(obstacles, std::back_inserter(ground));
  mesh = std::make_unique<WalkMesh>(ground);
  return *mesh;
}

std::optional<Vec3> Walking::Nearest(const Vec3& point, float radius, uint32_t mask) {
  const std::optional<Vec2> found = Mesh().Nearest(point.Flat(), radius, mask);
  return found ? std::optional(Vec3(*found, point.z)) : std::nullopt;
}

WalkPath Walking::Find(const Vec3& from, const Vec3& to, uint32_t mask) {
  WalkPath path = Mesh().Find(from.Flat(), to.Flat(), mask);
  // The mesh is flat, so the whole path takes the depth of its start.
  for (Vec3& corner : path.corners) corner.z = from.z;
  return path;
}

Vec3 Walking::GiveWay(const SceneObject& person, const Vec3& heading) const {
  // People are wider than deep, so distances count as if the floor were stretched towards the viewer.
  constexpr float depth = 2.5f, width = 90, foresight = 170, pace = 150;
  const Vec2 way = Vec2{heading.x, heading.y * depth}.Normalized(), right{way.y, -way.x};
  Vec2 aside;
  for (const SceneObject* other : people) {
    const Vec3 between = other->Position() - person.Position();
    const Vec2 there{between.x, between.y * depth};
    const float ahead = Dot(there, way), across = Dot(there, right);
    // The push fades with the distance across: someone 45 to the right gives 150 * (1 - 45 / 90) =
    // 75 to the left. Pushes from several people add up.
    if (other == &person || ahead <= 0 || ahead > foresight || std::abs(across) > width) continue;
    // Two who meet head-on both go to their right.
    aside += right * ((across > 5 ? -pace : pace) * (1 - std::abs(across) / width));
  }
  // Undoes the stretching of the floor.
  return {aside.x, aside.y / depth, 0};
}

void Walking::Run() {
  // The list is emptied before the loop, so whatever joins it meanwhile waits for the next call.
  for (const Ref<WalkAgent>& agent : std::exchange(asking, {}))
    if (agent && agent->path.status == WalkPath::Status::Pending)
      agent->path = Find(agent->from, agent->goal, agent->areas);
}

}  // namespace engine
