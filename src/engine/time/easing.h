#pragma once

#include <utility>

#include "engine/base/enum_names.h"

namespace engine {

/// How a movement spreads over its time: "In" begins gently, "Out" ends gently, "Back" swings past the ends.
enum class Easing {
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InBack,
  OutBack,
  InOutBack,
  OutElastic,
  OutBounce,
  Step,  ///< Stays, and jumps at the end.
};

template <>
struct EnumNames<Easing> {
  static constexpr std::pair<const char*, Easing> names[] = {
      {"linear", Easing::Linear},         {"in-sine", Easing::InSine},
      {"out-sine", Easing::OutSine},      {"in-out-sine", Easing::InOutSine},
      {"in-quad", Easing::InQuad},        {"out-quad", Easing::OutQuad},
      {"in-out-quad", Easing::InOutQuad}, {"in-cubic", Easing::InCubic},
      {"out-cubic", Easing::OutCubic},    {"in-out-cubic", Easing::InOutCubic},
      {"in-back", Easing::InBack},        {"out-back", Easing::OutBack},
      {"in-out-back", Easing::InOutBack}, {"out-elastic", Easing::OutElastic},
      {"out-bounce", Easing::OutBounce},  {"step", Easing::Step},
  };
};

/// What a movement uses that asks for nothing else.
inline constexpr Easing DefaultEasing = Easing::OutQuad;

/// How much of the way is done after the fraction `t` of the time; both run from 0 to 1.
float Ease(Easing easing, float t);

}  // namespace engine
