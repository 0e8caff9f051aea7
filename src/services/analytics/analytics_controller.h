#pragma once

#include <string>

#include "engine/base/ordered_map.h"
#include "engine/describe/value.h"

namespace Corvane {

/// Tells the makers what happens in the game: AnalyticsController::UpgradeBought({{"upgrade_id", name}, …}).
class AnalyticsController {
 public:
  using Parameters = engine::OrderedMap<std::string, engine::Value>;

  // Money and boosters
  static void GoldFlow(Parameters parameters) { SendCustomEvent("gold_flow", std::move(parameters)); }
  static void CrystalsFlow(Parameters parameters) { SendCustomEvent("crystals_flow", std::move(parameters)); }
  static void BoostersFlow(Parameters parameters) { SendCustomEvent("boosters_flow", std::move(parameters)); }
  static void TokensFlow(Parameters parameters) { SendCustomEvent("tokens_flow", std::move(parameters)); }

  // Upgrades
  static void UpgradeBought(Parameters parameters) { SendCustomEvent("upgrade_bought", std::move(parameters)); }
  static void UpgradeReceived(Parameters parameters) { SendCustomEvent("upgrade_received", std::move(parameters)); }
  static void UpgradeSpeedup(Parameters parameters) { SendCustomEvent("upgrade_speedup", std::move(parameters)); }

  // Levels
  static void LevelStarted(Parameters parameters) { SendCustomEvent("level_start", std::move(parameters)); }
  static void LevelWin(Parameters parameters) { SendCustomEvent("level_win", std::move(parameters)); }
  static void LevelLose(Parameters parameters) { SendCustomEvent("level_lose", std::move(parameters)); }
  static void LevelQuit(Parameters parameters) { SendCustomEvent("level_quit", std::move(parameters)); }
  static void LevelRageQuit(Parameters parameters) { SendCustomEvent("level_ragequit", std::move(parameters)); }
  static void LevelBoosters(Parameters parameters) { SendCustomEvent("level_boosters", std::move(parameters)); }
  static void LevelOrders(Parameters parameters) { SendCustomEvent("level_orders", std::move(parameters)); }
  static void LevelScores(Parameters parameters) { SendCustomEvent("level_scores", std::move(parameters)); }

  static void SendCustomEvent(const std::string& name, Parameters parameters);
};

}  // namespace Corvane
