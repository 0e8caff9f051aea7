#pragma once

#include "engine/describe/operation.h"
#include "engine/walking/walk_agent.h"

namespace engine {

/// Strolls over the floor. Its pictures look to the right, and are mirrored when it goes left.
class Walker final : public Component {
 public:
  static void Describe(Type<Walker>& type);

  float speed = 260;  ///< Units a second.
  Signal<> arrived;   ///< It is where it was sent, or as near as one can get.
  Signal<> lost;      ///< There is no way there.

  void WalkTo(const Vec3& goal);
  void WalkToObject(Ref<SceneObject> goal);
  void Stop();
  bool Walking() const { return walking; }
  /// Units a second, now.
  float CurrentSpeed() const { return current; }
  void Face(bool left);

  void OnFrame() override;

 private:
  float Remaining() const;
  /// Goes on along the path, and returns where that leads.
  Vec3 Advance(float distance);

  Ref<WalkAgent> agent;
  WalkPath path;
  size_t next = 0;  ///< The corner that it walks to.
  float current = 0;
  bool walking = false;
};

}  // namespace engine
