#pragma once

#include <functional>
#include <optional>

#include "core/values/level_id.h"
#include "engine/time/date_time.h"

namespace Corvane {

/// What timers and configuration need to know of the running game. Each answer is given once, when the game starts, by
/// the controller that knows it; until then these hold.
struct GameAnswers {
  /// The game clock; nothing while its source has no time.
  std::function<std::optional<engine::UtcTime>()> interpolatedTime = [] { return std::nullopt; };
  std::function<std::optional<engine::LocalTime>()> timeZoneTime = [] { return std::nullopt; };
  /// Whether the clock's source has answered, with a time or without.
  std::function<bool()> isTimeSettled = [] { return false; };

  std::function<LevelId()> currentLevel = [] { return LevelId(); };
  std::function<bool(const LevelId&, bool ignoreFreshProgress)> isLevelReached = [](const LevelId&, bool) {
    return false;
  };

  static GameAnswers& Get() {
    static GameAnswers answers;
    return answers;
  }
};

}  // namespace Corvane
