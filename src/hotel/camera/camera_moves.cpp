/*
 * Moves cameras in step with an animation. CameraTo blends the bounds of the hotel's camera from
 * where they were to a target while an animator's state lasts, and keeps the player's input locked
 * meanwhile. It holds `camera` only while it is in charge: once that is null, update and exit do
 * nothing. GroundedZoomer derives size and height from one offset each frame.
 */
#include "hotel/camera/camera_moves.h"

#include "hotel/camera/camera_input_manager.h"

namespace Corvane {

void CameraTo::Describe(engine::Type<CameraTo>& type) {
  type.Field("bounds", &CameraTo::bounds).Field("curve", &CameraTo::curve);
}

void CameraTo::OnEnter(engine::Animator&, const engine::AnimatorState&) {
  camera = BoundedCamera::Instance();
  if (!camera) return;
  finish = bounds.Value();
  if (finish.extents == engine::Vec3{}) {
    // A level may have begun already, and have the camera.
    if (camera->IsCameraMoving()) return void(camera = nullptr);
    finish = camera->MenuBoundsSampled();
  }
  // The start is read only after this, so the blend begins from the bounds the camera is left
  // with.
  camera->TryToStopCameraMoving();
  if (CameraInputManager* hands = camera->InputManager()) hands->Lock(this);
  start = camera->CameraBounds();
}

void CameraTo::OnUpdate(engine::Animator&, const engine::AnimatorState& state) {
  if (!camera) return;
  if (camera->IsCameraMoving()) return LetGo();
  const float t = curve.At(state.Played());
  camera->SetBounds(
      {start.center + (finish.center - start.center) * t, start.extents + (finish.extents - start.extents) * t});
}

void CameraTo::OnExit(engine::Animator&, const engine::AnimatorState&) {
  if (!camera) return;
  if (!camera->IsCameraMoving()) camera->SetBounds(finish);
  LetGo();
}

void CameraTo::LetGo() {
  if (CameraInputManager* hands = camera->InputManager()) hands->Unlock(this);
  camera = nullptr;
}

void GroundedZoomer::Describe(engine::Type<GroundedZoomer>& type) {
  type.Field("offset", &GroundedZoomer::offset)
      .Field("centralValue", &GroundedZoomer::centralValue)
      .Field("centralY", &GroundedZoomer::centralY);
}

void GroundedZoomer::OnFrame() {
  Needed(Get<engine::Camera>()).orthographicSize = centralValue + offset;
  engine::Vec3 place = Object().Position();
  // Size and height grow alike, so the lower edge stays: with 7.5, 0 and an offset of 2 it is 2 -
  // 9.5 = -7.5.
  place.y = centralY + offset;
  Object().SetPosition(place);
}

}  // namespace Corvane
