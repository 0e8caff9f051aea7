#pragma once

#include <pugixml.hpp>
#include <string>

#include "configuration/level_id.h"
#include "engine/base/ordered_map.h"
#include "rewards/reward_content.h"

namespace Corvane {

/// How far a returning player had come.
enum class ReturnedPlayerType { None, Bustler, Unstable, Mysterio, Ghost };

/// What a returning player of one type gets, and after how many days away.
struct ReturnedPlayerInfo {
  int missingTime = 0;
  LevelId firstLevel;
  RewardContent baseReward, mainReward;

  ReturnedPlayerInfo& Load(pugi::xml_node node);
};

struct PlayerReturnInfo {
  /// By the type's name. Bustler, Unstable and Mysterio are always there; one that the file lacks is out of reach.
  engine::OrderedMap<std::string, ReturnedPlayerInfo> players;
  ReturnedPlayerInfo ghost;
  int additionalMissingTime = 0;  ///< Days on top, from the second return on.

  PlayerReturnInfo& Load(pugi::xml_node node);
};

}  // namespace Corvane
