/*
 * Answers which colliders lie under a point, front to back, and tells objects when their colliders
 * begin or cease to meet. Raycast turns a screen point into a world point for each camera that
 * shows it and asks At. Step compares the pairs found now with those of the step before: a pair
 * that is missing now is an exit, a new one an enter.
 */
#include "engine/collision/colliders.h"

#include <algorithm>
#include <ranges>
#include <tuple>

#include "engine/draw/camera.h"
#include "engine/draw/renderable.h"
#include "engine/draw/sorting_group.h"
#include "engine/input/event_system.h"
#include "engine/scene/tell.h"

namespace engine {

namespace {

/// Smaller is further in front: the same order in which the scene is drawn.
std::tuple<int, int, float> PlaceInPicture(const Collider& collider) {
  const SceneObject& object = collider.Object();
  const float distance = DistanceOf(object);
  // The signs are turned so that higher layers and orders sort first: layer 2, order 5 gives (-2,
  // -5) and comes before layer 1, order 9 with (-1, -9).
  if (const auto* group = object.InParents<SortingGroup>()) return {-group->sortingLayer, -group->order, distance};
  if (const auto* drawn = object.InChildren<Renderable>()) return {-drawn->sortingLayer, -drawn->order, distance};
  return {0, 0, distance};
}

std::pair<size_t, size_t> Identity(const std::pair<Ref<Collider>, Ref<Collider>>& pair) {
  return {pair.first.Hash(), pair.second.Hash()};
}

template <class... Handlers>
bool HearsOf(SceneObject& object) {
  return (EventSystem::HandlerAbove<Handlers>(&object) || ...);
}

}  // namespace

// The mask 8 lets through objects on layer 3, as 8 >> 3 & 1 is 1.
std::vector<Collider*> Colliders::At(Vec2 worldPoint, uint32_t layers) const {
  std::vector<Collider*> found;
  // Of two at one place, the later one is drawn over the other.
  for (Collider* one : std::views::reverse(colliders))
    if (layers >> one->Object().layer & 1 && one->Contains(worldPoint)) found.push_back(one);
  std::ranges::stable_sort(found, {}, [](const Collider* one) { return PlaceInPicture(*one); });
  return found;
}

void Colliders::Raycast(Vec2 screenPoint, std::vector<RaycastHit>& hits) {
  for (const Camera* camera : std::views::reverse(Camera::All())) {
    if (!camera->PixelRect().Contains(screenPoint)) continue;
    const Vec2 point = camera->ScreenToWorld(Vec3(screenPoint)).Flat();
    for (Collider* one : At(point, camera->cullingMask & camera->eventMask)) {
      SceneObject& object = one->Object();
      // A collider that takes only mouse messages ends the whole search, for the cameras after
      // this one too; hits found so far stay.
      if (HearsOf<PointerDownHandler, PointerClickHandler, PointerUpHandler, PointerEnterHandler, PointerExitHandler,
                  DragHandler, ScrollHandler>(object))
        hits.push_back({object, *one});
      else if (EventSystem::Handles<MouseMessageHandler>(object))
        return;
    }
  }
}

void Colliders::FindMeeting() {
  meeting.clear();
  for (Collider* one : colliders) {
    if (!EventSystem::Handles<TriggerHandler>(one->Object())) continue;
    const Collider::Shape& area = one->Now();
    for (Collider* other : colliders) {
      const Collider::Shape& far = other->Now();
      const bool isApart =
          far.min.x > area.max.x || area.min.x > far.max.x || far.min.y > area.max.y || area.min.y > far.max.y;
      if (isApart || &one->Object() == &other->Object() || !one->Overlaps(*other)) continue;
      // The lower slot goes first, so that a pair found from both sides comes out the same and one
      // of the two can be dropped.
      meeting.push_back(one->Slot() < other->Slot() ? Pair(*one, *other) : Pair(*other, *one));
    }
  }
  // Both may hear of it.
  std::ranges::sort(meeting, {}, Identity);
  const auto repeated = std::ranges::unique(meeting, {}, Identity);
  meeting.erase(repeated.begin(), repeated.end());
}

void Colliders::Step() {
  // Must come before FindMeeting, which clears the list of current pairs.
  std::swap(before, meeting);
  FindMeeting();
  auto tell = [](const Pair& pair, void (TriggerHandler::*call)(Collider&)) {
    // Each side is told about the other; a pair with a reference that reads as empty is passed
    // over.
    for (const auto& [one, other] : {pair, Pair(pair.second, pair.first)})
      if (one && other) Tell<TriggerHandler>(one->Object(), [&](auto& handler) { (handler.*call)(*other); });
  };
  for (const Pair& pair : before)
    if (!std::ranges::binary_search(meeting, Identity(pair), {}, Identity)) tell(pair, &TriggerHandler::OnTriggerExit);
  for (const Pair& pair : meeting)
    if (!std::ranges::binary_search(before, Identity(pair), {}, Identity)) tell(pair, &TriggerHandler::OnTriggerEnter);
}

}  // namespace engine
