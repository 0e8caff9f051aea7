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

void Selectable::OnPointerDown(PointerEvent& event) {
  if (event.button != PointerButton::Left || !Usable()) return;
  pressed = true;
  since = Clock::Get().RealTime();
}

void Selectable::OnPointerUp(PointerEvent&) { Release(); }
void Selectable::OnDeactivate() {
  pressed = false;
  since = -1;
}

void Selectable::Release() {
  if (!pressed) return;
  pressed = false;
  since = Clock::Get().RealTime();
}

float Selectable::Depth() const {
  if (since < 0) return 0;
  constexpr float PressTime = 0.025f, SpringTime = 0.09f, SwingTime = 0.26f;
  float t = float(Clock::Get().RealTime() - since);
  if (pressed) return 1 - 0.5f * std::exp(-t / PressTime);
  if (t > 8 * SpringTime) return 0;
  return std::exp(-t / SpringTime) * std::cos(t / SwingTime * 2 * std::numbers::pi_v<float>);
}

void Selectable::Shape(Appearance& appearance) const {
  if (auto* image = dynamic_cast<Image*>(Target()))
    image->SetOverride(!interactable ? disabledSprite : pressed ? pressedSprite : nullptr);
  if (!interactable && !disabledSprite) appearance.alpha *= disabledAlpha;
  float depth = Depth();
  const Rectangle* rectangle = Object().InterfaceRectangle();
  if (depth == 0 || !rectangle) return;
  float scale = 1 - squash * depth;
  Vec2 middle = Object().World().Point(rectangle->Local().Center());
  appearance.Bend({{scale, 0}, {0, scale}, middle * (1 - scale)});
}

void Selectable::ShapeBelow(Appearance& appearance) const {
  if (pressed && pressedSprite) appearance.Bend({{1, 0}, {0, 1}, Object().World().Direction(pressedShift)});
}

}  // namespace engine
