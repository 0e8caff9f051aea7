/*
 * Counts down the time a servant works at a station and settles what the use costs. OnStart takes
 * the fuel and sets the seconds, OnUpdate runs them down and shows a timer for longer work, and
 * OnEnd gives the fuel back after a failure and puts the picture back to its beginning. What
 * OnStart notes in fuelSpent tells OnEnd whether there is anything to give back.
 */
#include "level/interactables/timed_interactable.h"

#include "boosters/station_boost.h"
#include "engine/animation/clip_player.h"
#include "engine/collections/object_pool.h"
#include "engine/time/clock.h"
#include "level/hud/timer.h"
#include "level/staff/hint.h"
#include "level/staff/servant.h"
#include "level/stations/fuel_tank.h"

namespace Corvane {

using engine::TaskStatus;

void TimedInteractable::FuelSource::Describe(engine::Type<FuelSource>& type) {
  type.Field("source", &FuelSource::source).Field("amount", &FuelSource::amount);
}

void TimedInteractable::Describe(engine::Type<TimedInteractable>& type) {
  type.Base<Interactable>()
      .Field("customTimerPool", &TimedInteractable::customTimerPool)
      .Field("operationTime", &TimedInteractable::operationTime)
      .Field("fuelSource", &TimedInteractable::fuelSource)
      .Field("timerPos", &TimedInteractable::timerPos)
      .Field("course", &TimedInteractable::course)
      .Call("Cancel", &TimedInteractable::Cancel);
}

void TimedInteractable::SetFuelSource(FuelSource value) {
  // Only the first replacement keeps the old source: after a change from A to B and then to C,
  // Reset goes back to A.
  if (!usualFuelSource) usualFuelSource = fuelSource;
  fuelSource = value;
}

void TimedInteractable::Reset() {
  if (usualFuelSource) fuelSource = *std::exchange(usualFuelSource, std::nullopt);
}

float TimedInteractable::OperationTime() const { return BoostedStationTime(operationTime.Value()); }

FuelTank* TimedInteractable::Tank() const {
  return fuelSource.source && fuelSource.source->Object().Active() ? fuelSource.source.Get() : nullptr;
}

Interactable::CanStartResult TimedInteractable::CanStart(Servant*, HintList* hints) {
  const FuelTank* tank = Tank();
  // Whatever is left above 0 will do, even if it is less than the use costs.
  if (!tank || tank->Value() > 0) return WithHint(Ready(), hints);
  const Hint* hint = tank->Get<Hint>();
  return WithHint(Refused(hint ? hint->Key() : ""), hints);
}

void TimedInteractable::OnStart(Servant&) {
  timer = nullptr;
  fuelSpent = cancel = false;
  if (FuelTank* tank = Tank(); tank && tank->Value() > 0) {
    tank->AddFuel(-fuelSource.amount);
    fuelSpent = true;
  }
  t = OperationTime();
  if (!course || t <= 0) return;
  // The check above keeps zero out of this division. A clip of length 3 for 6 seconds of work runs
  // at speed 0.5, so that both end together.
  course->speed = course->Find()->length / t;
  course->Play();
}

TaskStatus TimedInteractable::OnUpdate(Servant& servant) {
  // What is done at once needs no clock, which would look like somebody's wish.
  constexpr float atOnce = 1.25f;
  if (cancel) return TaskStatus::Failure;
  // Since t only falls, work that begins with 1.25 seconds or less never gets a timer.
  if (t > atOnce && !timer) CreateTimer(servant);
  t -= engine::Clock::Get().Delta();
  if (t > 0) return TaskStatus::Running;
  // The work may go on, but this timer is soon another one's.
  HideTimer();
  return TaskStatus::Success;
}

void TimedInteractable::CreateTimer(Servant& servant) {
  engine::SceneObject& point = timerPos ? *timerPos : servant.TimerPoint();
  if (!customTimerPool) {
    timer = Timer::Show(point, t);
  } else if ((timer = customTimerPool->Get().Get<Timer>())) {
    Timer::Show(*timer, point, t);
  }
}

void TimedInteractable::HideTimer() {
  // Both OnUpdate and OnEnd come here after a success, so the second call must find nothing to do.
  if (!timer) return;
  timer->Unpin();
  timer->Hide();
  timer = nullptr;
}

void TimedInteractable::OnEnd(Servant* servant, TaskStatus status) {
  if (status == TaskStatus::Failure && fuelSpent && fuelSource.source) fuelSource.source->AddFuel(fuelSource.amount);
  // Cleared so that a later OnEnd without an OnStart, as after a refusal, does not give the same
  // fuel back again.
  fuelSpent = false;
  HideTimer();
  // What has changed for good is up to those who hear of it.
  if (course) {
    course->Stop();
    course->Sample({}, 0);
  }
  Interactable::OnEnd(servant, status);
}

}  // namespace Corvane
