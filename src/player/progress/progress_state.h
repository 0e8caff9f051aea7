#pragma once

#include <memory>
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "configuration/level_id.h"
#include "values/off_timer.h"

namespace Corvane {

class UpgradesController;

/// How far the player has come, as it is saved. Places in the lists are those in the configuration.
namespace Progress {

struct Location {
  std::string name;
  LevelId levelId;    ///< The level reached here.
  int failCount = 0;  ///< Levels lost since the last one won.
  OffTimer incomeTimer;
  std::shared_ptr<UpgradesController> upgrades;

  Location();
  Location& Load(pugi::xml_node node);
  void Save(pugi::xml_node element) const;
};

struct Region {
  std::string name;
  int coins = 0;
  std::vector<Location> locations;
  LevelId currentLevel;  ///< Where the player was when the game was last saved in this region.

  Region& Load(pugi::xml_node node);
  void Save(pugi::xml_node element) const;
};

struct State {
  LevelId levelId;  ///< The current one.
  std::vector<Region> regions;

  /// Null for what is not open yet.
  Region* FindRegion(int region);
  Location* FindLocation(int region, int location);
  Location* CurrentLocation() { return FindLocation(levelId.region, levelId.location); }
  const Region* FindRegion(int region) const { return const_cast<State*>(this)->FindRegion(region); }
  const Location* FindLocation(int region, int location) const {
    return const_cast<State*>(this)->FindLocation(region, location);
  }
  const Location* CurrentLocation() const { return const_cast<State*>(this)->CurrentLocation(); }

  /// All but the current level: where a run begins follows from the rest.
  State& Load(pugi::xml_node node);
  void Save(pugi::xml_node element) const;
};

}  // namespace Progress
}  // namespace Corvane
