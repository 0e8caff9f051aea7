/*
 * Moves a person along the floor to the best of several goals. Each SetDestination ends in GoTo,
 * which asks for a path to one goal after another; OnFrame collects the answers through TakePath,
 * and once all are in, Walk moves the person each frame. The position is the point on the path
 * plus a sideways offset: Pace changes how fast the first advances, StepAside changes the second.
 * The people at work are the shared list in which Pace looks for others, reading their heading and
 * velocity.
 */
#include "hotel/people/person_walker.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/at_work.h"
#include "engine/time/clock.h"
#include "hotel/places/room_base.h"
#include "hotel/places/scene_position.h"
#include "hotel/places/servant_places.h"

namespace Corvane {

using engine::Vec2;
using engine::Vec3;

void PersonWalker::Describe(engine::Type<PersonWalker>& type) {
  type.Base<BaseWalker>().Field("keepsDistance", &PersonWalker::keepsDistance);
}

void PersonWalker::OnCreate() {
  BaseWalker::OnCreate();
  navAgent = Object().GetOrAdd<engine::WalkAgent>();
}

void PersonWalker::OnActivate() {
  engine::Walking::Get().Join(Object());
  engine::AtWork<PersonWalker>::Add(*this);
}

void PersonWalker::OnDeactivate() {
  engine::Walking::Get().Leave(Object());
  engine::AtWork<PersonWalker>::Remove(*this);
}

// Where to

void PersonWalker::SetDestination(const ScenePosition& position, Requester requester) {
  // An object is preferred to its bare position because it can offer several points to stand on.
  if (engine::SceneObject* place = position.Transform())
    SetDestination(*place, requester);
  else
    SetDestination(position.WorldPosition(), requester);
}

void PersonWalker::SetDestination(engine::SceneObject& target, Requester requester) {
  std::vector<Vec3> points;
  if (const auto* space = target.Get<PersonalSpace>()) {
    for (const auto& point : space->servantPoints)
      if (point) points.push_back(point->Position());
  } else if (const auto* area = target.Get<LoiterRoom>() ? target.Get<engine::Collider>() : nullptr) {
    engine::Random& random = engine::Random::Get();
    const Vec3 min = area->Bounds().Min(), max = area->Bounds().Max();
    const float x = random.Range(min.x, max.x);
    points.push_back({x, random.Range(min.y, max.y)});
  }
  // Also reached when a PersonalSpace has no usable points, so GoTo gets at least one goal, which
  // BeginPathing relies on.
  if (points.empty()) points.push_back(target.Position());
  GoTo(std::move(points), requester);
}

void PersonWalker::SetDestination(const Vec3& position, Requester requester) { GoTo({position}, requester); }

void PersonWalker::GoTo(std::vector<Vec3> points, Requester requester) {
  // Must come first: it clears `isPathing`, which BeginPathing sets again below.
  OnDestinationChanged(requester);
  goals = std::move(points);
  nextGoal = 0;
  path.clear();
  pathDistance = std::numeric_limits<float>::infinity();
  BeginPathing();
}

void PersonWalker::OnDestinationChanged(Requester newSource) {
  isWalking = isPathing = false;
  BaseWalker::OnDestinationChanged(newSource);
}

void PersonWalker::Stop(Requester requester) {
  // A request from anybody but the current source is ignored, so an old task cannot halt a walk
  // that a newer one began.
  if (!(movementSource == requester)) return;
  movementSource = nullptr;
  isWalking = isPathing = false;
}

void PersonWalker::Stop() { OnDestinationChanged(nullptr); }

void PersonWalker::WarpTo(const Vec3& destination) {
  if (engine::Walking::Get().Nearest(destination, speed, navAgent->areas))
    Object().SetPosition(destination);
  else
    engine::Log::Error("Failed to warp {} to ({}, {}, {}): too far from nav mesh!", Object().Name(), destination.x,
                       destination.y, destination.z);
}

// The way there

void PersonWalker::BeginPathing() {
  isPathing = true;
  // Walk moves the object and not the agent, so the agent is brought to the person before it
  // searches.
  navAgent->Warp(Object().Position());
  navAgent->RequestPath(goals[nextGoal]);
}

/// Who has no longer way only moves up a place, and who is faster runs.
static constexpr float fewSteps = 145, runningSpeed = 280;

void PersonWalker::TakePath() {
  engine::WalkPath found = navAgent->Path();
  // Nobody leaves a line to move up in it.
  const Vec3 from = Object().Position(), to = goals[nextGoal];
  // With a goal 100 away and a detour of 180 around the line, the path becomes the straight 100.
  // The last corner must be the goal itself, so a path that ends short of it is left alone.
  if (!found.corners.empty() && found.corners.back() == to && (to - from).Length() < fewSteps)
    found.corners = {from, to};
  // `pathDistance` starts at infinity, so the first valid path is taken; with lengths of 300, 220
  // and 260 the second stays. On a tie the earlier goal wins.
  if (found.status != engine::WalkPath::Status::Invalid && found.Length() < pathDistance) {
    path = found.corners;
    pathDistance = found.Length();
  }
  if (++nextGoal < goals.size()) return BeginPathing();
  isPathing = false;
  // No goal had a valid path: the person stands, and no arrival is reported.
  if (path.empty()) return OnDestinationChanged(nullptr);
  isWalking = true;
  onPath = path.front();
  aside = asideVelocity = {};
  using State = engine::PathMovement::State;
  // The old velocity is handed on, so a person sent elsewhere while walking does not start again
  // from rest. One that is paused begins paused.
  pathMovement.Start(path, MaxVelocity(), 5 * MaxVelocity(), pathMovement.velocity,
                     isPaused ? State::Paused : State::Acceleration);
}

void PersonWalker::SetPaused(bool value) {
  if (value != isPaused) pathMovement.Pause(value);
  isPaused = value;
}

void PersonWalker::SetSpeed(float value) {
  speed = value;
  if (isWalking) pathMovement.SetMaxVelocity(MaxVelocity());
}

void PersonWalker::OnFrame() {
  const float delta = engine::Clock::Get().Delta();
  // Walk divides by this time.
  if (delta == 0) return;
  if (isPathing && navAgent->Path().status != engine::WalkPath::Status::Pending) TakePath();
  // TakePath may have asked for the next goal. The velocity is left as it is meanwhile, for
  // TakePath to hand on.
  if (isPathing) return;
  if (isWalking) return Walk(delta);
  pathMovement.velocity = 0;
  SetCurrentSpeed(0);
}

void PersonWalker::Walk(float seconds) {
  const Vec3 before = std::exchange(onPath, pathMovement.Update(seconds * pace)), way = onPath - before;
  if (way != Vec3()) {
    heading = way.Normalized();
    StepAside(seconds);
    // Approaches the wanted pace gradually: a frame of 0.025 seconds closes a fifth of the gap.
    // The cap keeps a long frame from overshooting.
    pace += (Pace() - pace) * std::min(1.0f, 8 * seconds);
    // Who only moves up a place does not turn their back.
    const CharacterFacing facing = FacingUtils::GetFacing(way.Flat());
    Face(pathDistance < fewSteps && way.y > 0 ? FacingUtils::FlattenDirection(facing) : facing);
  }
  SetCurrentSpeed(way == Vec3() ? 0 : pathMovement.velocity * pace);
  // Includes the step aside, since others judge by it where this person will be.
  velocity = (onPath + aside - Object().Position()).Flat() / seconds;
  Object().SetPosition(onPath + aside);
  if (pathMovement.state != engine::PathMovement::State::Stopped) return;
  // Cleared before the arrival is told, so that whoever hears of it finds the person standing.
  isWalking = false;
  if (MaxVelocity() > runningSpeed && pathDistance > fewSteps) Accent(haltTrack, "halt");
  OnDestinationReached();
}

float PersonWalker::Pace() const {
  constexpr float width = 130, depth = 120, face = 80, sameWay = 0.3f, headOn = -0.6f, soon = 0.4f, stroll = 0.2f,
                  lastSteps = 250, place = 20;
  const Vec2 mine = heading.Flat() * pathMovement.velocity;
  const auto isWithin = [](Vec2 way, float x, float y) { return std::abs(way.x) < x && std::abs(way.y) < y; };
  const auto isInTheWay = [&](const PersonWalker& other) {
    const Vec2 between = (other.Object().Position() - Object().Position()).Flat();
    // Whoever moves up in a line still stands where the next one will.
    if (!other.isWalking && other.keepsDistance && (path.back() - onPath).Length() < lastSteps)
      return (path.back() - other.Object().Position()).Length() < place;
    // Along the way that both go, or each might wait for the other.
    if (&other == this || !other.isWalking || Dot(between, (other.heading + heading).Flat()) <= 0) return false;
    const float turn = Dot(other.heading.Flat(), heading.Flat());
    if (turn > sameWay && other.keepsDistance && isWithin(between, width, depth)) return true;
    const Vec2 approach = other.velocity - mine;
    // The moment within the next 0.4 seconds when the two are closest. With the other 100 to the
    // right and moving at (0, 100), and this one at (200, 0), it is 0.4, when they are (20, 40)
    // apart: within 80 both ways, so this one slows. The lower bound of 1 avoids dividing by zero
    // when both move alike.
    const float nearest = std::clamp(-Dot(between, approach) / std::max(Dot(approach, approach), 1.0f), 0.0f, soon);
    return turn > headOn && isWithin(between + approach * nearest, face, face);
  };
  // One who keeps no distance does not search at all and goes at its full haste.
  return keepsDistance && engine::AtWork<PersonWalker>::First(isInTheWay) ? stroll : haste;
}

void PersonWalker::StepAside(float seconds) {
  // The last steps lead to where it was sent, whoever stands beside that.
  constexpr float lastSteps = 170;
  const float left = (path.back() - onPath).Length();
  engine::Walking& floor = engine::Walking::Get();
  // Who runs has less time for it than who strolls.
  const float haste = std::max(1.0f, pathMovement.velocity / 150);
  Vec3 wanted = left < lastSteps ? Vec3() : floor.GiveWay(Object(), heading) * haste;
  // With nobody to avoid, or no floor at the next spot, the offset is drawn back towards the path,
  // faster the larger it is.
  if (wanted == Vec3() || !floor.Nearest(onPath + aside + wanted * seconds, 1, navAgent->areas)) wanted = aside * -3;
  asideVelocity = asideVelocity + (wanted - asideVelocity) * std::min(1.0f, 10 * seconds);
  aside = aside + asideVelocity * seconds;
  // The offset may be at most half of what is left: 50 at 100 before the end, and nothing at the
  // end, so the person arrives exactly on the goal.
  const float most = left / 2, length = aside.Length();
  if (length > most) aside = aside * (most / length);
}

}  // namespace Corvane
