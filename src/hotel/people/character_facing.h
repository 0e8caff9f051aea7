#pragma once

#include <string>

#include "engine/base/math.h"

namespace Corvane {

/// Where a person looks: eight directions, with N into the picture and S towards the viewer.
enum class CharacterFacing { N, NE, E, SE, S, SW, W, NW };

/// People are drawn looking to the left; those who look to the right are the same pictures mirrored.
struct FacingUtils {
  static CharacterFacing GetFacing(engine::Vec2 direction);
  static bool DoScale(CharacterFacing facing);
  /// For people who only have pictures of their sides.
  static CharacterFacing FlattenDirection(CharacterFacing facing);
  /// What a mirror makes of it, or else the opposite direction.
  static CharacterFacing FlipFacing(CharacterFacing facing, bool vertical);
  /// "N", "NE" …; nothing for other numbers.
  static std::string IntToName(int number);
};

}  // namespace Corvane
