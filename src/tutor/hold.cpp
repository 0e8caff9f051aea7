/*
 * Locks the tutor screen and the camera for the life of an object, and lets a routine wait for a
 * step.
 */
#include "tutor/hold.h"

#include "hotel/camera/bounded_camera.h"
#include "hotel/camera/camera_input_manager.h"

namespace Corvane {

Hold::Hold() {
  TutorScreen::Instance()->Lock(true);
  if (BoundedCamera* camera = BoundedCamera::Instance()) camera->InputManager()->Lock(this);
}

Hold::~Hold() {
  if (BoundedCamera* camera = BoundedCamera::Instance()) camera->InputManager()->Unlock(this);
  if (TutorScreen* screen = TutorScreen::Instance()) {
    // A routine that ends in the middle of a step would otherwise leave it on the screen.
    if (screen->IsShown()) screen->HideTutor();
    screen->Lock(false);
  }
}

engine::Routine Play(TutorStep step) {
  TutorScreen::Instance()->Play(step);
  co_await engine::Until([] { return !TutorScreen::Shown(); });
}

}  // namespace Corvane
