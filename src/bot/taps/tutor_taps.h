#pragma once

#include "tutor/tutor_screen.h"

namespace Corvane {

/// How a tutorial is followed by taps.
class TutorTaps {
 public:
  /// Where the finger of the present step points; null when it only talks, or when there is no step.
  static const TutorScreen::ClickProxy* Pointed();
  /// Does what the present step asks for. Without a finger that is a tap anywhere.
  static void Follow();
};

}  // namespace Corvane
