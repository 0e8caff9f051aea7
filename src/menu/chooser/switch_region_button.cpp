/*
 * Gives an arrow its open or closed look and passes its taps to OnClick.
 */
#include "menu/chooser/switch_region_button.h"

namespace Corvane {

void SwitchRegionButton::Describe(engine::Type<SwitchRegionButton>& type) {
  type.Field("availableStateObjects", &SwitchRegionButton::availableStateObjects)
      .Field("notAvailableStateObjects", &SwitchRegionButton::notAvailableStateObjects)
      .Call("Click", &SwitchRegionButton::Click);
}

void SwitchRegionButton::SetAvailable(bool available) {
  for (const auto& object : availableStateObjects) object->SetActive(available);
  // Runs second, so an object in both lists ends up active only when the way is closed.
  for (const auto& object : notAvailableStateObjects) object->SetActive(!available);
}

}  // namespace Corvane
