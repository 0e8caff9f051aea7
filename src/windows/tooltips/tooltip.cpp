/*
 * Places a tooltip beside a rectangle in the world, fades it in, and takes it away at the next
 * press. Show fills in the text, picks the side with more room, lets Place set arrow and bubble,
 * then starts the fade and the wait for a touch. Hiding ends in the destruction of the whole
 * object, so a tooltip serves once.
 */
#include "windows/tooltips/tooltip.h"

#include "engine/input/input.h"
#include "engine/time/moves.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen.h"

namespace Corvane {

using engine::Vec2;

static constexpr float fadeTime = 0.2f;

void TooltipScript::Describe(engine::Type<TooltipScript>& type) {
  type.Field("label", &TooltipScript::label)
      .Field("arrow", &TooltipScript::arrow)
      .Field("body", &TooltipScript::body)
      .Field("arrowOffset", &TooltipScript::arrowOffset);
}

void TooltipScript::SetText(const std::string& term, const engine::SceneObject* parameters) {
  // The controller's constructor reads the scale of the canvas above the label, so the tooltip
  // must already hang under its canvas.
  if (!tooltipTextController) tooltipTextController.emplace(*label, *body);
  tooltipTextController->SetText(term, false, parameters);
}

void TooltipScript::Show(const engine::Rect& around, const std::string& term, const engine::SceneObject* parameters) {
  cg = Get<engine::CanvasGroup>();
  cg->alpha = 0;
  // The text comes before Place, which needs the bubble's final width.
  SetText(term, parameters);
  const engine::Affine toPixels = InParents<engine::Canvas>()->ToPixels();
  // A target in the upper half of the screen gets its tooltip underneath, one in the lower half
  // above.
  const bool below = toPixels.Point(around.Center()).y > engine::Screen::Size().y / 2;
  const Vec2 edge{around.Center().x, below ? around.y : around.y + around.height};
  Object().SetPosition(engine::Vec3(edge, Object().Position().z));
  Place(toPixels.Point(edge), below);
  seq = engine::FadeTo(*cg, 1, fadeTime).Play();
  Start(HideWhenTouched());
}

void TooltipScript::Place(Vec2 point, bool below) {
  const float side = below ? -1 : 1;
  arrow->Object().SetLocalScale({1, side});
  arrow->SetAnchoredPosition({});
  body->SetPivot({0.5f, below ? 1.0f : 0.0f});
  // Near the edges of the screen the bubble moves towards the middle, away from its arrow.
  const float across = point.x / engine::Screen::Size().x;
  float shift = 0;
  if (across < 0.25f || across > 0.75f) {
    // At 10% across, arrowAt is 0.2 and the shift 0.3 of the width: a bubble 400 wide moves 120
    // right, and the arrow meets it 20% from its left end.
    const float arrowAt = across + (across < 0.5f ? 0.1f : -0.1f);
    shift = (0.5f - arrowAt) * body->Size().x;
  }
  body->SetAnchoredPosition({shift, side * (arrow->Size().y - arrowOffset)});
}

/// The tap that opened it doesn't count, since the wait looks from the next frame on.
engine::Routine TooltipScript::HideWhenTouched() {
  co_await engine::Until([] { return engine::Input::Get().Pressed(engine::PointerButton::Left); });
  AnimateHide();
}

void TooltipScript::AnimateHide() {
  // Stops a fade-in that is still running, which would pull the alpha the other way.
  seq.Kill();
  seq = engine::FadeTo(*cg, 0, fadeTime).OnComplete(this, [](TooltipScript* self) { self->Object().Destroy(); }).Play();
}

void TooltipScript::OnDeactivate() { Object().Destroy(); }

}  // namespace Corvane
