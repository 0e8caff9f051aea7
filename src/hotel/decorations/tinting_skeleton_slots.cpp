/*
 * Stores one colour and writes it to the figure's slots that are listed by name. While there is no
 * figure or no data, only the stored value changes.
 */
#include "hotel/decorations/tinting_skeleton_slots.h"

#include "engine/base/log.h"

namespace Corvane {

void TintingSkeletonSlots::Describe(engine::Type<TintingSkeletonSlots>& type) {
  type.Field("tintedSlots", &TintingSkeletonSlots::tintedSlots)
      .Property("tintColor", &TintingSkeletonSlots::TintColor, &TintingSkeletonSlots::SetTintColor);
}

void TintingSkeletonSlots::SetTintColor(const engine::Color& value) {
  tintColor = value;
  auto* figure = Get<engine::RigPlayer>();
  if (!figure || !figure->Data()) return;
  for (const std::string& name : tintedSlots) {
    const int slot = figure->FindSlot(name);
    // A negative index means the name is unknown; the remaining slots are still tinted.
    if (slot >= 0)
      figure->SetSlotColor(slot, value);
    else
      engine::Log::Warning("{} has no slot {} to tint", Object().Path(), name);
  }
}

}  // namespace Corvane
