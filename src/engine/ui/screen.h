#pragma once

#include <optional>

#include "engine/base/math.h"

namespace engine {

/// The surface that the game is shown on, in pixels from its lower left corner. It has a size in every run.
struct Screen {
  enum class Orientation { Landscape, LandscapeRight, Portrait };

  static Vec2 Size();
  /// What no notch or rounded corner covers; the whole screen unless the device or a test says otherwise.
  static Rect SafeArea();

  static inline std::optional<Rect> safeArea;
  static inline Orientation orientation = Orientation::Landscape;
};

}  // namespace engine
