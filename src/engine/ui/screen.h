#pragma once

#include <optional>

#include "engine/base/math.h"
#include "engine/base/single.h"

namespace engine {

/// The surface that the game is shown on, in pixels from its lower left corner. It has a size in every run.
class Screen : public Single<Screen> {
 public:
  enum class Orientation { Landscape, LandscapeRight, Portrait };

  static Vec2 Size();
  /// What no notch or rounded corner covers; the whole screen unless the device or a test says otherwise.
  Rect SafeArea() const { return safeArea.value_or(Rect::Between({}, Size())); }

  std::optional<Rect> safeArea;
  Orientation orientation = Orientation::Landscape;
};

}  // namespace engine
