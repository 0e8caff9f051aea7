#include "level/staff/task_marker.h"

#include <algorithm>
#include <span>

#include "engine/input/event_system.h"
#include "engine/scene/rectangle.h"
#include "engine/ui/text.h"
#include "level/interactables/interactable.h"
#include "level/staff/task_queue.h"

namespace Corvane {

using engine::Affine;
using engine::EventSystem;
using engine::PointerDownHandler;
using engine::TextCharacter;

void TaskMarker::Describe(engine::Type<TaskMarker>& type) {
  type.Field("number", &TaskMarker::number).Field("further", &TaskMarker::further);
}

// "1+2" is no sum: each number has a bubble of its own.
void TaskMarker::OnLateFrame() {
  if (!number || !number->Active()) return;
  const std::span<TextCharacter> label = Needed(number->Get<engine::Text>()).Laid().Characters();
  const auto middle = [](std::span<TextCharacter> part) {
    return (part.front().box.Min().x + part.back().box.Max().x) / 2;
  };
  float place = 0;
  std::span<TextCharacter> rest = label;
  const auto showNext = [&] {
    const auto plus = std::ranges::find(rest, U'+', &TextCharacter::character);
    const auto length = size_t(plus - rest.begin());
    const Affine way = Affine::Of({middle(label) + place - middle(rest.first(length)), 0}, 0, {1, 1});
    for (TextCharacter& digit : rest.first(length)) digit.bend = way;
    if (plus != rest.end()) plus->bend = Affine::Of({}, 0, {});
    rest = rest.subspan(std::min(length + 1, rest.size()));
  };
  if (!rest.empty()) showNext();
  for (const auto& bubble : further->Children()) {
    bubble->SetActive(!rest.empty());
    if (rest.empty()) continue;
    place = bubble->InterfaceRectangle()->AnchoredPosition().x;
    showNext();
  }
}

// Whoever taps twice must not hit the number that has only just come up under the finger, and a second tap on a wish is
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
