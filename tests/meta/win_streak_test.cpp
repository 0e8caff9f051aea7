/*
 * Checks a win-streak configuration read from XML, and the saving and loading of a streak's state.
 * The first test asks about levels on and between the thresholds. The second saves a state, loads
 * it into a fresh object, saves that again and compares both texts, so a written field that
 * loading drops shows as a difference.
 */
#include "core/core_test.h"
#include "meta/win_streak/win_streak_state.h"

namespace Corvane {

TEST(WinStreakConfig, CountsTheLastMilestoneAndRewardReached) {
  WinStreakConfig config;
  // The rewards stand in the order 8, 3, 5 and the milestones 7, 4, so the answers are right only
  // if levels decide and not places in the XML. Level 6 gets the reward of 5, the 2 orders of
  // milestone 4, and index 0.
  config.Load(
      Xml("<s initial_orders='1'><level_rewards><reward level='8'><coins>8</coins></reward>"
          "<reward level='3'><coins>3</coins></reward><reward level='5'><coins>5</coins></reward></level_rewards>"
          "<milestones><milestone level='7' orders='3'/><milestone level='4' orders='2'/></milestones></s>"));
  struct {
    int level, orders, reward, milestone;
    bool isMilestone;
  } cases[] = {{2, 1, 0, -1, false}, {4, 2, 3, 0, true}, {6, 2, 5, 0, false}, {7, 3, 5, 1, true}, {9, 3, 8, 1, false}};
  for (const auto& [level, orders, coins, milestone, isMilestone] : cases) {
    EXPECT_EQ(config.GetOrdersCount(level), orders) << level;
    const RewardContent* reward = config.TryGetLevelReward(level);
    EXPECT_EQ(reward ? reward->Coins() : 0, coins) << level;
    EXPECT_EQ(config.GetMilestoneIndex(level), milestone) << level;
    EXPECT_EQ(config.IsMilestoneLevel(level), isMilestone) << level;
  }
}

TEST(WinStreakState, ComesBackAsItWasSaved) {
  auto config = std::make_shared<WinStreakConfig>();
  config->endLevel = 7;
  config->winReward.content["coins"] = 5;
  // 1LL << 32 seconds does not fit into 32 bits: cut to that width it would come back as 0.
  WinStreakState state{LevelId(0, 1, 4), config, StreakState::Lose, engine::UtcTime(std::chrono::seconds(1LL << 32))};
  state.levelTutorShown = true;
  const Xml saved, again;
  state.Save(saved);
  WinStreakState loaded;
  loaded.Load(saved).Save(again);
  EXPECT_EQ(Written(again), Written(saved));
  EXPECT_EQ(loaded.streakStartDate, state.streakStartDate) << "also after 2038";
  EXPECT_EQ(loaded.activeStreakConfig->winReward.Coins(), 5);
  // A state number that is unknown falls back to Inactive.
  EXPECT_EQ(WinStreakState().Load(Xml("<e state='99'/>")).currentStreakState, StreakState::Inactive);
}

}  // namespace Corvane
