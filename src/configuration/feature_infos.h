#pragma once

#include <pugixml.hpp>
#include <string>
#include <vector>

#include "configuration/level_id.h"
#include "engine/time/date_time.h"
#include "rewards/reward_content.h"

namespace Corvane {

struct BoosterInfo {
  std::string name;
  int price = 500;
  int packAmount = 5;

  BoosterInfo& Load(pugi::xml_node node);
};

struct SiblingOrderInfo {
  std::string name;
  int order = 0;

  SiblingOrderInfo& Load(pugi::xml_node node);
};

/// A feature that is closed until the player reaches a level.
struct LocksInfo {
  std::string name;
  LevelId level;

  LocksInfo& Load(pugi::xml_node node);
};

struct LockNames {
  static constexpr const char* SecondChance = "SecondChance";
};

/// Its dates are read on the player's own clock.
struct HolidayInfo {
  std::string name;
  bool active = false;
  engine::LocalTime start = engine::EarliestDate<engine::LocalTime>;
  engine::LocalTime end = engine::EarliestDate<engine::LocalTime>;
  LevelId lockedUntil;

  HolidayInfo& Load(pugi::xml_node node);
};

/// What events about holidays carry.
struct HolidayEventStruct {
  bool isGoing = false;
  const HolidayInfo* holidayInfo = nullptr;
};

struct DailyBonusInfo {
  std::vector<ProgressRewardInfo> rewards;

  DailyBonusInfo& Load(pugi::xml_node node);
};

}  // namespace Corvane
