/*
 * Reads a reward from XML, writes it back and pays it out, checking that the entries keep their
 * order throughout. Payment goes to a journal that notes each call as a line of text, so amounts,
 * sources and order are compared in one go.
 */
#include "meta/rewards/reward_content.h"

#include "core/core_test.h"
#include "engine/base/format.h"

namespace Corvane {

/// Writes down what it is asked to pay.
class RewardJournal : public RewardPayer {
 public:
  std::vector<std::string> entries;

  void AddCoins(int count, const std::string& source, const std::string&) override { Add("coins", count, source); }
  void AddCryst(int count, const std::string& source, const std::string&) override { Add("crystals", count, source); }
  void AddBooster(BoosterName name, int count, const std::string& source, const std::string&) override {
    Add(engine::EnumName(name), count, source);
  }
  void AddTokens(BoosterName name, int count, const std::string& source, const std::string&) override {
    Add(engine::EnumName(name) + "Tokens", count, source);
  }
  // Buffs are paid in seconds and come without a source, hence the dash.
  void AddBuff(BuffName name, int seconds) override { Add(engine::EnumName(name), seconds, "-"); }

 private:
  void Add(const std::string& what, int count, const std::string& source) {
    entries.push_back(engine::Format("{0} {1} {2}", what, count, source));
  }
};

TEST(RewardContent, IsReadWrittenAndPaidInItsOrder) {
  // Names match in either case, and spaces around a number are ignored. The second coins entry
  // replaces the first, giving 50 in the first place; "abc" is no number, so the rocket is
  // dropped. The unknown hat survives saving but pays nothing.
  const Xml xml(
      "<reward level='3' active='True'><Coins>100</Coins><rocket>abc</rocket><rockettokens> 3 </rockettokens>"
      "<hat>1</hat><coins>50</coins><immortality>3600</immortality><superstaff>2</superstaff></reward>");
  ProgressRewardInfo reward;
  reward.Load(xml);
  EXPECT_EQ(reward.level, 3);
  EXPECT_TRUE(reward.active);
  EXPECT_EQ(reward.content.Coins(), 50);
  EXPECT_EQ(reward.content.Crystals(), 0);
  EXPECT_EQ(reward.content.Tokens(), (std::vector<std::pair<BoosterName, int>>{{BoosterName::Rocket, 3}}));
  EXPECT_EQ(reward.content.GetToken(BoosterName::Rocket), 3);

  Xml saved("<reward/>");
  reward.Save(saved);
  EXPECT_EQ(Written(saved),
            "<reward level=\"3\" active=\"True\"><coins>50</coins><rockettokens>3</rockettokens><hat>1</hat>"
            "<immortality>3600</immortality><superstaff>2</superstaff></reward>");

  // Without a payer the reward refuses to be applied. Creating the journal is enough to provide
  // one, so this check has to come before it.
  EXPECT_THROW(reward.content.ApplyReward("present"), std::logic_error);
  RewardJournal journal;
  reward.content.ApplyReward("present");
  EXPECT_EQ(journal.entries, (std::vector<std::string>{"coins 50 present", "RocketTokens 3 present",
                                                       "Immortality 3600 -", "SuperStaff 2 present"}));
}

}  // namespace Corvane
