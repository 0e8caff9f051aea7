/*
 * Holds two displays that are pinned over a point of the scene. Timer fills by itself from frame
 * to frame and triggers its own hiding when its duration is over, while TimeSlider shows whatever
 * progress it is given.
 */
#include "level/hud/timer.h"

#include "boosters/boosters_controller.h"
#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "engine/time/clock.h"
#include "level/hud/stage_ui.h"

namespace Corvane {

void Timer::Describe(engine::Type<Timer>& type) {
  type.Field("bar", &Timer::bar).Field("diCog", &Timer::diCog).Field("hourglass", &Timer::hourglass);
}

// Without a stage or its pool of timers this logs an error and returns null, so callers must check
// the result.
Timer* Timer::Show(engine::SceneObject& point, float seconds) {
  const StageUI* stage = StageUI::Instance();
  Timer* timer = stage && stage->timers ? stage->timers->Get().Get<Timer>() : nullptr;
  if (timer)
    Show(*timer, point, seconds);
  else
    engine::Log::Error("Failed to get stageUI timer!");
  return timer;
}

void Timer::Show(Timer& timer, engine::SceneObject& point, float seconds) {
  timer.SetDuration(seconds);
  CanvasPin::Pin(timer.Object(), point);
  const BoostersController* boosters = BoostersController::Instance();
  if (timer.diCog) timer.diCog->SetActive(boosters && boosters->IsBoosterActive(BoosterName::SuperStation));
  timer.Object().SetActive(true);
  if (timer.hourglass) timer.hourglass->Begin();
  timer.debugLabel.Show(timer.Object(), seconds);
}

void Timer::SetDuration(float seconds) {
  duration = seconds;
  // A pooled timer still holds the time of its last run; without this it would start partly or
  // wholly filled. Setting a new duration midway therefore also starts over.
  dt = 0;
}

void Timer::Hide() {
  Needed(Get<engine::Animator>()).SetTrigger("Hide");
  if (hourglass) hourglass->Stop();
}

void Timer::Unpin() {
  if (auto* pin = Get<CanvasPin>()) pin->Unpin();
}

void Timer::OnFrame() {
  dt += engine::Clock::Get().Delta();
  // 3 of 12 seconds fill a quarter; a duration of zero counts as full instead of dividing by it.
  if (bar) bar->SetFillAmount(duration > 0 ? std::min(dt / duration, 1.0f) : 1);
  if (dt >= duration) Needed(Get<engine::Animator>()).SetTrigger("Hide");
}

void TimeSlider::Describe(engine::Type<TimeSlider>& type) { type.Field("Bar", &TimeSlider::Bar); }

void TimeSlider::Show(engine::SceneObject& point) {
  CanvasPin::Pin(Object(), point);
  Object().SetActive(true);
}

void TimeSlider::Hide() {
  if (auto* animator = InChildren<engine::Animator>()) animator->SetTrigger("Hide");
}

void TimeSlider::SetProgress(float value) {
  progress = value;
  Bar->SetFillAmount(value);
}

}  // namespace Corvane
