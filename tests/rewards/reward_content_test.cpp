/*
 * Takes one reward through its whole life: read from XML, written back, paid to a player and found
 * again after a restart.
 */
#include "rewards/reward_content.h"

#include "support/player_test.h"
#include "support/quiet_test.h"

namespace Corvane {

using RewardContentTest = PlayerTest;

TEST_F(RewardContentTest, IsReadWrittenAndPaid) {
  // Names are read without regard to case, and the later 50 coins replace the 100. The unreadable
  // rocket count is dropped, blanks around 13 are ignored, and the unknown hat is kept and written
  // back.
  const Xml xml(
      "<reward level='3' active='True'><Coins>100</Coins><rocket>abc</rocket><rockettokens> 13 </rockettokens>"
      "<hat>1</hat><coins>50</coins><immortality>3600</immortality><superstaff>2</superstaff></reward>");
  ProgressRewardInfo reward;
  reward.Load(xml);
  EXPECT_EQ(reward.level, 3);
  EXPECT_TRUE(reward.active);
  EXPECT_EQ(reward.content.Coins(), 50);
  EXPECT_EQ(reward.content.Crystals(), 0);
  EXPECT_EQ(reward.content.Tokens(), (std::vector<std::pair<BoosterName, int>>{{BoosterName::Rocket, 13}}));
  EXPECT_EQ(reward.content.GetToken(BoosterName::Rocket), 13);

  Xml saved("<reward/>");
  reward.Save(saved);
  EXPECT_EQ(Written(saved),
            "<reward level=\"3\" active=\"True\"><coins>50</coins><rockettokens>13</rockettokens><hat>1</hat>"
            "<immortality>3600</immortality><superstaff>2</superstaff></reward>");

  reward.content.ApplyReward({"present"});
  state->Update();
  EXPECT_TRUE(state->SaveInstant());
  Restart();
  EXPECT_EQ(Balance().Coins(), 150);
  EXPECT_EQ(Balance().Cryst(), 1);
  EXPECT_EQ(Boosters().GetBoosterCount(BoosterName::SuperStaff), 2);
  EXPECT_EQ(Boosters().GetBoosterCount(BoosterName::Rocket), 1);
  // Ten of the 13 tokens became the one rocket counted above, and three are left.
  EXPECT_EQ(Boosters().GetTokensCount(BoosterName::Rocket), 3);
  EXPECT_EQ(Buffs().BuffTimer(BuffName::Immortality), TimeDelta::FromHours(1));
}

}  // namespace Corvane
