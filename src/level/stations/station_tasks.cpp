/*
 * Lets behaviour trees change a station's fuel source or working times, or make a copy of an
 * object. The first is done in one tick, the second lasts until its tree ends it, and the third
 * waits for its time to run out.
 */
#include "level/stations/station_tasks.h"

#include "engine/time/clock.h"
#include "hotel/people/character.h"
#include "level/interactables/timed_interactable.h"
#include "level/stations/auto_producer.h"
#include "level/stations/fuel_tank.h"

namespace Corvane {

using engine::TaskStatus;

void SetFuelSource::Describe(engine::Type<SetFuelSource>& type) {
  type.Field("target", &SetFuelSource::target)
      .Field("fuelTank", &SetFuelSource::fuelTank)
      .Field("cost", &SetFuelSource::cost);
}

TaskStatus SetFuelSource::OnTick() {
  const engine::SceneObject *station = target.ResolvedObject(), *tank = fuelTank.ResolvedObject();
  auto* timed = station ? station->Get<TimedInteractable>() : nullptr;
  if (!timed) {
    engine::Log::Warning("SetFuelSource task failed because of invalid args: {}", Object().Name());
    return TaskStatus::Failure;
  }
  // A missing tank is no failure: the station gets a null tank together with the cost.
  timed->SetFuelSource({tank ? tank->Get<FuelTank>() : nullptr, cost});
  return TaskStatus::Success;
}

void OverrideInteractionTime::Describe(engine::Type<OverrideInteractionTime>& type) {
  type.Field("target", &OverrideInteractionTime::target).Field("time", &OverrideInteractionTime::time);
}

void OverrideInteractionTime::OnStart() {
  station = target.ResolvedObject();
  if (!station) return;
  if (auto* timed = station->Get<TimedInteractable>()) {
    // The station's own time must be read before it is replaced, since OnEnd puts it back. The
    // station itself is remembered too, so the same one is restored even if `target` has changed.
    interactValue = timed->OwnOperationTime();
    timed->SetOperationTime(time.Get());
  }
  if (auto* producer = station->Get<AutoProducer>()) {
    prodValue = producer->OwnProductionTime();
    producer->SetProductionTime(time.Get());
  }
}

void OverrideInteractionTime::OnEnd() {
  if (!station) return;
  if (auto* timed = station->Get<TimedInteractable>()) timed->SetOperationTime(interactValue);
  if (auto* producer = station->Get<AutoProducer>()) producer->SetProductionTime(prodValue);
}

void SpawnItem::Describe(engine::Type<SpawnItem>& type) {
  type.Field("item", &SpawnItem::item)
      .Field("at", &SpawnItem::at)
      .Field("operationTime", &SpawnItem::operationTime)
      .Field("result", &SpawnItem::result);
}

TaskStatus SpawnItem::OnTick() {
  t -= engine::Clock::Get().Delta();
  // With an operation time of 1 and ticks of 0.4, the copy is made on the third tick. A missing
  // item is noticed only then.
  if (t > 0) return TaskStatus::Running;
  const auto sample = item.Get(), place = at.Get();
  if (!sample) return TaskStatus::Failure;
  const engine::SceneObject& where = place ? *place : *sample;
  // The copy stays inactive until it is in place, so it doesn't appear at the sample's position
  // first.
  engine::SceneObject& made = sample->CopyInactive(sample->Parent());
  made.SetPosition(where.Position());
  made.SetRotation(where.Rotation());
  made.SetActive(true);
  result.Set(made);
  return TaskStatus::Success;
}

}  // namespace Corvane
