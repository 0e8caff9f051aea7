#pragma once

#include <pugixml.hpp>
#include <string>

#include "values/off_timer.h"

namespace Corvane::Progress {

/// How far the player has come with one upgrade of a hotel.
class Upgrade {
 public:
  Upgrade() = default;
  Upgrade(std::string name, int tier) : Name(std::move(name)), ShownTier(tier), tier(tier) {}

  /// Below 0 while nothing was received.
  int Tier() const { return tier; }
  /// Tells everyone of a change.
  void SetTier(int value);

  std::string Name;
  int Packed = 0;     ///< Tiers that were delivered and wait to be unpacked.
  int ShownTier = 0;  ///< What the hotel looked like when the player last saw it.
  OffTimer Timer;     ///< Of the delivery that is under way.
  /// At most the whole delivery, also when the clock was set back.
  TimeDelta TimeLeft() const;

  Upgrade& Load(pugi::xml_node node);
  void Save(pugi::xml_node element) const;

 private:
  int tier = 0;
};

}  // namespace Corvane::Progress
