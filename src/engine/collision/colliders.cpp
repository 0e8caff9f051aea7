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
      if (HearsOf<PointerDownHandler, PointerClickHandler, PointerUpHandler, PointerEnterHandler, PointerExitHandler,
                  DragHandler, ScrollHandler>(object))
        hits.push_back({object, *one});
      else if (EventSystem::Handles<MouseMessageHandler>(object))
        return;
    }
  }
}

void Colliders::FindMeeting() {
  // From left to right, each is compared only with those that begin before it ends.
  spans.clear();
  for (Collider* one : colliders) spans.push_back({one->Now().min, one->Now().max, one});
  std::ranges::sort(spans, {}, [](const Span& span) { return span.min.x; });
  meeting.clear();
  for (size_t i = 0; i < spans.size(); ++i)
    for (size_t j = i + 1; j < spans.size() && spans[j].min.x <= spans[i].max.x; ++j) {
      if (spans[j].min.y > spans[i].max.y || spans[i].min.y > spans[j].max.y) continue;
      Collider &one = *spans[i].collider, &other = *spans[j].collider;
      if (&one.Object() == &other.Object() || !one.Overlaps(other)) continue;
      meeting.push_back(one.Slot() < other.Slot() ? Pair(one, other) : Pair(other, one));
    }
  std::ranges::sort(meeting, {}, Identity);
}

void Colliders::Step() {
  std::swap(before, meeting);
  FindMeeting();
  auto tell = [](const Pair& pair, void (TriggerHandler::*call)(Collider&)) {
    for (const auto& [one, other] : {pair, Pair(pair.second, pair.first)})
      if (one && other) Tell<TriggerHandler>(one->Object(), [&](auto& handler) { (handler.*call)(*other); });
  };
  for (const Pair& pair : before)
    if (!std::ranges::binary_search(meeting, Identity(pair), {}, Identity)) tell(pair, &TriggerHandler::OnTriggerExit);
  for (const Pair& pair : meeting)
    if (!std::ranges::binary_search(before, Identity(pair), {}, Identity)) tell(pair, &TriggerHandler::OnTriggerEnter);
}

}  // namespace engine
