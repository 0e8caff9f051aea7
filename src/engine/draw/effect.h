#pragma once

#include <array>
#include <string_view>

#include "engine/base/math.h"

namespace engine {

/// How a picture's colours are worked out: a piece of shader with a few named values.
struct Effect {
  struct Value {
    std::string_view name;
    Color start;
  };
  static constexpr int MostValues = 3;

  std::string_view name;
  std::array<Value, MostValues> values;
  /// Changes `c`, the picture's colour times its alpha. `place` runs from the picture's lower left corner (0, 0) to
  /// its upper right one (1, 1).
  std::string_view code;

  static const Effect& Plain();
  /// Null when there is none of that name.
  static const Effect* Find(std::string_view name);
  int IndexOf(std::string_view value) const;
};

}  // namespace engine
