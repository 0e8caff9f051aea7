/*
 * Tasks for the trees that tutorials are made of; each is ticked until it no longer returns
 * Running. Tutor hands its settings to TutorScreen as one step and waits for Shown() to turn
 * false. PointAt and PointOut get their finger or ring from HintController while the game goes on,
 * and switch it off in OnEnd, so that it also goes when something else ends them. The others lock
 * the screen, freeze an order, wait for the level or look up a tooltip.
 */
#include "tutor/tutor_tasks.h"

#include "engine/scene/scenes.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest.h"
#include "level/staff/hint_controller.h"
#include "player/progress/progress_controller.h"
#include "services/analytics/analytics_controller_old.h"
#include "tutor/tutor_screen.h"
#include "windows/tooltips/tooltip_summoner.h"

namespace Corvane {

using engine::TaskStatus;

static void TellMakers(const engine::Task& task, int step) {
  // The location may be null and is then reported with an empty name.
  const LocationInfo* location = ProgressController::Instance()->CurrentLocation();
  AnalyticsControllerOld::CustomEvent(
      "Tutorial",
      {{"location_name", location ? location->name : ""}, {"tutor_name", task.Object().Name()}, {"step", step}});
}

void Tutor::HoleTarget::Describe(engine::Type<HoleTarget>& type) {
  type.Field("target", &HoleTarget::target)
      .Field("holeSize", &HoleTarget::holeSize)
      .Field("holePosition", &HoleTarget::holePosition)
      .Field("finger", &HoleTarget::finger)
      .Field("press", &HoleTarget::press)
      .Field("alike", &HoleTarget::alike);
}

void Tutor::Describe(engine::Type<Tutor>& type) {
  type.Field("targets", &Tutor::targets)
      .Field("locale", &Tutor::locale)
      .Field("portrait", &Tutor::portrait)
      .Field("anchor", &Tutor::anchor)
      .Field("position", &Tutor::position)
      .Field("direction", &Tutor::direction)
      .Field("fadeImmediately", &Tutor::fadeImmediately)
      .Field("noFingers", &Tutor::noFingers)
      .Field("tutorEvent", &Tutor::tutorEvent);
}

void Tutor::OnStart() { hasBegun = false; }

void Tutor::Begin() {
  hasBegun = true;
  TutorStep step{.term = locale.Get().name,
                 .portrait = portrait,
                 .anchor = anchor,
                 .portraitOffset = position,
                 .direction = direction,
                 .fade = fadeImmediately,
                 .noFingers = noFingers,
                 .showTapToContinue = true};
  for (const HoleTarget& one : targets) {
    engine::SceneObject* object = one.target.ResolvedObject();
    step.targets.push_back({object, one.holeSize, one.holePosition, one.finger, one.press, one.alike});
    // A target that was found has to be tapped itself, so the prompt stays only for steps without
    // fingers. If none is found it remains true, just as Play then lets any tap close the step.
    if (object) step.showTapToContinue = noFingers;
  }
  TutorScreen::Instance()->Play(step);
}

TaskStatus Tutor::OnTick() {
  // There is nothing left to do after the bell, and the next try can still teach it.
  if (!hasBegun && LevelController::Closing()) return TaskStatus::Running;
  if (!hasBegun) Begin();
  // Shown() holds through the closing, so the next task finds the step over, as Play demands.
  return TutorScreen::Shown() ? TaskStatus::Running : TaskStatus::Success;
}

void Tutor::OnEnd() {
  // A step that never began must neither hide what another one shows nor be reported.
  if (!hasBegun) return;
  if (TutorScreen::Shown()) TutorScreen::Instance()->HideTutor();
  TellMakers(*this, tutorEvent);
}

void PointAt::Describe(engine::Type<PointAt>& type) { type.Base<Composite>().Field("target", &PointAt::target); }

TaskStatus PointAt::OnTick() {
  // One that waits returns before its own steps are ticked, so its words do not start early.
  if (shown && shown != this) return TaskStatus::Running;
  shown = this;
  const TaskStatus status = steps.empty() ? TaskStatus::Running : Sequence::OnTick();
  // The steps' result goes first; while they run, a finger that was switched off elsewhere is
  // asked for anew.
  if (status != TaskStatus::Running || (finger && finger->ActiveSelf())) return status;
  engine::SceneObject* place = target.ResolvedObject();
  if (!place) return TaskStatus::Failure;
  finger = HintController::AskForTap(*place);
  return status;
}

void PointAt::OnEnd() {
  Sequence::OnEnd();
  // One that ends while still waiting must not free the place of the one shown.
  if (shown == this) shown = nullptr;
  if (finger) finger->SetActive(false);
  finger = nullptr;
}

TaskStatus PointOut::OnTick() {
  if (ring && ring->ActiveSelf()) return TaskStatus::Running;
  engine::SceneObject* place = target.ResolvedObject();
  if (!place) return TaskStatus::Failure;
  ring = HintController::PointOut(*place);
  return TaskStatus::Running;
}

void PointOut::OnEnd() {
  if (ring) ring->SetActive(false);
  ring = nullptr;
}

TaskStatus TutorLock::OnTick() {
  TutorScreen::Instance()->Lock(enable);
  // -1, the default, reports nothing; 0 is a valid step.
  if (tutorEvent >= 0) TellMakers(*this, tutorEvent);
  return TaskStatus::Success;
}

TaskStatus TutorFreezeOrder::OnTick() {
  const auto object = guest.Get();
  const Guest* who = object ? object->Get<Guest>() : nullptr;
  // A missing guest is waited for just like a missing order.
  if (!who || !who->order) return TaskStatus::Running;
  who->order->Pause = freeze;
  return TaskStatus::Success;
}

void WaitForLevelStart::Describe(engine::Type<WaitForLevelStart>& type) {
  type.Field("tutorLockOnStart", &WaitForLevelStart::tutorLockOnStart);
  Hears(type, &WaitForLevelStart::OnLevelStarted);
}

void WaitForLevelStart::OnLevelStarted(const Level_Started&) {
  if (tutorLockOnStart) TutorScreen::Instance()->Lock(true);
}

TaskStatus WaitForLevelStart::OnTick() {
  return LevelController::Playing() ? TaskStatus::Success : TaskStatus::Running;
}

void FindTooltip::Describe(engine::Type<FindTooltip>& type) {
  type.Field("tooltip", &FindTooltip::tooltip)
      .Field("parent", &FindTooltip::parent)
      .Field("result", &FindTooltip::result);
}

TaskStatus FindTooltip::OnTick() {
  const auto under = parent.Get();
  const std::vector<TooltipSummoner*> candidates =
      under ? under->AllInChildren<TooltipSummoner>(engine::Inactive::Include)
            : engine::Scenes::Get().All<TooltipSummoner>();
  for (TooltipSummoner* one : candidates) {
    // The first match wins; without one, `result` keeps its old value although the task succeeds.
    if (one->Term() != tooltip.Get().name) continue;
    result.Set(one->Object());
    break;
  }
  return TaskStatus::Success;
}

}  // namespace Corvane
