/*
 * Cuts a station's time to 0.33 of it while its booster is active, so 10 seconds become 3.3.
 */
#include "boosters/station_boost.h"

#include "boosters/boosters_controller.h"

namespace Corvane {

static constexpr float supStatMult = 0.33f;
static constexpr float supStatOffset = 0;

float BoostedStationTime(float seconds) {
  const auto* boosters = BoostersController::Instance();
  // Without a controller the time stays as it is.
  const bool boosted = boosters && boosters->IsBoosterActive(BoosterName::SuperStation);
  return boosted ? supStatOffset + supStatMult * seconds : seconds;
}

}  // namespace Corvane
