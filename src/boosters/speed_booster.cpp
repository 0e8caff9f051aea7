/*
 * Swaps a walker's speed for the boosted one while the component is active and puts the old one
 * back afterwards. The heels are switched separately, by a call under the name ActivateHeels.
 */
#include "boosters/speed_booster.h"

#include "hotel/people/base_walker.h"

namespace Corvane {

void SpeedBooster::Describe(engine::Type<SpeedBooster>& type) {
  type.Field("fx", &SpeedBooster::fx)
      .Field("heelsFx", &SpeedBooster::heelsFx)
      .Field("boostedSpeed", &SpeedBooster::boostedSpeed)
      .Call("ActivateHeels", &SpeedBooster::ActivateHeels);
}

void SpeedBooster::ActivateHeels(bool value) {
  if (heelsFx) heelsFx->SetActive(value);
}

void SpeedBooster::OnActivate() {
  if (auto* walker = Get<BaseWalker>()) {
    // Must be read before SetSpeed, as OnDeactivate restores this value.
    normalSpeed = walker->speed;
    walker->SetSpeed(boostedSpeed);
  }
  if (fx) fx->SetActive(true);
}

void SpeedBooster::OnDeactivate() {
  if (auto* walker = Get<BaseWalker>()) walker->SetSpeed(normalSpeed);
  if (fx) fx->SetActive(false);
}

}  // namespace Corvane
