/*
 * Translates SDL's events into the engine's own. `Take` empties the queue and gives each event to
 * `Read`, which appends input in the order of arrival or sets one of the flags. Positions leave
 * here in pixels from the lower left corner. `AskForWindow` goes through the same queue, so the
 * window is brought forward by whoever calls `Take`, not by the asking thread.
 */
#include "engine/program/window_events.h"

#include <SDL.h>

#include "engine/draw/window.h"

namespace engine {

namespace {

/// The system counts in units of its own, from the upper left corner.
Vec2 ToScreen(float x, float y) {
  // With a density of 2 and a height of 1080, the point 50, 100 becomes 100, 1080 - 200 = 880.
  const Window& window = Window::Get();
  return {x * window.Density(), float(window.Height()) - y * window.Density()};
}

// Buttons other than right and middle, those on the side included, count as left.
PointerButton ButtonOf(const SDL_MouseButtonEvent& event) {
  if (event.button == SDL_BUTTON_RIGHT) return PointerButton::Right;
  return event.button == SDL_BUTTON_MIDDLE ? PointerButton::Middle : PointerButton::Left;
}

/// Right and left keys of one meaning are one key; all others have the numbers that the system gives them.
Key KeyOf(const SDL_KeyboardEvent& event) {
  switch (event.keysym.scancode) {
    // The back key of Android.
    case SDL_SCANCODE_AC_BACK:
      return Key::Escape;
    case SDL_SCANCODE_KP_ENTER:
      return Key::Enter;
    case SDL_SCANCODE_RCTRL:
      return Key::Control;
    case SDL_SCANCODE_LSHIFT:
    case SDL_SCANCODE_RSHIFT:
      return Key::Shift;
    case SDL_SCANCODE_RALT:
      return Key::Alt;
    default:
      break;
  }
  // Letters go by what is printed on them.
  const SDL_Keycode letter = event.keysym.sym;
  // Needs the letters of `Key` to follow one another: 'c' is `Key::A` + 2. On a French keyboard
  // the key in the place of Q gives 'a', hence `Key::A`.
  if (letter >= 'a' && letter <= 'z') return Key(uint16_t(Key::A) + letter - 'a');
  return Key(event.keysym.scancode);
}

class Fingers {
 public:
  /// The system's numbers are large and differ from device to device; the game counts from 0.
  int NumberOf(SDL_FingerID finger, bool lifted) {
    // The finger's own place comes first, then a free one, then a new one at the end. Fingers 900
    // and 901 get 0 and 1; once 900 is lifted, 902 gets 0 while 901 keeps 1.
    auto found = std::ranges::find(down, finger);
    if (found == down.end()) found = std::ranges::find(down, Free);
    if (found == down.end()) found = down.insert(found, finger);
    *found = lifted ? Free : finger;
    return int(found - down.begin());
  }

 private:
  static constexpr SDL_FingerID Free = -1;
  // Places are freed but not erased, as that would renumber the fingers behind them.
  std::vector<SDL_FingerID> down;
};

InputEvent TouchOf(const SDL_TouchFingerEvent& event) {
  // Kept between calls, so that a finger has the same number from press to release.
  static Fingers fingers;
  const Window& window = Window::Get();
  using Kind = InputEvent::Kind;
  const Kind kind = event.type == SDL_FINGERDOWN ? Kind::Press
                    : event.type == SDL_FINGERUP ? Kind::Release
                                                 : Kind::Move;
  // SDL gives touches as fractions of the window from its upper left corner, so no density is
  // needed: 0.25, 0.25 on 1920 by 1080 is 480, 810.
  return {.kind = kind,
          .pointer = fingers.NumberOf(event.fingerId, kind == Kind::Release),
          .position = {event.x * float(window.Width()), (1 - event.y) * float(window.Height())}};
}

void Read(const SDL_WindowEvent& event, WindowEvents& events) {
  switch (event.event) {
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      // The last word within a frame wins; a flag that stays empty means no change.
      events.focused = true;
      return;
    case SDL_WINDOWEVENT_FOCUS_LOST:
      events.focused = false;
      return;
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
      events.paused = true;
      return;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN:
      events.paused = false;
      return;
    default:
      return;
  }
}

void Read(const SDL_Event& event, WindowEvents& events) {
  using Kind = InputEvent::Kind;
  switch (event.type) {
    case SDL_QUIT:
      events.quit = true;
      return;
    case SDL_WINDOWEVENT:
      return Read(event.window, events);
    case SDL_MOUSEMOTION:
      // SDL makes mouse events out of touches as well; the finger events below already bring
      // those.
      if (event.motion.which == SDL_TOUCH_MOUSEID) return;
      events.input.push_back({.position = ToScreen(float(event.motion.x), float(event.motion.y))});
      return;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      if (event.button.which == SDL_TOUCH_MOUSEID) return;
      events.input.push_back({.kind = event.type == SDL_MOUSEBUTTONDOWN ? Kind::Press : Kind::Release,
                              .button = ButtonOf(event.button),
                              .position = ToScreen(float(event.button.x), float(event.button.y))});
      return;
    case SDL_MOUSEWHEEL:
      events.input.push_back({.kind = Kind::Scroll, .scroll = {event.wheel.preciseX, event.wheel.preciseY}});
      return;
    case SDL_FINGERDOWN:
    case SDL_FINGERUP:
    case SDL_FINGERMOTION:
      events.input.push_back(TouchOf(event.tfinger));
      return;
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      events.input.push_back(
          {.kind = event.type == SDL_KEYDOWN ? Kind::KeyDown : Kind::KeyUp, .key = KeyOf(event.key)});
      return;
    case SDL_USEREVENT:
      // Sent by `AskForWindow`.
      return Window::Get().ComeForward();
    case SDL_TEXTINPUT:
      events.input.push_back({.kind = Kind::Text, .text = event.text.text});
      return;
    default:
      return;
  }
}

}  // namespace

WindowEvents WindowEvents::Take() {
  WindowEvents events;
  for (SDL_Event event; SDL_PollEvent(&event);) Read(event, events);
  return events;
}

// Given null, SDL leaves the event in the queue, where `Take` finds it.
void WindowEvents::Wait() { SDL_WaitEvent(nullptr); }

void WindowEvents::AskForWindow() {
  SDL_Event event{.type = SDL_USEREVENT};
  // SDL copies the event and lets any thread push one.
  SDL_PushEvent(&event);
}

}  // namespace engine
