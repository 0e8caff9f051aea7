#include "level/stations/fuel_tank.h"

#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/decorations/sprite_bar.h"

namespace Corvane {

void FuelTank::ThresholdObject::Describe(engine::Type<ThresholdObject>& type) {
  type.Field("object", &ThresholdObject::object).Field("threshold", &ThresholdObject::threshold);
}

void FuelTank::Describe(engine::Type<FuelTank>& type) {
  type.Field("defaultValue", &FuelTank::defaultValue)
      .Field("bar", &FuelTank::bar)
      .Field("thresholds", &FuelTank::thresholds)
      .Call("Value", &FuelTank::Value)
      .Call("IsFull", &FuelTank::IsFull)
      .Call("Consume", &FuelTank::Consume)
      .Call("AddFuel", &FuelTank::AddFuel)
      .Call("ResetValue", &FuelTank::ResetValue);
  Hears(type, &FuelTank::OnLevelEnd);
}

void FuelTank::SetValue(float amount) {
  value = amount;
  if (bar) bar->SetProgress(value);
  for (const ThresholdObject& one : thresholds)
    if (one.object) one.object->SetActive(value >= one.threshold);
}

bool FuelTank::Consume(float amount) {
  if (value <= 0) return false;
  SetValue(value - amount);
  return true;
}

void FuelTank::OnActivate() { ResetValue(); }

}  // namespace Corvane
