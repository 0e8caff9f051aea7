#pragma once

#include "engine/draw/sprite_renderer.h"
#include "engine/time/routine.h"

namespace Corvane {

/// Shows a value from 0 to 1 by the width or height of its sprite, which is tiled.
class SpriteBar : public engine::Component {
 public:
  enum class Mode { Horizontal, Vertical };

  static void Describe(engine::Type<SpriteBar>& type);

  float Progress() const { return progress; }
  /// Gets there within `animationTime`.
  void SetProgress(float value);
  void AnimateTo(float value, float seconds);
  /// At once, and without a limit.
  void SetInstant(float value);

  void OnActivate() override;

 private:
  void Show(float value);
  engine::Routine Animate(float to, float seconds);

  Mode mode = Mode::Horizontal;
  float animationTime = 0;
  float progress = 0;
  engine::Ref<engine::SpriteRenderer> sprite;
  engine::RoutineHandle anim;
};

}  // namespace Corvane
