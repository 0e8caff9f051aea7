/*
 * Moves an object along a path over the floor, frame by frame. A walk starts with a request to the
 * agent; `OnFrame` polls for the answer, then sets the speed, goes on along the corners, steps
 * aside for others and drives the legs. `next` and `current` carry the walk from one frame to the
 * next, and `Stop` ends it before a signal tells of the outcome.
 */
#include "engine/walking/walker.h"

#include "engine/animation/rig_player.h"
#include "engine/time/clock.h"

namespace engine {

/// The floor is seen at a slant: a way into the picture is longer than it looks.
static float FloorLength(const Vec3& way) {
  constexpr float slant = 1.4f;
  // A way of (0, 100) counts as 140, one of (100, 0) as 100.
  return std::hypot(way.x, way.y * slant);
}

void Walker::Describe(Type<Walker>& type) {
  type.Field("speed", &Walker::speed)
      .Field("marks", &Walker::marks)
      .Field("arrived", &Walker::arrived)
      .Field("lost", &Walker::lost)
      .Call("WalkTo", &Walker::WalkToObject)
      .Call("Stroll", &Walker::Stroll)
      .Call("Stop", &Walker::Stop)
      .Call("Walking", &Walker::Walking)
      .Call("FaceTo", &Walker::FaceTo);
}

void Walker::OnActivate() { Walking::Get().Join(Object()); }
void Walker::OnDeactivate() {
  Walking::Get().Leave(Object());
  Stop();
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
  // With three marks the index runs 0, 1, 2, 0. The check for empty also keeps the modulo from
  // dividing by zero.
  if (!marks.empty()) WalkToObject(marks[mark++ % marks.size()]);
}

void Walker::Stop() {
  if (RigPlayer* rig = steps ? InChildren<RigPlayer>(Inactive::Include) : nullptr) rig->Rest();
  steps = nullptr;
  // `path` stays as it is, so `Lost` still answers after the stop.
  walking = false;
  current = 0;
}

void Walker::MoveLegs(const Vec3& heading) {
  if (std::abs(heading.x) > 0.1f) Face(heading.x < 0);
  RigPlayer* rig = InChildren<RigPlayer>();
  if (!rig || !rig->Data()) return;
  // Only a steep way down takes "walk_S": (0.5, -0.87) does, since -0.87 < -0.75, while (0.6,
  // -0.8) and all ways up take "walk_W".
  const char* clip = heading.y < -1.5f * std::abs(heading.x) ? "walk_S" : "walk_W";
  const Rig::Clip* found = rig->Data()->FindClip(clip);
  if (!found) return;
  if (!steps || steps->clip != found || rig->Current(0) != steps) steps = rig->Play(0, clip, true);
  // The feet hold the ground at this speed.
  constexpr float stride = 145;
  steps->timeScale = current / (stride * std::abs(rig->Object().World().y.Length()));
}

void Walker::Face(bool left) {
  const Vec2 scale = Object().LocalScale();
  const float size = std::abs(scale.x);
  Object().SetLocalScale({left ? size : -size, scale.y});
}

void Walker::FaceTo(Ref<SceneObject> other) {
  if (other) Face(other->Position().x < Object().Position().x);
}

void Walker::OnFrame() {
  const float delta = Clock::Get().Delta();
  if (!walking || delta == 0) return;
  if (path.status == WalkPath::Status::Pending) {
    path = agent->Path();
    next = 1;
    if (path.status == WalkPath::Status::Pending) return;
    if (path.status == WalkPath::Status::Invalid) {
      // Stopping comes before the signal, or it would cancel a new walk that a listener starts.
      Stop();
      return lost.Invoke(Object());
    }
  }

  // Gathers speed and brakes within a fifth of a second.
  const float acceleration = 5 * speed;
  // The root is the speed from which it can still brake in the way that is left: at speed 150,
  // braking sets in about 15 units before the end. The 1 keeps it creeping on to the goal.
  current = std::min({current + acceleration * delta, speed, std::sqrt(2 * acceleration * Remaining()) + 1});
  const Vec3 before = Object().Position(), now = Advance(current * delta), heading = (now - before).Normalized();
  // The last steps lead to where it was sent, whoever stands beside that.
  constexpr float foresight = 170;
  const Vec3 beside = Remaining() < foresight ? now : now + Walking::Get().GiveWay(Object(), heading) * delta;
  // The step aside counts only if there is floor within 1 unit of it; otherwise it keeps to the
  // path.
  Object().SetPosition(beside == now || !Walking::Get().Nearest(beside, 1, agent->areas) ? now : beside);
  MoveLegs(heading);
  if (next < path.corners.size()) return;
  Stop();
  arrived.Invoke(Object());
}

float Walker::Remaining() const {
  float length = 0;
  Vec3 from = Object().Position();
  for (size_t i = next; i < path.corners.size(); from = path.corners[i++])
    length += FloorLength(path.corners[i] - from);
  return length;
}

Vec3 Walker::Advance(float distance) {
  Vec3 at = Object().Position();
  while (next < path.corners.size()) {
    const Vec3 way = path.corners[next] - at;
    const float length = FloorLength(way);
    // With 50 to go and corners 20 and then 60 apart, it passes the first and ends halfway to the
    // second. A corner at no distance is passed too, so `length` is never zero in the division.
    if (length > distance) return at + way * (distance / length);
    distance -= length;
    at = path.corners[next++];
  }
  return at;
}

}  // namespace engine
