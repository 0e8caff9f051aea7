/*
 * Keeps a bar's value and sizes its sprite to match, at once or frame by frame in a coroutine.
 * Both ways go through Show, so a stopped animation leaves the value last shown, and the next one
 * starts from there.
 */
#include "hotel/decorations/sprite_bar.h"

#include <algorithm>

#include "engine/time/clock.h"

namespace Corvane {

void SpriteBar::Describe(engine::Type<SpriteBar>& type) {
  type.Field("mode", &SpriteBar::mode)
      .Field("animationTime", &SpriteBar::animationTime)
      .Field("progress", &SpriteBar::progress);
}

void SpriteBar::OnActivate() {
  sprite = Get<engine::SpriteRenderer>();
  if (sprite) sprite->mode = engine::Filling::Mode::Tiled;
  // Values set before the sprite was known were only stored; this draws them.
  Show(progress);
}

void SpriteBar::SetProgress(float value) {
  if (value == progress) return;
  if (animationTime > 0 && Object().Active())
    AnimateTo(value, animationTime);
  else
    Show(std::clamp(value, 0.0f, 1.0f));
}

void SpriteBar::AnimateTo(float value, float seconds) {
  anim.Stop();
  if (seconds > 0)
    anim = Start(Animate(value, seconds));
  else
    Show(std::clamp(value, 0.0f, 1.0f));
}

void SpriteBar::SetInstant(float value) {
  anim.Stop();
  Show(value);
}

engine::Routine SpriteBar::Animate(float to, float seconds) {
  const float from = progress;
  for (float elapsed = 0; elapsed < seconds; elapsed += engine::Clock::Get().Delta()) {
    Show(std::clamp(engine::Lerp(from, to, elapsed / seconds), 0.0f, 1.0f));
    co_await engine::NextFrame();
  }
  // The loop ends before showing the full time: steps of 0.4 in one second show 0, 0.4 and 0.8 of
  // the way.
  Show(std::clamp(to, 0.0f, 1.0f));
}

void SpriteBar::Show(float value) {
  progress = value;
  if (!sprite || !sprite->Sprite()) return;
  // Starting from the sprite's own size keeps repeated calls from shrinking it further: 200 by 40
  // at 0.25 becomes 50 by 40 when horizontal.
  engine::Vec2 size = sprite->Sprite()->Size();
  (mode == Mode::Horizontal ? size.x : size.y) *= progress;
  sprite->SetSize(size);
}

}  // namespace Corvane
