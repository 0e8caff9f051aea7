#pragma once

#include <cstdint>
#include <pugixml.hpp>
#include <string>

namespace Corvane {

/// What the player is shown of a save that they may choose.
struct SaveInfo {
  int OpenHotelsCount = 0;
  int LastHotelLevelCompletedCount = 0;
  int LastRegionCoinsCount = 0;
  std::string LastLocationName{};
  int LastRegion = 0;
  int CrystalsCount = 0;
  int64_t Time = 0;  ///< When somebody last played it, in seconds since 1970.

  static SaveInfo Of(pugi::xml_node root);
  /// Of the game as it is now, which the player last played at `time`.
  static SaveInfo OfGame(int64_t time);
};

}  // namespace Corvane
