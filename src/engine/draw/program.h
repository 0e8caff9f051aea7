#pragma once

#include <array>

#include "engine/draw/effect.h"

namespace engine {

/// An effect as the graphics card runs it.
class Program {
 public:
  static constexpr int Pictures = 8;  ///< That it can draw from without being told anew.

  /// When marking, only where the picture is solid counts, whatever its colours.
  Program(const Effect& effect, bool marking);
  ~Program();
  Program(const Program&) = delete;
  Program& operator=(const Program&) = delete;

  bool Is(const Effect& otherEffect, bool otherMarking) const {
    return &effect == &otherEffect && marking == otherMarking;
  }
  void Use(Vec2 size, const std::array<Color, Effect::MostValues>& values, const std::array<Color, 3>& parts);

 private:
  const Effect& effect;
  bool marking;
  unsigned id = 0;
  int pixel = -1, valuesAt = -1, partsAt = -1;
};

}  // namespace engine
