#include "hotel/people/character_facing.h"

#include <cmath>

#include "engine/base/enum_names.h"

namespace Corvane {

using enum CharacterFacing;

CharacterFacing FacingUtils::GetFacing(engine::Vec2 direction) {
  // Half a sector further clockwise, each of the eight lies between an axis and a diagonal.
  constexpr float half = 0.3826834f, whole = 0.9238795f;  // The sine and cosine of 22.5 degrees.
  const engine::Vec2 way = direction.Normalized();
  const float x = way.x * whole + way.y * half, y = way.y * whole - way.x * half;
  if (std::abs(x) > std::abs(y)) return y > 0 ? (x > 0 ? NE : W) : (x > 0 ? E : SW);
  return y > 0 ? (x > 0 ? N : NW) : (x > 0 ? SE : S);
}

bool FacingUtils::DoScale(CharacterFacing facing) { return facing == NE || facing == E || facing == SE; }

CharacterFacing FacingUtils::FlattenDirection(CharacterFacing facing) {
  return facing == SW || facing == W || facing == NW ? W : E;
}

CharacterFacing FacingUtils::FlipFacing(CharacterFacing facing, bool vertical) {
  const int number = int(facing);
  if (number < 0 || number > 7) return facing;
  return CharacterFacing((vertical ? 8 - number : number + 4) % 8);
}

std::string FacingUtils::IntToName(int number) {
  return number < 0 || number > 7 ? "" : engine::EnumName(CharacterFacing(number));
}

}  // namespace Corvane
