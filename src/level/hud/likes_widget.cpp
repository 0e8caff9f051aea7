#include "level/hud/likes_widget.h"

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
  Object().SetActive(ObjectivesController::ScoreObjective->Type() != ObjectiveType::Likes);
  label->SetText("0");
}

void LikesWidget::Collect(engine::SceneObject& thumb) {
  constexpr float flight = 0.4f;
  thumb.SetParent(&Object());
  engine::Sequence()
      .Append(engine::MoveTo(thumb, Object().Position(), flight).Ease(engine::Easing::InOutQuad))
      .AppendCallback(this, [](LikesWidget* self) { self->OnLanding(); })
      .Play();
}

void LikesWidget::OnLanding() {
  label->SetText(std::to_string(ObjectivesController::ScoreObjective->LikesScore()));
  onLanding.Invoke(Object());
}

}  // namespace Corvane
