/*
 * Reads from XML when players count as returned and what they get, and fills in the types that the
 * controller looks up without checking.
 */
#include "rewards/player_return/player_return_info.h"

#include <limits>

#include "engine/base/log.h"
#include "values/xml_utils.h"

namespace Corvane {

ReturnedPlayerInfo& ReturnedPlayerInfo::Load(pugi::xml_node node) {
  missingTime = XmlUtils::GetAttrValue(node, "missing_time", 0);
  firstLevel.LoadFromString(XmlUtils::GetAttrValue(node, "level_min", "0-0-0"));
  baseReward.Load(node.child("base_reward"));
  mainReward.Load(node.child("main_reward"));
  return *this;
}

PlayerReturnInfo& PlayerReturnInfo::Load(pugi::xml_node node) {
  additionalMissingTime = XmlUtils::GetAttrValue(node, "additional_missing_time", 0);
  players = XmlUtils::LoadNodeDict(node, "player", [](const std::string&) { return ReturnedPlayerInfo(); });
  ghost.Load(node.child("ghost"));
  for (const char* type : {"Bustler", "Unstable", "Mysterio"}) {
    if (players.Contains(type)) continue;
    engine::Log::Error("\"player_return\" has no player \"{}\", so nobody returns as one", type);
    players[type].firstLevel = LevelId(std::numeric_limits<int>::max(), 0, 0);
  }
  return *this;
}

}  // namespace Corvane
