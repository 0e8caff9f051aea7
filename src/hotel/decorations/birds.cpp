/*
 * Birds live in a coroutine that now and then picks a random nest and either travels there or
 * strikes a pose. A trip is a tween sequence that turns the bird, sets the animator flag for
 * walking or flying, moves it and ends in Arrive. The subclasses supply the first nests and the
 * pose, and doves also swap their nests when level events come. Both the coroutine and the
 * sequence must be stopped before new ones start, or two would steer one bird.
 */
#include "hotel/decorations/birds.h"

#include <algorithm>
#include <cmath>

#include "engine/base/random.h"
#include "engine/draw/sorting_group.h"
#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/camera/zoom_layers.h"
#include "hotel/comments/clear_view.h"

namespace Corvane {

using engine::Random;
using engine::Vec2;
using engine::Vec3;

void Bird::Describe(engine::Type<Bird>& type) {
  type.Field("wayPointMiddleSmoothCoef", &Bird::wayPointMiddleSmoothCoef);
}

void Bird::OnStart() {
  seq.Kill();
  coro.Stop();
  TakeNests(Needed(FirstNests()));
  nest = AnyNest();
  // Without a nest the bird stays where it is and no loop starts; a later SetNests can still start
  // one.
  if (!nest) return;
  Object().SetPosition(nest->Object().Position());
  Face(nest->looksTo != 0 ? nest->looksTo : Random::Get().Chance() ? -1.0f : 1.0f);
  Moves().SetBool("Sit", Random::Get().Chance());
  coro = Start(Live(true));
}

void Bird::OnDeactivate() { seq.Kill(); }

void Bird::SetNests(const engine::SceneObject& root) {
  if (seq.Playing()) nest = nullptr;  // It has left one, and not reached the other.
  seq.Kill();
  coro.Stop();
  // The killed sequence will not reach Arrive, which otherwise clears these flags.
  for (const char* way : {"Walk", "Fly"}) Moves().SetBool(way, false);
  TakeNests(root);
  coro = Start(Live(false));
}

void Bird::TakeNests(const engine::SceneObject& root) {
  nests.clear();
  for (BirdNest* one : root.AllInChildren<BirdNest>()) nests.push_back(one);
}

BirdNest* Bird::AnyNest() const {
  // This relies on the integer Range leaving out its upper end: three nests give 0 to 2.
  return nests.empty() ? nullptr : nests[size_t(Random::Get().Range(0, int(nests.size())))].Get();
}

/// Nobody likes to look for a wish behind a bird.
bool Bird::HasFreeWay(const BirdNest& target) const {
  constexpr Vec2 size{120, 160};
  // The box around both ends grows by half the bird's size on each side: from (0, 0) to (300, 100)
  // it reaches from (-60, -80) to (360, 180).
  const Vec2 from = Object().Position().Flat(), to = target.Object().Position().Flat();
  const Vec2 low{std::min(from.x, to.x), std::min(from.y, to.y)}, high{std::max(from.x, to.x), std::max(from.y, to.y)};
  const ClearView* view = ClearView::Instance();
  return !view || !view->HangsBefore(engine::Rect::Between(low - size / 2, high + size / 2));
}

engine::Routine Bird::Live(bool waits) {
  if (waits) co_await engine::Seconds(Random::Get().Range(3.0f, 8.0f));
  while (true) {
    BirdNest* target = AnyNest();
    // A bird with no current nest leaves without asking for a free way, as it may be stopped in
    // mid-air. Drawing its own nest again, or one behind something in the way, makes it pose
    // instead.
    if (target && (!nest || (target != nest && HasFreeWay(*target))))
      MoveTo(*target);
    else
      Pose();
    // MoveTo only starts the sequence, so this pause counts from the departure and not from the
    // arrival.
    co_await engine::Seconds(Random::Get().Range(15.0f, 30.0f));
  }
}

void Bird::MoveTo(BirdNest& target) {
  constexpr float flightSpeed = 1000, walkSpeed = 250;
  const Vec3 from = Object().Position(), to = target.Object().Position();
  // The straight distance sets the time for both ways of moving: 500 units take half a second in
  // flight and two seconds on foot.
  const float distance = std::hypot(to.x - from.x, to.y - from.y), way = to.x - from.x;
  const bool flies = !nest || nest->layer != target.layer;
  const char* how = flies ? "Fly" : "Walk";
  // Set only after the old nest's layer has been compared, and before the arrival, so that the
  // next choice and Arrive already see the goal.
  nest = &target;
  seq = engine::Sequence();
  if (!flies && pauseBeforeWalk > 0) {
    Moves().SetBool("Sit", false);
    seq.AppendInterval(pauseBeforeWalk);
  }
  seq.AppendCallback(this, [this, way, how] {
    Face(way);
    Moves().SetBool(how, true);
  });
  if (flies) {
    const auto path = GetPath(from, to);
    seq.AppendInterval(0.25f);
    seq.Append(MoveAlong(Object(), {path.begin(), path.end()}, engine::PathKind::Bezier, distance / flightSpeed));
  } else {
    seq.Append(engine::MoveTo(Object(), to, distance / walkSpeed));
  }
  seq.AppendCallback(this, &Bird::Arrive);
  seq.Play();
}

void Bird::Face(float towards) {
  Vec2 scale = Object().LocalScale();
  // A positive scale shows the picture as drawn, to the left. Zero counts as right, so a purely
  // vertical way turns the bird right.
  scale.x = std::abs(scale.x) * (towards < 0 ? 1.0f : -1.0f);
  Object().SetLocalScale(scale);
}

void Bird::Arrive() {
  for (const char* way : {"Walk", "Fly"}) Moves().SetBool(way, false);
  // A nest without a preferred side leaves the bird facing the way it came.
  if (nest && nest->looksTo != 0) Face(nest->looksTo);
  Pose();
}

std::array<Vec3, 6> Bird::GetPath(const Vec3& source, const Vec3& target) const {
  const float dx = target.x - source.x, dy = target.y - source.y, c = wayPointMiddleSmoothCoef;
  Vec3 middle{(source.x + target.x) / 2, (source.y + target.y) / 2, source.z};
  // Raised along the line whose points are as far from one end as from the other; a level flight leans a little.
  const float raise = std::abs(dx) * c;
  middle.y += raise;
  // Moving back by the slope keeps the middle equally far from both ends: for dx 100, dy 50 and c
  // 0.05 it goes up 5 and left 2.5. When dx is 0 the raise is 0 too, and the division must be
  // skipped.
  if (dx != 0) middle.x -= raise * (dy == 0 ? 0.01f : dy / dx);
  const Vec3 rising = GetMedianIntersectionPoint(source, middle), sinking = GetMedianIntersectionPoint(middle, target);
  // The source is left out, as the bird is already there. A small c keeps the control points close
  // to their ends, so both halves stay nearly straight.
  return {middle, Lerp(source, rising, c),  Lerp(middle, rising, c),
          target, Lerp(middle, sinking, c), Lerp(target, sinking, c)};
}

Vec3 Bird::GetMedianIntersectionPoint(const Vec3& a, const Vec3& b) {
  // This is the centroid of a, b and the corner made of their larger x and y: (50, 5) and (100, 0)
  // add (100, 5) and give about (83.3, 3.3).
  return {(a.x + b.x + std::max(a.x, b.x)) / 3, (a.y + b.y + std::max(a.y, b.y)) / 3, a.z};
}

// Doves

void DoveScript::Describe(engine::Type<DoveScript>& type) {
  type.Base<Bird>()
      .Field("LobbyNests", &DoveScript::LobbyNests)
      .Field("PrepareToGameNests", &DoveScript::PrepareToGameNests)
      .Field("GameNests", &DoveScript::GameNests);
  Hears(type, &DoveScript::OnLevelPrepare, &DoveScript::OnLevelStarted, &DoveScript::OnLevelOut);
}

void DoveScript::Pose() { Moves().SetBool("Sit", Random::Get().Chance()); }

void DoveScript::MoveInto(const Nests& root, CameraLayer layer) {
  // The layers below change at once, not when the bird arrives.
  SetNests(*root);
  Needed(Get<RigZoomLayer>()).layer = layer;
  // It sits before the front, but behind the people inside.
  Needed(Get<engine::SortingGroup>()).sortingLayer = layer == CameraLayer::Facade ? 1 : 0;
}

// Parrots

void ParrotScript::Describe(engine::Type<ParrotScript>& type) {
  type.Base<Bird>().Field("Nests", &ParrotScript::Nests);
}

void ParrotScript::Pose() {
  static constexpr const char* idles[] = {"Idle0", "Idle1", "Idle2", "Idle3"};
  Moves().SetTrigger(idles[Random::Get().Range(0, 4)]);
}

}  // namespace Corvane
