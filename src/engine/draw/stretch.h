#pragma once

#include <vector>

#include "engine/draw/filling.h"

namespace engine {

/// A part of a sprite's width or height, and where it is drawn.
struct Stretch {
  float from, to;    ///< On the sprite.
  float start, end;  ///< Where it goes.

  /// Leaves out what lies outside of the given part of the sprite; false when nothing is left.
  bool CutSource(float low, float high);
  /// Leaves out what would be drawn outside of the given range; false when nothing is left.
  bool CutPlace(float low, float high);
};

/// Divides one side of a sprite: borders keep their size, and what is between them is stretched or repeated.
void Divide(std::vector<Stretch>& parts, Filling::Mode mode, float length, float lowBorder, float highBorder,
            float start, float end);

}  // namespace engine
