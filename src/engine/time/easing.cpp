/*
 * Turns a fraction of time into a fraction of the way by formulas that keep no state.
 */
#include "engine/time/easing.h"

#include <cmath>
#include <numbers>

namespace engine {

static constexpr float Pi = std::numbers::pi_v<float>;
static constexpr float Swing = 1.70158f;  ///< Goes a tenth past the end.

// Below zero until t reaches swing / (swing + 1), about 0.63 for `Swing`, and 1 at t = 1.
static float InBack(float t, float swing) { return t * t * ((swing + 1) * t - swing); }

// Four pieces of one parabola, shifted so that they meet at 1: the second has its lowest point,
// 0.75, at t = 1.5 / 2.75.
static float OutBounce(float t) {
  constexpr float Height = 7.5625f, Width = 2.75f;
  if (t < 1 / Width) return Height * t * t;
  if (t < 2 / Width) return t -= 1.5f / Width, Height * t * t + 0.75f;
  if (t < 2.5f / Width) return t -= 2.25f / Width, Height * t * t + 0.9375f;
  return t -= 2.625f / Width, Height * t * t + 0.984375f;
}

/// The first half gathers speed, the second loses it in the same way.
template <class In>
static float BothWays(float t, In in) {
  // With a square, t = 0.25 gives 0.125 and t = 0.75 gives 0.875.
  return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

float Ease(Easing easing, float t) {
  if (t <= 0) return 0;
  if (t >= 1) return 1;
  auto square = [](float x) { return x * x; };
  auto cube = [](float x) { return x * x * x; };
  switch (easing) {
    case Easing::Linear:
      return t;
    case Easing::InSine:
      return 1 - std::cos(t * Pi / 2);
    case Easing::OutSine:
      return std::sin(t * Pi / 2);
    case Easing::InOutSine:
      return (1 - std::cos(t * Pi)) / 2;
    case Easing::InQuad:
      return square(t);
    case Easing::OutQuad:
      return 1 - square(1 - t);
    case Easing::InOutQuad:
      return BothWays(t, square);
    case Easing::InCubic:
      return cube(t);
    case Easing::OutCubic:
      return 1 - cube(1 - t);
    case Easing::InOutCubic:
      return BothWays(t, cube);
    case Easing::InBack:
      return InBack(t, Swing);
    case Easing::OutBack:
      return 1 - InBack(1 - t, Swing);
    case Easing::InOutBack:
      // `BothWays` halves the swing, so this larger one, a fifth past the end, comes out as a
      // tenth again.
      return BothWays(t, [](float x) { return InBack(x, Swing * 1.525f); });
    case Easing::OutElastic:
      // The sine is -1 at t = 0, which gives 0. Near t = 1 a rest of up to a thousandth remains,
      // which the early return of 1 cuts off.
      return 1 + std::exp2(-10 * t) * std::sin((t * 10 - 0.75f) * 2 * Pi / 3);
    case Easing::OutBounce:
      return OutBounce(t);
    case Easing::Step:
      return 0;
  }
  return t;
}

}  // namespace engine
