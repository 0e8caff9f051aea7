#pragma once

#include "engine/animation/animator.h"
#include "engine/animation/curve.h"
#include "hotel/camera/bounded_camera.h"
#include "values/inplaceable.h"

/// Movements of a camera that follow an animation.
namespace Corvane {

/// Carries the hotel's camera to a box while an animator's state lasts. Without a size it is what the menu shows.
/// Whoever else moves the camera meanwhile has it.
class CameraTo : public engine::StateBehaviour {
 public:
  static void Describe(engine::Type<CameraTo>& type);

  void OnEnter(engine::Animator&, const engine::AnimatorState&) override;
  void OnUpdate(engine::Animator&, const engine::AnimatorState& state) override;
  void OnExit(engine::Animator&, const engine::AnimatorState&) override;

 private:
  void LetGo();

  Inplaceable<engine::Box> bounds;
  engine::Curve curve;  ///< How far it has come, over the state's length; beyond 1 it overshoots.
  engine::Box start, finish;
  engine::Ref<BoundedCamera> camera;
};

/// Zooms the camera on its object and leaves the lower edge of the view where it is.
class GroundedZoomer : public engine::Component {
 public:
  static void Describe(engine::Type<GroundedZoomer>& type);
  void OnFrame() override;

 private:
  float offset = 0;
  float centralValue = 7.5f, centralY = 0;  ///< The size and the height of the camera without an offset.
};

}  // namespace Corvane
