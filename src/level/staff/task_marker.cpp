#include "level/staff/task_marker.h"

#include "engine/input/event_system.h"
#include "engine/ui/text.h"
#include "level/interactables/interactable.h"
#include "level/staff/task_queue.h"

namespace Corvane {

using engine::Affine;
using engine::EventSystem;
using engine::PointerDownHandler;

// Two numbers are no sum: what joins them is small.
void TaskMarker::OnLateFrame() {
  constexpr engine::Vec2 small{0.5f, 0.5f};
  if (!number || !number->Active()) return;
  for (engine::TextCharacter& letter : Needed(number->Get<engine::Text>()).Laid().Characters()) {
    const engine::Vec2 middle = letter.box.Center();
    if (letter.character == '+') letter.bend = Affine::Of(middle, 0, small) * Affine::Of(-middle, 0, {1, 1});
  }
}

// Whoever taps twice must not hit the number that has only just come up under the finger, and a second tap on a wish is
// impatience.
void TaskMarker::OnPointerDown(engine::PointerEvent& event) {
  constexpr double aMoment = 0.7;
  engine::SceneObject* behind = EventSystem::Get().HandlerBehind<PointerDownHandler>(Object(), event.position);
  const bool isFree = !behind || (task && behind == &task->Object());
  const bool isMeant = task && isFree && task->SecondsSinceTap() > aMoment;
  TaskQueue* queue = isMeant ? TaskQueue::GetInstance(task->servantRole) : nullptr;
  if (!queue) return void(EventSystem::Send(behind, &PointerDownHandler::OnPointerDown, event));
  queue->TakeBack(*task);
  EventSystem::Get().EndDoubleTap();
}

}  // namespace Corvane
