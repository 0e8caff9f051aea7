#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "configuration/level_id.h"
#include "engine/time/date_time.h"
#include "platform/store/product.h"

namespace Corvane {

/// What timers, configuration and save files need to know of the game around them. Each answer is given once, when the
/// game starts, by whoever knows it; until then these hold.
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

  /// Empty until the player has told it.
  std::function<std::string()> playerName = [] { return std::string(); };

  /// The store's catalogue.
  std::function<std::vector<Product>()> products = [] { return std::vector<Product>(); };
  /// The localisation's terms of a category, such as "Cheaters/1234".
  std::function<std::vector<std::string>(const std::string& category)> termsOfCategory = [](const std::string&) {
    return std::vector<std::string>();
  };

  static GameAnswers& Get() {
    static GameAnswers answers;
    return answers;
  }
};

}  // namespace Corvane
