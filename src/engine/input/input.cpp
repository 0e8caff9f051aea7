/*
 * Turns the events queued since the last frame into the state that this frame can ask for, and
 * hands back those that count. Begin first wipes what lasts only one frame, then tests and applies
 * the events one by one, so that each is judged by the state that those before it left. A touch
 * that ended stays listed until the next Begin, and the first listed finger also drives the mouse
 * and its buttons.
 */
#include "engine/input/input.h"

#include <algorithm>

namespace engine {

static bool Over(const Touch& touch) {
  return touch.phase == Touch::Phase::Ended || touch.phase == Touch::Phase::Cancelled;
}

std::vector<InputEvent> Input::Begin() {
  buttons.BeginFrame();
  keys.BeginFrame();
  wheel = {};
  text.clear();
  typed.clear();
  std::erase_if(touches, Over);
  for (Touch& touch : touches) {
    touch.phase = Touch::Phase::Stationary;
    touch.delta = {};
  }

  std::vector<InputEvent> events;
  for (InputEvent& event : std::exchange(waiting, {})) {
    if (!Counts(event)) continue;
    Apply(event);
    events.push_back(std::move(event));
  }
  return events;
}

// Only queues events, so nothing is let go before the next Begin.
void Input::ReleaseAll() {
  for (const Touch& touch : touches)
    if (!Over(touch)) Add({.kind = InputEvent::Kind::Cancel, .pointer = touch.finger, .position = touch.position});
  // The first finger holds its button as well and lets go of it with its own Cancel, so none is
  // added here while touches are listed.
  for (PointerButton button : buttons.held)
    if (touches.empty()) Add({.kind = InputEvent::Kind::Cancel, .button = button, .position = mouse});
  for (Key key : keys.held) Add({.kind = InputEvent::Kind::KeyUp, .key = key});
}

Touch* Input::Find(int finger) {
  auto found = std::ranges::find_if(touches, [&](const Touch& one) { return one.finger == finger && !Over(one); });
  return found == touches.end() ? nullptr : &*found;
}

/// A finger that came while another was down and only one counts stays ignored until it is lifted.
bool Input::Counts(const InputEvent& event) {
  if (event.pointer == PointerEvent::Mouse) return true;
  bool known = Find(event.pointer);
  if (event.kind != InputEvent::Kind::Press) return known;
  return !known && (multiTouch || std::ranges::all_of(touches, Over));
}

void Input::Apply(const InputEvent& event) {
  using Kind = InputEvent::Kind;
  switch (event.kind) {
    case Kind::Scroll:
      wheel += event.scroll;
      return;
    case Kind::Text:
      text += event.text;
      return;
    case Kind::KeyUp:
      keys.Release(event.key);
      // A key that was taken still leaves `held`, but Released() stays false for it.
      if (taken.erase(event.key)) keys.released.erase(event.key);
      return;
    case Kind::KeyDown:
      if (!keys.held.contains(event.key)) keys.Press(event.key);
      typed.push_back(event.key);
      return;
    default:
      break;
  }
  if (event.pointer != PointerEvent::Mouse) {
    ApplyTouch(event);
    if (event.pointer != touches.front().finger) return;
  }
  mouse = event.position;
  if (event.kind == Kind::Press) buttons.Press(event.button);
  if (event.kind == Kind::Release || event.kind == Kind::Cancel) buttons.Release(event.button);
}

void Input::ApplyTouch(const InputEvent& event) {
  if (event.kind == InputEvent::Kind::Press) {
    touches.push_back({.finger = event.pointer, .position = event.position});
    return;
  }
  // Not null here: Counts lets events other than a press through only for a finger that Find
  // knows.
  Touch& touch = *Find(event.pointer);
  // Several moves in one frame add up: from 10 to 14 to 20 gives 4 + 6 = 10.
  touch.delta += event.position - touch.position;
  touch.position = event.position;
  if (event.kind == InputEvent::Kind::Release) touch.phase = Touch::Phase::Ended;
  if (event.kind == InputEvent::Kind::Cancel) touch.phase = Touch::Phase::Cancelled;
  if (event.kind == InputEvent::Kind::Move && touch.phase == Touch::Phase::Stationary)
    touch.phase = Touch::Phase::Moved;
}

}  // namespace engine
