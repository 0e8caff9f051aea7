#pragma once

#include "engine/describe/content.h"

namespace engine {

/// How a sprite fills the rectangle it is drawn in.
struct Filling {
  enum class Mode {
    Stretched,
    Sliced,  ///< Its borders keep their size.
    Tiled    ///< The same, and what is between the borders is repeated.
  };
  /// Where the shown part begins; a wheel starts at the top.
  enum class From { Left, Right, Bottom, Top, Clockwise, Counterclockwise };

  Mode mode = Mode::Stretched;
  From from = From::Left;
  float amount = 1;  ///< The part that is shown.
};

template <>
struct EnumNames<Filling::Mode> {
  static constexpr std::pair<const char*, Filling::Mode> names[] = {
      {"stretched", Filling::Mode::Stretched}, {"sliced", Filling::Mode::Sliced}, {"tiled", Filling::Mode::Tiled}};
};
template <>
struct EnumNames<Filling::From> {
  static constexpr std::pair<const char*, Filling::From> names[] = {
      {"left", Filling::From::Left},           {"right", Filling::From::Right},
      {"bottom", Filling::From::Bottom},       {"top", Filling::From::Top},
      {"clockwise", Filling::From::Clockwise}, {"counterclockwise", Filling::From::Counterclockwise}};
};

}  // namespace engine
