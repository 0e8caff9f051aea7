/*
 * Shows what a level demands besides its score. ConstraintWidget decides on Level_Prepare whether
 * it is seen, asking the constraint that its subclass names, and goes away once the level closes
 * as won. BuildObjWidget follows the custom objective instead: each change event updates its
 * counter, until zero swaps the counter for the done mark.
 */
#include "level/hud/obj_widget.h"

#include "engine/ui/text.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/hud/objective_icon.h"
#include "level/objectives/objectives_controller.h"
#include "sound/sound_manager.h"

namespace Corvane {

using engine::Inactive;

// Inactive ones are included because OnPrepare switches the icon off, and ShowIcon must still find
// it.
ObjectiveIcon* ObjWidget::GetIcon() const { return InChildren<ObjectiveIcon>(Inactive::Include); }

void ObjWidget::ShowIcon() {
  if (ObjectiveIcon* icon = GetIcon()) icon->Object().SetActive(true);
}

void ConstraintWidget::OnCreate() {
  EventManager::Subscribe(this, &ConstraintWidget::OnPrepare);
  EventManager::Subscribe(this, &ConstraintWidget::OnClosing);
}

void ConstraintWidget::OnPrepare(const Level_Prepare&) {
  Object().SetActive(Constraint().IsActive());
  // The icon stays hidden at first, even if the constraint is active, until ShowIcon is called.
  if (ObjectiveIcon* icon = GetIcon()) icon->Object().SetActive(false);
}

void ConstraintWidget::OnClosing(const Level_Closing& event) {
  if (event.Won) Object().SetActive(false);
}

const ILevelConstraint& NoExpiredObjWidget::Constraint() const { return *ObjectivesController::NoExpired; }
const ILevelConstraint& NoTrashObjWidget::Constraint() const { return *ObjectivesController::NoTrash; }
const ILevelConstraint& NoBanishedObjWidget::Constraint() const { return *ObjectivesController::NoBanished; }

void BuildObjWidget::Describe(engine::Type<BuildObjWidget>& type) {
  type.Field("counter", &BuildObjWidget::counter)
      .Field("done", &BuildObjWidget::done)
      .Call("OnCustomEvent", &BuildObjWidget::OnCustomEvent);
}

void BuildObjWidget::OnCreate() {
  EventManager::Subscribe(this, &BuildObjWidget::OnPrepare);
  EventManager::Subscribe(this, &BuildObjWidget::OnCustomCountChange);
  Reset();
}

void BuildObjWidget::Reset() {
  const ICustomEventObjective& objective = *ObjectivesController::CustomObjective;
  Object().SetActive(objective.IsActive());
  // Without an active objective the widget is hidden, so its icons and count are left as they
  // were.
  if (!objective.IsActive()) return;
  Object().Each<ObjectiveIcon>(Inactive::Include, [&](ObjectiveIcon& icon) { icon.SetType(objective.Type()); });
  ShowCount(objective.Count());
  // Brings the counter back, which a finished objective had replaced by the mark.
  ShowDone(false);
}

void BuildObjWidget::OnCustomCountChange(const Objective_OnCustomCountChange& event) {
  ShowCount(event.Count);
  // The count runs downwards: at 1 only the number changes, at 0 the sound plays and the mark
  // appears.
  if (event.Count != 0) return;
  Sound::Play(AudioEvent::ObjectiveComplete);
  ShowDone(true);
}

void BuildObjWidget::ShowCount(int count) {
  counter->InChildren<engine::Text>(Inactive::Include)->SetText(std::to_string(count));
}

void BuildObjWidget::ShowDone(bool isDone) {
  done->SetActive(isDone);
  counter->SetActive(!isDone);
}

}  // namespace Corvane
