/*
 * Reads and writes the saved state of a win streak as attributes and child nodes of one XML
 * element, with the same names both ways.
 */
#include "streak/win_streak_state.h"

#include "values/time_utils.h"
#include "values/xml_utils.h"

namespace Corvane {

using XmlUtils::AddAttrValue;
using XmlUtils::GetAttrValue;

WinStreakState& WinStreakState::Load(pugi::xml_node node) {
  streakStartDate = GetAttrValue(node, "streak_start_time", engine::UtcTime());
  streakStartAvailableOnLevel = GetAttrValue(node, "streak_start_available", false);
  const int state = GetAttrValue(node, "state", 0);
  // Only 1 to 4 are taken as they are; 0, 5 or -1 give `Inactive`. The save holds the plain
  // number, so a change in the order of `StreakState` would change what old saves mean.
  currentStreakState = state > 0 && state <= int(StreakState::Win) ? StreakState(state) : StreakState::Inactive;
  levelTutorShown = GetAttrValue(node, "level_tutor_shown", false);
  streakStartLevel = XmlUtils::LoadFromXPath(node, "streak_start_level", streakStartLevel);
  // A new object is filled and then put in place, so whoever shares the former configuration keeps
  // it unchanged.
  if (pugi::xml_node streak = node.child("active_streak")) {
    auto config = std::make_shared<WinStreakConfig>();
    config->Load(streak);
    activeStreakConfig = config;
  }
  levelInProgress = GetAttrValue(node, "level_in_progress", false);
  return *this;
}

void WinStreakState::Save(pugi::xml_node element) const {
  AddAttrValue(element, "level_in_progress", levelInProgress);
  AddAttrValue(element, "streak_start_time", TimeUtils::GetTimeStampSec(streakStartDate));
  AddAttrValue(element, "streak_start_available", streakStartAvailableOnLevel);
  AddAttrValue(element, "state", int(currentStreakState));
  AddAttrValue(element, "level_tutor_shown", levelTutorShown);
  XmlUtils::SaveToNewChild(element, "streak_start_level", streakStartLevel);
  if (activeStreakConfig) XmlUtils::SaveToNewChild(element, "active_streak", *activeStreakConfig);
}

}  // namespace Corvane
