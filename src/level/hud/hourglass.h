#pragma once

#include "engine/scene/component.h"
#include "engine/time/tween.h"
#include "engine/ui/image.h"

namespace Corvane {

/// An hourglass that runs, shakes and turns over, again and again.
class Hourglass : public engine::Component {
 public:
  static void Describe(engine::Type<Hourglass>& type);

  void Begin();
  void Stop();
  /// How much of the sand has run down, from 0 to 1.
  void SetProgress(float progress);

  void OnCreate() override;
  void OnDeactivate() override { Stop(); }

 private:
  void DoneShake();
  void TurnOver();

  engine::Ref<engine::Image> fillTopImage, fillBottomImage;
  engine::Ref<engine::SceneObject> hourglass;
  engine::Ref<engine::Rectangle> sandPyramidRect;

  float defaultSandPyramidYPos = 0;
  engine::Tween currentAnimation;
};

}  // namespace Corvane
