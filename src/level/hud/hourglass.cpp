/*
 * Plays an endless loop of three tweens: sand runs down as SetProgress is swept from 0 to 1, the
 * glass shakes, then it turns by 180 degrees and Begin starts again. Each step starts the next on
 * completion and replaces currentAnimation, so Stop has a single tween to kill.
 */
#include "level/hud/hourglass.h"

#include "engine/scene/rectangle.h"
#include "engine/time/moves.h"

namespace Corvane {

/// The heap grows for this part of the time, and then shrinks as the sand spreads.
static constexpr float heapGrows = 0.33f;

void Hourglass::Describe(engine::Type<Hourglass>& type) {
  type.Field("fillTopImage", &Hourglass::fillTopImage)
      .Field("fillBottomImage", &Hourglass::fillBottomImage)
      .Field("hourglass", &Hourglass::hourglass)
      .Field("sandPyramidRect", &Hourglass::sandPyramidRect);
}

// SetProgress overwrites this position, so it has to be kept before the first run.
void Hourglass::OnCreate() { defaultSandPyramidYPos = sandPyramidRect->AnchoredPosition().y; }

void Hourglass::Stop() { currentAnimation.Kill(); }

void Hourglass::Begin() {
  Stop();
  // The turned glass with its sand below looks like an upright one with its sand on top, so the
  // jump back goes unseen.
  hourglass->SetLocalRotation(0);
  hourglass->SetLocalScale(1);
  SetProgress(0);
  currentAnimation =
      engine::Sweep(*this, 0.0f, 1.0f, &Hourglass::SetProgress, 1.5f).OnComplete(this, &Hourglass::DoneShake).Play();
}

void Hourglass::DoneShake() {
  currentAnimation =
      engine::ShakeScale(*hourglass, 0.8f, {.strength = 0.3f}).OnComplete(this, &Hourglass::TurnOver).Play();
}

void Hourglass::TurnOver() {
  currentAnimation = engine::TurnLocalBy(*hourglass, 180, 0.8f)
                         .Ease(engine::Easing::InOutBack)
                         .OnComplete(this, &Hourglass::Begin)
                         .Play();
}

void Hourglass::SetProgress(float progress) {
  sandPyramidRect->SetAnchoredPosition({0, defaultSandPyramidYPos * (1 - progress)});
  fillBottomImage->SetFillAmount(progress);
  fillTopImage->SetFillAmount(1 - progress);
  const bool grows = progress < heapGrows;
  // At 0.165 the heap has half its size, at 0.33 all of it, at 0.66 half again. From 0.99 on the
  // result would be negative, hence the limit.
  const float size = grows ? progress / heapGrows : std::max(1 - (progress - heapGrows) / (2 * heapGrows), 0.0f);
  sandPyramidRect->Object().SetLocalScale({grows ? 1 : size, size});
}

}  // namespace Corvane
