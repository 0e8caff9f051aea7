#pragma once

#include <memory>
#include <pugixml.hpp>

#include "configuration/level_id.h"
#include "engine/time/date_time.h"
#include "streak/win_streak_config.h"

namespace Corvane {

/// Everything from `TimeOver` on is an ended streak whose reward waits.
enum class StreakState {
  Inactive,  ///< There is none, or it pauses while the player is on another location.
  InProgress,
  TimeOver,
  Lose,
  Win
};

/// What is saved of the win streak.
struct WinStreakState {
  LevelId streakStartLevel = LevelId::Unknown;  ///< Unknown when there is no streak.
  std::shared_ptr<WinStreakConfig> activeStreakConfig;
  StreakState currentStreakState = StreakState::Inactive;
  engine::UtcTime streakStartDate = engine::EarliestDate<engine::UtcTime>;
  bool levelInProgress = false;
  bool streakStartAvailableOnLevel = false;  ///< The last level was won, so a streak may begin on the current one.
  bool levelTutorShown = false;

  /// What the node lacks of the start level and the configuration stays as it is.
  WinStreakState& Load(pugi::xml_node node);
  void Save(pugi::xml_node element) const;
};

}  // namespace Corvane
