#pragma once

#include "engine/describe/operation.h"
#include "engine/walking/walk_agent.h"

namespace engine {

class RigEntry;

/// Strolls over the floor and gives way to others. Its pictures look to the left, and are mirrored when it goes to the
/// right; a rig on it or below moves its legs.
class Walker final : public Component {
 public:
  static void Describe(Type<Walker>& type);

  float speed = 150;                    ///< Units a second.
  std::vector<Ref<SceneObject>> marks;  ///< Where `Stroll` leads, one after the other.
  Signal<> arrived;                     ///< It is where it was sent, or as near as one can get.
  Signal<> lost;                        ///< There is no way there.

  void WalkTo(const Vec3& goal);
  void WalkToObject(Ref<SceneObject> goal);
  /// To the next of its marks, and from the last one to the first again.
  void Stroll();
  void Stop();
  bool Walking() const { return walking; }
  /// There was no way to where it was sent last.
  bool Lost() const { return path.status == WalkPath::Status::Invalid; }
  void Face(bool left);
  void FaceTo(Ref<SceneObject> other);

  void OnActivate() override;
  void OnDeactivate() override;
  void OnFrame() override;

 private:
  float Remaining() const;
  /// Goes on along the path, and returns where that leads.
  Vec3 Advance(float distance);
  void MoveLegs(const Vec3& heading);

  Ref<WalkAgent> agent;
  std::shared_ptr<RigEntry> steps;  ///< The clip that moves its legs.
  WalkPath path;
  size_t next = 0;  ///< The corner that it walks to.
  size_t mark = 0;
  float current = 0;  ///< Units a second, now.
  bool walking = false;
};

}  // namespace engine
