/*
 * Keeps a fuel level and asks for more when it runs out. Changes go through SetValue, so bar and
 * threshold objects follow the value, and both activation and the end of a level return it to
 * defaultValue. OnFrame holds one bubble while the tank is empty in play and a Refueller can be
 * found; otherwise EndWish drops it.
 */
#include "level/stations/fuel_tank.h"

#include "engine/scene/scenes.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/decorations/sprite_bar.h"
#include "level/flow/level_controller.h"
#include "level/hud/guest_bubble.h"
#include "level/items/item_type.h"
#include "level/staff/hint.h"
#include "level/staff/selector.h"
#include "level/stations/refueller.h"

namespace Corvane {

void FuelTank::ThresholdObject::Describe(engine::Type<ThresholdObject>& type) {
  type.Field("object", &ThresholdObject::object).Field("threshold", &ThresholdObject::threshold);
}

void FuelTank::Describe(engine::Type<FuelTank>& type) {
  type.Field("defaultValue", &FuelTank::defaultValue)
      .Field("bar", &FuelTank::bar)
      .Field("thresholds", &FuelTank::thresholds)
      .Field("wishPoint", &FuelTank::wishPoint)
      .Call("Value", &FuelTank::Value)
      .Call("IsFull", &FuelTank::IsFull)
      .Call("Consume", &FuelTank::Consume)
      .Call("AddFuel", &FuelTank::AddFuel)
      .Call("ResetValue", &FuelTank::ResetValue);
  Hears(type, &FuelTank::OnLevelEnd);
}

// The value is not clamped. A tank at -0.2 that gets 1 ends at 0.8.
void FuelTank::SetValue(float amount) {
  value = amount;
  if (bar) bar->SetProgress(value);
  for (const ThresholdObject& one : thresholds)
    if (one.object) one.object->SetActive(value >= one.threshold);
}

bool FuelTank::Consume(float amount) {
  // Any rest is enough for a full use: 0.1 less 0.3 returns true and leaves -0.2, and only the
  // next call fails.
  if (value <= 0) return false;
  SetValue(value - amount);
  return true;
}

void FuelTank::OnActivate() { ResetValue(); }

/// A tap on the wish sends somebody for it. Once it has been fetched, the tank itself is to be tapped.
void FuelTank::OnFrame() {
  const bool isEmpty = wishPoint && value <= 0 && LevelController::Playing();
  // The scene is searched only when the tank is empty and has no Selector below it.
  Refueller* source = isEmpty && !InChildren<Selector>() ? engine::Scenes::Get().First<Refueller>() : nullptr;
  if (!source) return EndWish();
  if (wish) return;
  // If no bubble is to be had, wish stays null and the next frame tries again.
  wish = GuestBubble::Take(ServantRole::Bellboy);
  if (wish) wish->ShowHint(*source, ItemType{Needed(Get<Hint>()).Key()}.Icon(), wishPoint.Get());
}

void FuelTank::OnDeactivate() { EndWish(); }

// Called in every frame without a wish, so it has to do nothing when there is no bubble.
void FuelTank::EndWish() {
  if (wish) wish->Hide();
  wish = nullptr;
}

}  // namespace Corvane
