/*
 * Wins levels through the shared player fixture and checks that a chapter's chest is kept over a
 * restart, is paid once, and is paid out when the next one takes its place.
 */
#include "support/player_test.h"

namespace Corvane {
namespace {

/// The first chapter has a chest at its first level and the big one at its second.
using ChapterChestTest = PlayerTest;

TEST_F(ChapterChestTest, WaitsUntilItIsTakenAndPaysOnce) {
  EXPECT_FALSE(Chest().GetRewardInfo()) << "a new player has won nothing";
  Win(1);
  Restart();
  EXPECT_TRUE(Chest().IsRewardTime());
  EXPECT_FALSE(Chest().IsBig());
  const int coins = Balance().Coins();
  Chest().GainReward();
  Chest().GainReward();
  Restart();
  Chest().GainReward();
  // GainReward was called three times, once after a restart, yet a single payment of 50 arrives,
  // so the saved state has to remember that the chest is taken.
  EXPECT_EQ(Balance().Coins(), coins + 50);
  EXPECT_FALSE(Chest().IsRewardTime());
}

TEST_F(ChapterChestTest, PaysWhatWasAddedAndLeavesTheChapterAsItIs) {
  Win(1);
  const int coins = Balance().Coins();
  Win(1);
  EXPECT_EQ(Balance().Coins(), coins + 50) << "the next chest takes the place of one that nobody opened";
  EXPECT_TRUE(Chest().IsBig());
  // The won bundle is changed in place. The empty token list further down shows that the chapter's
  // own definition did not change with it.
  Chest().GetRewardInfo()->content.SetToken(BoosterName::SuperStaff, 4);
  Restart();
  Chest().GainReward();
  EXPECT_EQ(Balance().Cryst(), 3);
  EXPECT_EQ(Boosters().GetBoosterCount(BoosterName::Rocket), 1);
  EXPECT_EQ(Boosters().GetTokensCount(BoosterName::SuperStaff), 4);

  Progress().DebugSetLevel({0, 0, 1});
  Win(1);
  EXPECT_TRUE(Chest().IsRewardTime());
  EXPECT_TRUE(Chest().GetRewardInfo()->content.Tokens().empty());
  Win(1);
  EXPECT_FALSE(Chest().IsRewardTime()) << "this chapter has no chests";
  TakeComplaints();
}

}  // namespace
}  // namespace Corvane
