/*
 * Shows or hides parts of the hotel as the camera's zoom crosses a layer. On each frame the base
 * class works out whether its part should be seen, lets a decorator on the same object overrule
 * that, and calls HandleVisibilityChanged only when the answer differs from the last one. The
 * derived classes then switch at once or start a tween, while particles count their own progress
 * in UpdateVisibility, which runs on every frame. InitVisibility sets the state without a fade.
 */
#include "hotel/camera/zoom_layers.h"

#include <algorithm>

#include "engine/time/clock.h"
#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/system_events.h"

namespace Corvane {

void CameraZoomLayer::Describe(engine::Type<CameraZoomLayer>& type) {
  type.Field("layer", &CameraZoomLayer::layer)
      .Field("inverted", &CameraZoomLayer::inverted)
      .Field("isVisible", &CameraZoomLayer::isVisible);
}

void CameraZoomLayer::OnCreate() {
  // The decorator is not asked yet, so what content says holds until the first frame.
  InitVisibility(isVisible);
  visibilityDecorator = Get<IZoomLayerVisibilityDecorator>();
}

void CameraZoomLayer::OnFrame() {
  const BoundedCamera* camera = BoundedCamera::Instance();
  if (!camera) return;
  // The comparison flips the answer when `inverted` is set: a visible layer gives true != true,
  // which is hidden.
  bool visible = camera->IsLayerVisible(layer) != inverted;
  if (visibilityDecorator) visible = visibilityDecorator->IsLayerVisible(visible);
  if (visible != isVisible) {
    // Stored before the handler runs, so `isVisible` already names the goal while a fade is still
    // under way.
    isVisible = visible;
    HandleVisibilityChanged(visible);
  }
  UpdateVisibility(visible);
}

// Components and masks

void BehaviourZoomLayer::Describe(engine::Type<BehaviourZoomLayer>& type) {
  type.Base<CameraZoomLayer>().Field("targetBehaviour", &BehaviourZoomLayer::targetBehaviour);
}

void BehaviourZoomLayer::InitVisibility(bool visible) { targetBehaviour->SetEnabled(visible); }

void SpriteMaskZoomLayer::Describe(engine::Type<SpriteMaskZoomLayer>& type) {
  type.Base<CameraZoomLayer>().Field("mask", &SpriteMaskZoomLayer::mask);
}

void SpriteMaskZoomLayer::InitVisibility(bool visible) {
  Needed(mask ? mask.Get() : Get<engine::SpriteMask>()).SetEnabled(visible);
}

// Groups

void GroupZoomLayer::HandleVisibilityChanged(bool visible) {
  constexpr float time = 0.5f;
  // A fade that still runs the other way would work against the new one on the same alpha.
  fade.Kill();
  fade = FadeTo(Group(), visible ? 1 : 0, time).Play();
}

// Sprites

void SpriteRendererZoomLayer::Describe(engine::Type<SpriteRendererZoomLayer>& type) {
  type.Base<CameraZoomLayer>().Field("time", &SpriteRendererZoomLayer::time);
}

void SpriteRendererZoomLayer::InitVisibility(bool visible) {
  Sprite().SetEnabled(visible);
  Sprite().color.a = visible ? 1 : 0;
}

void SpriteRendererZoomLayer::HandleVisibilityChanged(bool visible) {
  seq.Kill();
  // Needed in both directions: a sprite that fades out must be drawn until the end, and only the
  // completed tween disables it.
  Sprite().SetEnabled(true);
  seq = FadeTo(Sprite(), visible ? 1 : 0, time)
            .OnComplete(this, [visible](auto* self) { self->Sprite().SetEnabled(visible); })
            .Play();
}

// Rigs

void RigZoomLayer::Describe(engine::Type<RigZoomLayer>& type) {
  type.Base<CameraZoomLayer>()
      .Field("time", &RigZoomLayer::time)
      .Field("keepAnimationEnabled", &RigZoomLayer::keepAnimationEnabled)
      .Field("disableOnPause", &RigZoomLayer::disableOnPause)
      .Field("optionalMask", &RigZoomLayer::optionalMask);
  Hears(type, &RigZoomLayer::OnPaused);
}

void RigZoomLayer::InitVisibility(bool visible) {
  if (!keepAnimationEnabled) Skeleton().SetEnabled(visible);
  Picture().SetEnabled(visible);
  if (optionalMask) optionalMask->SetEnabled(visible);
}

void RigZoomLayer::HandleVisibilityChanged(bool visible) {
  seq.Kill();
  if (visible) {
    // A disabled picture starts from transparent. One that is still enabled was caught while
    // fading out and keeps the alpha it had reached.
    if (!Picture().Enabled()) Picture().color.a = 0;
    InitVisibility(true);
  }
  // Fading in ends nothing: a pause may have stopped the figure meanwhile.
  seq = FadeTo(Picture(), visible ? 1 : 0, time)
            .OnComplete(this,
                        [visible](auto* self) {
                          if (!visible) self->InitVisibility(false);
                        })
            .Play();
}

void RigZoomLayer::OnPaused(const Game_Paused& event) {
  // `isVisible` turns false as soon as a fade-out begins, so the tween is asked too: a figure that
  // is still fading moves on after the pause.
  if (disableOnPause) Skeleton().SetEnabled((isVisible || seq.Playing()) && !event.isPaused);
}

// Particles

void ParticleSystemZoomLayer::Describe(engine::Type<ParticleSystemZoomLayer>& type) {
  type.Base<CameraZoomLayer>()
      .Field("target", &ParticleSystemZoomLayer::target)
      .Field("time", &ParticleSystemZoomLayer::time);
}

void ParticleSystemZoomLayer::InitVisibility(bool visible) {
  engine::ParticleSystem& particles = Needed(Target());
  // Remembered before it is set to 0 below, since later fades scale this value.
  colorA = particles.startColor.a;
  if (!visible) particles.startColor.a = 0;
}

void ParticleSystemZoomLayer::UpdateVisibility(bool visible) {
  // At 1 no fade is under way. HandleVisibilityChanged sets it to 0, and the same frame already
  // takes the first step.
  if (progress == 1) return;
  engine::ParticleSystem& particles = Needed(Target());
  // The cap makes it end at exactly 1, which the check above relies on. With a time of 0.5 and a
  // frame of 0.1 it grows by 0.2, so a colorA of 0.8 gives 0.16 when fading in and 0.64 when
  // fading out.
  progress = std::min(progress + engine::Clock::Get().Delta() / time, 1.0f);
  particles.startColor.a = colorA * (visible ? progress : 1 - progress);
  if (progress < 1) return;
  if (visible)
    particles.Play();
  else
    particles.Stop();
}

// Levels

void LevelVisibilityLayerDecorator::Describe(engine::Type<LevelVisibilityLayerDecorator>& type) {
  type.Field("isVisibleOnLevel", &LevelVisibilityLayerDecorator::isVisibleOnLevel);
  // Between these two events the zoom has no say. The layer asks on each frame, so it follows the
  // change on its next one.
  Hears(type, &LevelVisibilityLayerDecorator::OnLevelPrepare, &LevelVisibilityLayerDecorator::OnMenu);
}

}  // namespace Corvane
