/*
 * Turns the input of a frame into calls on scene objects: presses, releases, clicks, drags,
 * scrolling, and entering and leaving. Run takes the events in order, and each pointer remembers
 * its position, what it is over and one press for each button. Move updates the first two and
 * feeds the drags, Begin records who will answer a press, and End settles it. Afterwards Run looks
 * again under a resting mouse and sends the separate mouse messages. While the system is disabled,
 * positions are still followed but running presses are cancelled.
 */
#include "engine/input/event_system.h"

#include "engine/draw/window.h"
#include "engine/input/input.h"
#include "engine/time/clock.h"

namespace engine {

namespace {

/// How far a pointer may slide, in units of the layout, before its press becomes a drag.
constexpr float DragThreshold = 16;

/// Two presses no further apart, in seconds and in units of the layout, are a double tap.
constexpr double DoubleTapTime = 0.4;
constexpr float DoubleTapWidth = 60;

// Without a press of its own, such an event gives the present place and hit as those of the press
// too.
PointerEvent HoverEvent(int number, Vec2 position, const RaycastHit& hit) {
  return {.pointer = number, .position = position, .pressPosition = position, .hit = hit, .pressHit = hit};
}

}  // namespace

PointerEvent EventSystem::EventOf(int number, const Pointer& pointer, PointerButton button, const Press& press) {
  return {.pointer = number,
          .button = button,
          .position = pointer.position,
          .pressPosition = press.position,
          .hit = pointer.hit,
          .pressHit = press.hit,
          .dragging = press.dragging};
}

std::vector<RaycastHit> EventSystem::RaycastAll(Vec2 screenPoint) const {
  std::vector<RaycastHit> hits;
  for (Raycaster* one : raycasters) one->Raycast(screenPoint, hits);
  return hits;
}

// The first hit wins, so the order of the raycasters and of what they add decides what a pointer
// touches.
RaycastHit EventSystem::Raycast(Vec2 screenPoint) const {
  std::vector<RaycastHit> hits = RaycastAll(screenPoint);
  return hits.empty() ? RaycastHit() : hits.front();
}

// Ends all presses as cancelled and then leaves everything the pointers were over. End removes the
// press it is given, so taking the first one again and again empties the map. Calling this in each
// disabled frame costs little, as nothing is left to end after the first.
void EventSystem::LetGo() {
  for (auto& [number, pointer] : pointers) {
    while (!pointer.presses.empty()) End(number, pointer, pointer.presses.begin()->first, true);
    Hover(number, pointer, {});
  }
}

void EventSystem::Run(std::span<const InputEvent> events) {
  // Taken even while disabled, so that the positions are right when the system is enabled again.
  for (const InputEvent& event : events) Take(event);
  if (!enabled) return LetGo();
  if (pointers.empty()) return;
  const Vec2 point = Input::Get().MousePosition();
  const RaycastHit hit = Raycast(point);
  // Things also move under a mouse that rests.
  if (auto mouse = pointers.find(PointerEvent::Mouse); mouse != pointers.end() && mouse->second.position == point)
    Hover(mouse->first, mouse->second, hit);
  // What lies on the interface covers the world behind it, so the world then gets an empty hit.
  SendMouseMessages(hit.OnInterface() ? MouseMessages::Hit() : MouseMessages::At(point));
}

void EventSystem::Take(const InputEvent& event) {
  using Kind = InputEvent::Kind;
  if (event.kind == Kind::KeyDown || event.kind == Kind::KeyUp || event.kind == Kind::Text) return;
  Pointer& pointer = pointers[event.pointer];
  // Leaves before Move, so scrolling goes to what the pointer was last found over.
  if (event.kind == Kind::Scroll) return Scroll(pointer, event.scroll);
  // Moves before pressing or releasing, so that both act on what lies under the event's own
  // position.
  Move(event.pointer, pointer, event.position);
  if (event.kind == Kind::Press) Begin(event.pointer, pointer, event.button);
  if (event.kind == Kind::Release || event.kind == Kind::Cancel)
    End(event.pointer, pointer, event.button, event.kind == Kind::Cancel || !enabled);
}

void EventSystem::Move(int number, Pointer& pointer, Vec2 position) {
  // The new position is stored before anything is sent, since the events below read it from the
  // pointer.
  const Vec2 delta = position - std::exchange(pointer.position, position);
  if (!enabled) return;
  Hover(number, pointer, Raycast(position));
  for (auto& [button, press] : pointer.presses) {
    PointerEvent event = EventOf(number, pointer, button, press);
    event.delta = delta;
    if (delta != Vec2()) Drag(press, event);
  }
}

void EventSystem::Drag(Press& press, PointerEvent& event) {
  // The threshold grows with the window: 16 pixels at a height of 1080, 32 at 2160. It only holds
  // back the start; once a press is a drag, it stays one even when the pointer comes back.
  const float threshold = DragThreshold * Window::Get().Height() / 1080;
  if (!event.dragging && (event.position - press.position).Length() < threshold) return;
  if (!press.dragging) {
    press.dragging = event.dragging = true;
    // The press still counts as dragged when nobody handles drags, because End uses that to refuse
    // clicks outside of the interface.
    if (!press.drag) return;
    // What was pressed hears that this is no click any more.
    if (press.up && press.up != press.drag) SendTo(*press.up, &PointerUpHandler::OnPointerUp, event);
    // It has had its release, so End must not send another. An object that handles both keeps its
    // own until the real one.
    if (press.up != press.drag) press.up = nullptr;
    SendTo(*press.drag, &DragHandler::OnBeginDrag, event);
  }
  if (press.drag) SendTo(*press.drag, &DragHandler::OnDrag, event);
}

// True for a press to be ignored as the second of a double tap, which needs the last accepted
// press to be marked as over. An ignored press is not remembered, so the time runs from the
// accepted one: after one at 0 s, a press at 0.3 s is ignored, but one at 0.5 s counts.
bool EventSystem::IsTooLate(Vec2 press) {
  const double now = Clock::Get().RealTime();
  const float width = DoubleTapWidth * Window::Get().Height() / 1080;
  if (lastPress.isOver && now - lastPress.time < DoubleTapTime && (press - lastPress.position).Length() < width)
    return true;
  lastPress = {now, press};
  return false;
}

void EventSystem::Begin(int number, Pointer& pointer, PointerButton button) {
  if (!enabled || IsTooLate(pointer.position)) return;
  SceneObject* hit = pointer.hit.object.Get();
  // The handlers are chosen now and kept, so a drag or release reaches the object that was
  // pressed, wherever the pointer has gone since.
  Press& press = pointer.presses[button] = {
      .up = HandlerAbove<PointerUpHandler>(hit),
      .click = HandlerAbove<PointerClickHandler>(hit),
      .drag = HandlerAbove<DragHandler>(hit),
      .position = pointer.position,
      .hit = pointer.hit,
  };
  PointerEvent event = EventOf(number, pointer, button, press);
  Send(hit, &PointerDownHandler::OnPointerDown, event);
}

void EventSystem::End(int number, Pointer& pointer, PointerButton button, bool cancelled) {
  auto found = pointer.presses.find(button);
  // A press that Begin ignored, or that LetGo has already ended, left no entry, so its release
  // does nothing.
  if (found == pointer.presses.end()) return;
  // Copied and removed before any handler runs, so that a handler that leads back here cannot end
  // the same press twice.
  Press press = found->second;
  pointer.presses.erase(found);
  PointerEvent event = EventOf(number, pointer, button, press);

  if (press.up) SendTo(*press.up, &PointerUpHandler::OnPointerUp, event);
  // A finger may slide about on a button, but one that moved the view has clicked nothing in it.
  const bool dragged = press.dragging && (press.drag || !press.hit.OnInterface());
  // A click needs the same handler under the pointer at release as at the press; sliding off a
  // button and letting go clicks nothing.
  if (!cancelled && !dragged && press.click && press.click == HandlerAbove<PointerClickHandler>(event.hit.object.Get()))
    SendTo(*press.click, &PointerClickHandler::OnPointerClick, event);
  if (press.dragging && press.drag) SendTo(*press.drag, &DragHandler::OnEndDrag, event);
  // A lifted finger is no longer over anything, while a mouse stays where it is.
  if (number != PointerEvent::Mouse) Hover(number, pointer, {});
}

void EventSystem::Scroll(Pointer& pointer, Vec2 steps) {
  if (!enabled) return;
  PointerEvent event = HoverEvent(PointerEvent::Mouse, pointer.position, pointer.hit);
  event.scroll = steps;
  Send(pointer.hit.object.Get(), &ScrollHandler::OnScroll, event);
}

// Compares the chain from the hit object up to its root with the one before. Moving from one child
// to its sibling sends an exit to the first and an enter to the second, and their shared parent
// hears nothing. The hit itself is stored even when the chain is the same.
void EventSystem::Hover(int number, Pointer& pointer, const RaycastHit& hit) {
  pointer.hit = hit;
  std::vector<Ref<SceneObject>> over;
  for (SceneObject* one = hit.object.Get(); one; one = one->Parent()) over.push_back(one);
  if (over == pointer.over) return;

  const std::vector<Ref<SceneObject>> before = std::exchange(pointer.over, over);
  PointerEvent event = HoverEvent(number, pointer.position, hit);
  // All exits come before the enters. Each object is checked again before its call, as an earlier
  // handler may have destroyed it.
  for (const auto& one : before)
    if (one && !std::ranges::count(over, one)) SendTo(*one, &PointerExitHandler::OnPointerExit, event);
  for (const auto& one : over)
    if (one && !std::ranges::count(before, one)) SendTo(*one, &PointerEnterHandler::OnPointerEnter, event);
}

void EventSystem::SendMouseMessages(const MouseMessages::Hit& hit) {
  using Button = MouseMessages::Button;
  // A button both pressed and let go within one frame sends Pressed and then Up. Up is sent in
  // every frame in which the button is not held, and Held begins in the frame after the press.
  const bool pressed = Input::Get().Pressed(PointerButton::Left), held = Input::Get().Held(PointerButton::Left);
  if (pressed) messages.Send(hit, Button::Pressed);
  if (!held)
    messages.Send(hit, Button::Up);
  else if (!pressed)
    messages.Send(hit, Button::Held);
}

}  // namespace engine
