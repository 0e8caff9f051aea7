#pragma once

#include <string>

#include "engine/input/keys.h"
#include "engine/input/pointer.h"

namespace engine {

/// One thing that the player did, whoever tells of it: the window, a script or a test.
struct InputEvent {
  enum class Kind { Move, Press, Release, Cancel, Scroll, KeyDown, KeyUp, Text };

  Kind kind = Kind::Move;
  int pointer = PointerEvent::Mouse;
  PointerButton button = PointerButton::Left;
  Vec2 position{};  ///< Pixels from the lower left corner of the screen.
  Vec2 scroll{};    ///< Wheel steps.
  Key key = Key::Other;
  std::string text{};
};

}  // namespace engine
