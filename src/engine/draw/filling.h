#pragma once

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

}  // namespace engine
