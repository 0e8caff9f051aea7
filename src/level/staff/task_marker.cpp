#include "level/staff/task_marker.h"

#include "engine/input/event_system.h"
#include "engine/scene/scene_object.h"
#include "level/interactables/interactable.h"
#include "level/staff/task_queue.h"

namespace Corvane {

using engine::EventSystem;
using engine::PointerDownHandler;

void TaskMarker::Describe(engine::Type<TaskMarker>& type) { type.Field("further", &TaskMarker::further); }

void TaskMarker::Show(Interactable* value, int times) {
  task = value;
  for (int shown = 1; const auto& one : further->Children()) one->SetActive(++shown <= times);
}

// Whoever taps twice must not hit the marker that has only just come up under the finger, and a second tap on a wish is
// impatience.
void TaskMarker::OnPointerDown(engine::PointerEvent& event) {
  constexpr double aMoment = 0.7;
  engine::SceneObject* behind = EventSystem::Get().HandlerBehind<PointerDownHandler>(Object(), event.position);
  const bool isFree = !behind || (task && task->Object().IsWithin(*behind));
  const bool isMeant = task && isFree && task->SecondsSinceTap() > aMoment;
  TaskQueue* queue = isMeant ? TaskQueue::GetInstance(task->servantRole) : nullptr;
  if (!queue) return void(EventSystem::Send(behind, &PointerDownHandler::OnPointerDown, event));
  queue->TakeBack(*task);
  EventSystem::Get().EndDoubleTap();
}

}  // namespace Corvane
