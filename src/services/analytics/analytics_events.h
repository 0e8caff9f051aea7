#pragma once

#include "platform/analytics.h"

namespace Corvane {

// Each event of the game has a name, is called like a function and takes its own ways to the services:
//   AnalyticsController::UpgradeBought({{Parameter::UpgradeId, key}, {Parameter::UpgradeTier, tier}});

/// Goes to all services, with the player's region and level.
struct AnalyticsEvent {
  const char* name;
  void operator()(Analytics::Parameters parameters = {}) const;
};

/// A level's beginning or end, with what the player owns then. The engine's service has names of its own for these.
struct AnalyticsLevelEvent {
  const char* name;
  const char* engineName;
  void operator()(Analytics::Parameters parameters) const;
};

}  // namespace Corvane
