/*
 * Chooses the sprite that stands for an objective, and colours it green when the objective is met
 * and red when not. The icon draws a custom sprite if it has one, otherwise the one that
 * ObjectivesController gives for its type. The toggle colours the icon on its own object through
 * that custom sprite, so once it has run, a change of type alone leaves the picture as it was.
 */
#include "level/hud/objective_icon.h"

#include "engine/scene/template.h"
#include "level/objectives/objectives_controller.h"

namespace Corvane {

void ObjectiveIcon::Describe(engine::Type<ObjectiveIcon>& type) {
  type.Field("type", &ObjectiveIcon::type)
      .Field("trail", &ObjectiveIcon::trail)
      .Field("img", &ObjectiveIcon::img)
      .Field("customSprite", &ObjectiveIcon::customSprite);
}

void ObjectiveIcon::OnCreate() {
  // Copied inactive, so it stays unseen until ShowTrail.
  if (trail) _trail = trail->CopyInactive(&Object());
}

void ObjectiveIcon::SetType(ObjectiveType value) {
  type = value;
  UpdateSprite();
}

void ObjectiveIcon::SetCustomSprite(const engine::Sprite* value) {
  customSprite = value;
  UpdateSprite();
}

void ObjectiveIcon::UpdateSprite() {
  if (!img) img = Get<engine::Image>();
  img->SetSprite(customSprite ? customSprite : ObjectivesController::GetSprite(type, "def"));
}

void ObjectiveIcon::ShowTrail() {
  if (_trail) _trail->SetActive(true);
}

void ObjectiveToggle::Describe(engine::Type<ObjectiveToggle>& type) {
  type.Field("earnedScore", &ObjectiveToggle::earnedScore)
      .Field("goalScore", &ObjectiveToggle::goalScore)
      .Field("check", &ObjectiveToggle::check)
      .Field("cross", &ObjectiveToggle::cross);
}

void ObjectiveToggle::SetCompleted(bool value) {
  _completed = value;
  ChangeSprite();
}

void ObjectiveToggle::ChangeSprite() {
  // The two labels go together: with one unset, neither is switched here nor written by SetScore.
  if (earnedScore && goalScore) {
    earnedScore->Object().SetActive(!_completed);
    goalScore->Object().SetActive(!_completed);
  }
  if (check) check->SetActive(_completed);
  if (cross) cross->SetActive(!_completed);
  ObjectiveIcon& icon = Needed(Get<ObjectiveIcon>());
  icon.SetCustomSprite(ObjectivesController::GetSprite(icon.Type(), _completed ? "green" : "red"));
}

void ObjectiveToggle::SetScore(int earned, int goal) {
  if (!earnedScore || !goalScore) return;
  earnedScore->SetText(std::to_string(earned));
  goalScore->SetText("/" + std::to_string(goal));
}

}  // namespace Corvane
