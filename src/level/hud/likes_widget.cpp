/*
 * Shows the count of likes in levels that have another goal, provided likes are unlocked. Collect
 * sends a thumb on its way, and the label changes only when the flight ends in OnLanding.
 */
#include "level/hud/likes_widget.h"

#include <cmath>

#include "engine/time/moves.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/objectives/objectives_controller.h"

namespace Corvane {

void LikesWidget::Describe(engine::Type<LikesWidget>& type) {
  type.Field("label", &LikesWidget::label).Field("onLanding", &LikesWidget::onLanding);
}

void LikesWidget::OnCreate() { EventManager::Subscribe(this, &LikesWidget::OnPrepare); }

void LikesWidget::OnPrepare(const Level_Prepare&) {
  Object().SetActive(ObjectivesController::ScoreObjective->Type() != ObjectiveType::Likes &&
                     IScoreObjective::IsUnlocked(ObjectiveType::Likes));
  label->SetText("0");
}

void LikesWidget::Collect(engine::SceneObject& thumb) {
  constexpr float flight = 0.4f;
  thumb.SetParent(&Object());
  // Over the heads of all, below what else is counted up there, and then up.
  const engine::Vec3 from = thumb.Position(), to = Object().Position();
  // The thumb travels level with a point 1.2 heights of the widget beneath it, nine tenths of the
  // way across: from x 0 to 10 it passes 9, then rises.
  const float below = 1.2f * Object().InterfaceRectangle()->WorldBounds().height;
  const engine::Vec3 over{std::lerp(from.x, to.x, 0.9f), to.y - below, from.z};
  engine::Sequence()
      .Append(engine::MoveAlong(thumb, {over, to}, engine::PathKind::Smooth, flight).Ease(engine::Easing::InOutQuad))
      .AppendCallback(this, [](LikesWidget* self) { self->OnLanding(); })
      .Play();
}

void LikesWidget::OnLanding() {
  // The total is read anew instead of adding one, so several thumbs in flight cannot make the
  // label drift from the score.
  label->SetText(std::to_string(ObjectivesController::ScoreObjective->LikesScore()));
  onLanding.Invoke(Object());
}

}  // namespace Corvane
