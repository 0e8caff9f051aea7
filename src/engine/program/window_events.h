#pragma once

#include <optional>
#include <vector>

#include "engine/input/input_event.h"

namespace engine {

/// What the system told the window since the last frame.
struct WindowEvents {
  std::vector<InputEvent> input;
  std::optional<bool> focused, paused;
  bool quit = false;

  static WindowEvents Take();
  /// Until there is something to take.
  static void Wait();
  /// Brings the window to the player, also out of the taskbar. From any thread.
  static void AskForWindow();
};

}  // namespace engine
