/*
 * Gathers the few figures by which a player can tell two saves apart, either from the XML of a
 * save or from the controllers of the running game. Both ways fill the same struct, so the two can
 * be shown side by side.
 */
#include "account/cloud_saves/save_info.h"

#include <algorithm>

#include "engine/time/date_time.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "player/progress/progress_state.h"
#include "values/xml_utils.h"

namespace Corvane {

SaveInfo SaveInfo::Of(pugi::xml_node root) {
  SaveInfo info;
  // Without progress everything stays at its default, crystals and time included.
  if (!root.child("progress")) return info;
  const Progress::State progress = Progress::State().Load(root.child("progress"));
  // Regions with 3 and 2 locations give 5 hotels.
  for (const Progress::Region& region : progress.regions) info.OpenHotelsCount += int(region.locations.size());
  if (!progress.regions.empty()) {
    const Progress::Region& region = progress.regions.back();
    info.LastRegionCoinsCount = region.coins;
    if (!region.locations.empty()) {
      // The last location stands for the newest one. If the last region has none, its coins are
      // still taken, but name and level stay empty.
      const Progress::Location& location = region.locations.back();
      info.LastLocationName = location.name;
      info.LastRegion = location.levelId.region;
      info.LastHotelLevelCompletedCount = location.levelId.level;
    }
  }
  info.CrystalsCount = XmlUtils::GetAttrValue(root.child("balance"), "cryst", 0);
  constexpr int64_t latest = engine::LatestDate<engine::UtcTime>.time_since_epoch() / std::chrono::seconds(1);
  // Keeps a broken timestamp within what a date can hold: -5 becomes 0.
  info.Time = std::clamp<int64_t>(XmlUtils::GetAttrValue(root.child("time"), "timestamp", int64_t(0)), 0, latest);
  return info;
}

SaveInfo SaveInfo::OfGame(int64_t time) {
  const ProgressController& progress = *ProgressController::Instance();
  return {.OpenHotelsCount = progress.OpenHotelsCount(),
          .LastHotelLevelCompletedCount = progress.LastHotelLevelCompletedCount(),
          .LastRegionCoinsCount = progress.LastRegionCoinsCount(),
          .LastLocationName = progress.LastLocationName(),
          .LastRegion = progress.MaxRegionIndex(),
          .CrystalsCount = BalanceController::Instance()->Cryst(),
          .Time = time};
}

}  // namespace Corvane
