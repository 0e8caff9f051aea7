#pragma once

#include <pugixml.hpp>
#include <string>
#include <vector>

#include "rewards/reward_content.h"

namespace Corvane {

/// From which level on a level has so many golden orders.
struct MilestoneConfig {
  int level = 0;
  int goldenOrdersCount = 0;

  MilestoneConfig& Load(pugi::xml_node node);
  void Save(pugi::xml_node element) const;
};

/// One streak of wins that a location offers. Level rewards and milestones are sorted by level.
class WinStreakConfig {
 public:
  struct LevelReward {
    int level = 0;
    RewardContent reward;

    LevelReward& Load(pugi::xml_node node);
    void Save(pugi::xml_node element) const;
  };

  int startLevel = 0;
  int endLevel = 0;  ///< The streak is won when the player arrives here.
  int initialGoldenOrders = 0;
  int timeMinutes = 0;
  std::string eventType = "Sports";
  std::string eventSubtype = "RhythmicGymnastics";
  RewardContent winReward, loseReward;
  std::vector<LevelReward> levelRewards;
  std::vector<MilestoneConfig> milestones;

  /// The last milestone reached at that level, -1 before the first.
  int GetMilestoneIndex(int level) const;
  const MilestoneConfig* GetMilestone(int level) const;
  bool IsMilestoneLevel(int level) const;
  int GetOrdersCount(int level) const;
  /// The reward of the last rewarded level up to that one; null before the first.
  const RewardContent* TryGetLevelReward(int level) const;

  WinStreakConfig& Load(pugi::xml_node node);
  void Save(pugi::xml_node element) const;
};

}  // namespace Corvane
