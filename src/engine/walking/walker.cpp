#include "engine/walking/walker.h"

#include "engine/animation/rig_player.h"
#include "engine/time/clock.h"

namespace engine {

void Walker::Describe(Type<Walker>& type) {
  type.Field("speed", &Walker::speed)
      .Field("marks", &Walker::marks)
      .Field("arrived", &Walker::arrived)
      .Field("lost", &Walker::lost)
      .Call("WalkTo", &Walker::WalkToObject)
      .Call("Stroll", &Walker::Stroll)
      .Call("Stop", &Walker::Stop)
      .Call("Walking", &Walker::Walking)
      .Call("CurrentSpeed", &Walker::CurrentSpeed);
}

void Walker::WalkTo(const Vec3& goal) {
  if (!agent) agent = Object().GetOrAdd<WalkAgent>();
  agent->Warp(Object().Position());
  agent->RequestPath(goal);
  path = {WalkPath::Status::Pending, {}};
  walking = true;
}

void Walker::WalkToObject(Ref<SceneObject> goal) {
  if (goal) WalkTo(goal->Position());
}

void Walker::Stroll() {
  if (!marks.empty()) WalkToObject(marks[mark++ % marks.size()]);
}

void Walker::Stop() {
  if (current > 0) Play("idle");
  walking = false;
  current = 0;
}

void Walker::Play(const char* clip) {
  RigPlayer* rig = InChildren<RigPlayer>();
  if (!rig || !rig->Data() || !rig->Data()->FindClip(clip)) return;
  // A walking person's feet hold the ground at this speed.
  constexpr float stride = 125;
  rig->Play(0, clip, true)->timeScale = current > 0 ? speed / stride : 1;
}

void Walker::Face(bool left) {
  const Vec2 scale = Object().LocalScale();
  const float size = std::abs(scale.x);
  Object().SetLocalScale({left ? size : -size, scale.y});
}

void Walker::OnFrame() {
  const float delta = Clock::Get().Delta();
  if (!walking || delta == 0) return;
  if (path.status == WalkPath::Status::Pending) {
    path = agent->Path();
    next = 1;
    if (path.status == WalkPath::Status::Pending) return;
    if (path.status == WalkPath::Status::Invalid) {
      Stop();
      return lost.Invoke(Object());
    }
  }

  if (current == 0) {
    current = 1;
    Play("walk_W");
  }
  // Gathers speed and brakes within a fifth of a second.
  const float acceleration = 5 * speed;
  current = std::min({current + acceleration * delta, speed, std::sqrt(2 * acceleration * Remaining()) + 1});
  const Vec3 before = Object().Position(), now = Advance(current * delta);
  Object().SetPosition(now);
  if (std::abs(now.x - before.x) > 0.1f) Face(now.x < before.x);
  if (next < path.corners.size()) return;
  Stop();
  arrived.Invoke(Object());
}

float Walker::Remaining() const {
  float length = 0;
  Vec3 from = Object().Position();
  for (size_t i = next; i < path.corners.size(); from = path.corners[i++]) length += (path.corners[i] - from).Length();
  return length;
}

Vec3 Walker::Advance(float distance) {
  Vec3 at = Object().Position();
  while (next < path.corners.size()) {
    const Vec3 way = path.corners[next] - at;
    if (way.Length() > distance) return at + way.Normalized() * distance;
    distance -= way.Length();
    at = path.corners[next++];
  }
  return at;
}

}  // namespace engine
