/*
 * Puts made-up SDL events into the queue and checks what a single Take turns them into. Eight
 * events go in and six inputs come out, in the order they were pushed: the mouse motion made from
 * touch is dropped, and quitting becomes a flag.
 */
#include "engine/program/window_events.h"

#include <SDL.h>

#include "engine/draw/window.h"

namespace engine {
namespace {

/// What the system says becomes what the game understands: pixels from the lower left corner, fingers from 0 on.
TEST(WindowEventsTest, ReadTheSystemsEvents) {
  // Must be set before the window is opened; this driver needs no display.
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  Window window(Window::Kind::Screen, 800, 600);
  // Empties the queue of what opening the window brought, so that only the pushed events are
  // counted below.
  WindowEvents::Take();

  auto push = [](uint32_t type, auto&& fill) {
    SDL_Event event{};
    event.type = type;
    fill(event);
    SDL_PushEvent(&event);
  };
  auto finger = [&](uint32_t type, SDL_FingerID id, float x, float y) {
    push(type, [&](SDL_Event& event) {
      event.tfinger.fingerId = id;
      event.tfinger.x = x;
      event.tfinger.y = y;
    });
  };
  push(SDL_MOUSEBUTTONDOWN, [](SDL_Event& event) {
    event.button.button = SDL_BUTTON_RIGHT;
    event.button.x = 100;
    event.button.y = 50;
  });
  push(SDL_MOUSEMOTION, [](SDL_Event& event) { event.motion.which = SDL_TOUCH_MOUSEID; });
  finger(SDL_FINGERDOWN, 777, 0.5f, 0.25f);
  finger(SDL_FINGERDOWN, 888, 1, 1);
  finger(SDL_FINGERUP, 777, 0.5f, 0.25f);
  finger(SDL_FINGERDOWN, 999, 0, 0);
  push(SDL_KEYDOWN, [](SDL_Event& event) { event.key.keysym.scancode = SDL_SCANCODE_AC_BACK; });
  push(SDL_QUIT, [](SDL_Event&) {});

  const WindowEvents events = WindowEvents::Take();
  ASSERT_EQ(events.input.size(), 6u) << "The mouse that the system makes of a finger is left out.";
  EXPECT_EQ(events.input[0].button, PointerButton::Right);
  // SDL counts y from the top: 600 - 50 = 550.
  EXPECT_EQ(events.input[0].position, Vec2(100, 550));
  // Fingers come as fractions of the window: 0.5 of 800 is 400, and 0.25 from the top leaves 450
  // of 600.
  EXPECT_EQ(events.input[1].position, Vec2(400, 450));
  EXPECT_EQ(events.input[1].pointer, 0);
  EXPECT_EQ(events.input[2].pointer, 1);
  EXPECT_EQ(events.input[3].kind, InputEvent::Kind::Release);
  EXPECT_EQ(events.input[4].pointer, 0) << "A number is free again once its finger is lifted.";
  EXPECT_EQ(events.input[5].key, Key::Escape);
  EXPECT_TRUE(events.quit);
  unsetenv("SDL_VIDEODRIVER");
}

}  // namespace
}  // namespace engine
