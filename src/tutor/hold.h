#pragma once

#include "engine/time/routine.h"
#include "tutor/tutor_screen.h"

namespace Corvane {

/// Keeps the player's hands off the menu and the camera between the steps of a tutorial, as long as it lives.
class Hold {
 public:
  Hold();
  ~Hold();
  Hold(const Hold&) = delete;
  Hold& operator=(const Hold&) = delete;
};

/// Shows a step and waits for its end.
engine::Routine Play(TutorStep step);

}  // namespace Corvane
