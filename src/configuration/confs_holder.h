#pragma once

#include <pugixml.hpp>
#include <string>
#include <vector>

#include "boosters/booster_name.h"
#include "configuration/feature_infos.h"
#include "configuration/location_info.h"
#include "hotel/comments/comments_config.h"
#include "level/second_chance/second_chance_configs.h"
#include "rewards/player_return/player_return_info.h"

namespace Corvane {

/// The shape of the game's progress and the tuning of its features, read from "Configs/Confs" and never saved. Indices
/// count from 0; what lies outside is null.
class ConfsHolder {
 public:
  /// The configuration read last; null while there is none.
  static const ConfsHolder* Current() { return current; }

  /// Throws when there is no such resource or it is no XML.
  ConfsHolder();
  explicit ConfsHolder(pugi::xml_node root);
  ~ConfsHolder();
  ConfsHolder(const ConfsHolder&) = delete;
  ConfsHolder& operator=(const ConfsHolder&) = delete;

  std::vector<RegionInfo> regions;
  engine::OrderedMap<std::string, BoosterInfo> boosters;
  engine::OrderedMap<std::string, SiblingOrderInfo> siblingOrders;
  engine::OrderedMap<std::string, LocksInfo> locks;
  engine::OrderedMap<std::string, HolidayInfo> holidays;
  DailyBonusInfo dailyBonus;
  SecondChanceConfigs secondChance;
  CommentsConfig characterComments;
  PlayerReturnInfo playerReturn;

  const RegionInfo* TryGetRegionByIndex(int index) const;
  const RegionInfo* FindRegionInfo(const LevelId& id) const { return TryGetRegionByIndex(id.region); }
  const RegionInfo* GetRegionByName(const std::string& name) const;
  const LocationInfo* TryGetLocationInfo(int region, int location) const;
  const LocationInfo* FindLocationInfo(const LevelId& id) const { return TryGetLocationInfo(id.region, id.location); }
  /// The first level of that very location; `LevelId::Unknown` when it is none of these.
  LevelId GetLocationFirstLevel(const LocationInfo& location) const;
  const ChapterInfo* FindChapterInfo(const LevelId& id) const;
  const ChapterInfo* FindChapterInfo(const LocationInfo* location, int chapter) const;
  /// Levels past the location's list are those of its last chapter, again and again.
  LevelInfo* FindLevelInfo(const LevelId& id) const;

  /// Whether there is such a location and it can be played.
  bool CheckLocationExists(int region, int location) const;
  /// The next location of the region, else the first of the next one; false when that cannot be played.
  bool TryGetNextLocationNum(int region, int location, int& nextRegion, int& nextLocation) const;
  /// The previous location of the region, else the last of the previous one; false when there is none.
  bool TryGetPrevLocationNum(int region, int location, int& previousRegion, int& previousLocation) const;
  LevelId GetMaxProgress() const;

  const BoosterInfo& GetBoosterInfo(BoosterName name) const;
  const SiblingOrderInfo* GetSiblingOrderInfo(const std::string& name) const { return siblingOrders.Find(name); }

  /// A feature without a lock is open. `ignoreFreshProgress` also counts a level that was only just reached.
  bool IsLocked(const std::string& lockName, bool ignoreFreshProgress = false) const;
  bool IsOnRateUsLevel() const;

 private:
  static ConfsHolder* current;
};

}  // namespace Corvane
