/*
 * Gives back a station's production time unchanged, unless a boosters controller exists and its
 * SuperStation booster is active.
 */
#include "level/work/station_boost.h"

#include "core/configuration/general_configs.h"
#include "meta/boosters/boosters_controller.h"

namespace Corvane {

float BoostedStationTime(float seconds) {
  const auto* boosters = BoostersController::Instance();
  const bool boosted = boosters && boosters->IsBoosterActive(BoosterName::SuperStation);
  return boosted ? GeneralConfigs::SSProductionTime(seconds) : seconds;
}

}  // namespace Corvane
