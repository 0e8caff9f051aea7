/*
 * Turns pointer events into held, pressed and hovered states and shows them by sprites, alpha and
 * a slight scaling. The handlers set flags and note the time of a change; Shape derives the
 * present look from the time passed since, so no state has to be advanced frame by frame. `held`
 * lasts from press to release, while `pressed` ends as soon as the finger slides off, which is how
 * a returning finger presses again.
 */
#include "engine/ui/selectable.h"

#include <cmath>

#include "engine/draw/sprite_content.h"
#include "engine/time/clock.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"

namespace engine {

void Selectable::Describe(Type<Selectable>& type) {
  type.Field("interactable", &Selectable::interactable)
      .Field("targetGraphic", &Selectable::targetGraphic)
      .Field("pressedSprite", &Selectable::pressedSprite)
      .Field("disabledSprite", &Selectable::disabledSprite)
      .Field("disabledAlpha", &Selectable::disabledAlpha)
      .Field("pressedShift", &Selectable::pressedShift)
      .Field("squash", &Selectable::squash);
}

bool Selectable::Usable() const { return interactable && ActiveAndEnabled() && CanvasGroup::Allows(Object()); }

Graphic* Selectable::Target() const { return targetGraphic ? targetGraphic.Get() : Get<Graphic>(); }

void Selectable::OnPointerEnter(PointerEvent& event) {
  if (held) return Press(true);
  if (event.pointer != PointerEvent::Mouse) return;
  hovered = true;
  hoveredSince = Clock::Get().RealTime();
}

void Selectable::OnPointerExit(PointerEvent&) {
  Press(false);
  // Only a mouse sets `hovered`, so a leaving finger does not start the sinking movement.
  if (!std::exchange(hovered, false)) return;
  hoveredSince = Clock::Get().RealTime();
}

void Selectable::OnPointerDown(PointerEvent& event) {
  if (!Takes(event)) return;
  held = true;
  Press(true);
}

void Selectable::OnPointerUp(PointerEvent& event) {
  // Unlike the press, this does not ask for Usable: what was disabled under the finger must still
  // be let go.
  if (event.button == PointerButton::Left) Release();
}

void Selectable::OnDeactivate() {
  held = pressed = hovered = false;
  // -1 stands for no change yet and makes Depth and Height 0, so no old spring plays on after the
  // next activation.
  since = hoveredSince = -1;
}

bool Selectable::TakesClick(const PointerEvent& event) {
  if (!Takes(event)) return false;
  // A tap made by code has no release.
  Release();
  return true;
}

void Selectable::Release() {
  held = false;
  Press(false);
}

void Selectable::Press(bool down) {
  // The time is noted only for a real change; otherwise repeated calls would restart the spring.
  if (std::exchange(pressed, down) != down) since = Clock::Get().RealTime();
}

float Selectable::Depth() const {
  if (since < 0) return 0;
  constexpr float PressTime = 0.025f, SpringTime = 0.09f, SwingTime = 0.26f;
  float t = float(Clock::Get().RealTime() - since);
  // Jumps to half depth at once and then nears 1: after 25 ms it is about 0.82.
  if (pressed) return 1 - 0.5f * std::exp(-t / PressTime);
  // After 0.72 seconds less than a thousandth is left, and an exact 0 lets Shape skip the bend.
  if (t > 8 * SpringTime) return 0;
  return std::exp(-t / SpringTime) * std::cos(t / SwingTime * 2 * std::numbers::pi_v<float>);
}

float Selectable::Height() const {
  if (hoveredSince < 0 || !interactable) return 0;
  constexpr float Time = 0.1f;
  const float way = std::min(float(Clock::Get().RealTime() - hoveredSince) / Time, 1.0f);
  return hovered ? way : 1 - way;
}

void Selectable::Shape(Appearance& appearance) const {
  if (auto* image = dynamic_cast<Image*>(Target()))
    image->SetOverride(!interactable ? disabledSprite : pressed ? pressedSprite : nullptr);
  if (!interactable && !disabledSprite) appearance.alpha *= disabledAlpha;
  const float depth = Depth(), height = Height();
  const Rectangle* rectangle = Object().InterfaceRectangle();
  if ((depth == 0 && height == 0) || !rectangle) return;
  // Fully pressed gives 0.94, fully risen 1.03.
  const float scale = 1 - squash * (depth - height / 2);
  Vec2 middle = Object().World().Point(rectangle->Local().Center());
  // The offset keeps the centre in place: middle * scale + middle * (1 - scale) is middle again.
  appearance.Bend({{scale, 0}, {0, scale}, middle * (1 - scale)});
}

void Selectable::ShapeBelow(Appearance& appearance) const {
  if (pressed && pressedSprite) appearance.Bend({{1, 0}, {0, 1}, Object().World().Direction(pressedShift)});
}

}  // namespace engine
