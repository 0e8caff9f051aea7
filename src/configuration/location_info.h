#pragma once

#include <memory>
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "configuration/level_id.h"
#include "configuration/level_info.h"
#include "rewards/reward_content.h"
#include "streak/win_streak_config.h"

namespace Corvane {

struct ChapterInfo {
  std::string name;
  bool isCycled = false;
  std::vector<std::shared_ptr<LevelInfo>> levels;
  std::vector<ProgressRewardInfo> rewards;

  ChapterInfo& Load(pugi::xml_node node);
};

/// One hotel: its levels, chapter by chapter, and its prices.
struct LocationInfo {
  std::string name;
  int exchangeRate = 5000;
  int coinsIncome = 300;
  LevelId lastProgressLevel;  ///< The first level of the chapter that goes on for ever.
  std::vector<ChapterInfo> chapters;
  std::vector<std::shared_ptr<LevelInfo>> levels;  ///< Those of all chapters, one after the other.
  bool wip = false;                                ///< Not yet to be played.
  std::vector<int> rateUsLevels;
  std::vector<WinStreakConfig> winStreakConfigs;

  LocationInfo(int region, int location) : lastProgressLevel(region, location, 0) {}
  LocationInfo& Load(pugi::xml_node node);
};

struct RegionInfo {
  std::string name;
  std::vector<LocationInfo> locations;
  int region = 0;  ///< Its own index.

  explicit RegionInfo(int region) : region(region) {}
  RegionInfo& Load(pugi::xml_node node);
};

}  // namespace Corvane
