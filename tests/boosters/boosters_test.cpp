/*
 * Plays through the life of boosters: tokens turn into them, they are switched on before a level
 * and spent by it, and timed buffs switch them on without using up the stock. The fixture
 * subscribes to Booster_Spent and gathers the names in one string, which PlayLevel() returns.
 * Restart() in between shows what survives in the saved state.
 */
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/meta_events.h"
#include "support/player_test.h"

namespace Corvane {
namespace {

using enum BoosterName;

class BoostersTest : public PlayerTest {
 protected:
  BoostersTest() { EventManager::Subscribe(this, &BoostersTest::OnSpent); }
  // The subscription holds a pointer to this fixture, so it has to end before the fixture does.
  ~BoostersTest() override { EventManager::Drop(this); }
  void OnSpent(const Booster_Spent& event) { spent += engine::EnumName(event.BoosterName) + " "; }
  // Clears the record first, so the result names just what this level spent, each name followed by
  // a space; an empty string means that nothing was.
  std::string PlayLevel() {
    spent.clear();
    Boosters().SpendActiveBoosters();
    EventManager::Fire(Level_End{true, false});
    return spent;
  }

  const FlowMessage gift{"gift"};
  std::string spent;
};

TEST_F(BoostersTest, TokensFillUpIntoBoosters) {
  Boosters().AddTokens(SuperStaff, 8, gift);
  EXPECT_EQ(Boosters().GetBoosterCount(SuperStaff), 0);
  // Ten tokens make a booster: 8 give none, and 8 + 25 = 33 give three with 3 tokens left over.
  Boosters().AddTokens(SuperStaff, 25, gift);
  Restart();
  EXPECT_EQ(Boosters().GetBoosterCount(SuperStaff), 3);
  EXPECT_EQ(Boosters().GetTokensCount(SuperStaff), 3);
  EXPECT_TRUE(Boosters().IsTokensAvailable(SuperStaff));
  EXPECT_FALSE(Boosters().IsTokensAvailable(Rocket));
}

TEST_F(BoostersTest, AreSwitchedOnBeforeALevelAndSpentByIt) {
  EXPECT_FALSE(Boosters().ActivateBooster(SuperStaff)) << "there is none";
  for (BoosterName name : {SuperStaff, DoubleIncome, Rocket}) Boosters().AddBooster(name, 1, gift);
  EXPECT_TRUE(Boosters().ActivateBooster(SuperStaff));
  EXPECT_TRUE(Boosters().ActivateBooster(DoubleIncome));
  EXPECT_FALSE(Boosters().ActivateBooster(Rocket)) << "used while playing";
  // Switched off again before the level, DoubleIncome is not spent, so SuperStaff stands alone in
  // the record.
  Boosters().DeactivateBooster(DoubleIncome);
  EXPECT_EQ(PlayLevel(), "SuperStaff ");
  EXPECT_EQ(PlayLevel(), "");
  EXPECT_TRUE(Boosters().TrySpendBooster(Rocket));
  EXPECT_FALSE(Boosters().TrySpendBooster(Rocket));
  EXPECT_EQ(Boosters().GetActivatedBoostersPerLevel().At("Rocket"), 1);

  // A free booster lasts for one level: it is reported as spent like an owned one, and afterwards
  // there is nothing left to switch on.
  Boosters().AddFreeBooster(SuperStaff);
  EXPECT_TRUE(Boosters().ActivateBooster(SuperStaff));
  EXPECT_EQ(PlayLevel(), "SuperStaff ");
  EXPECT_FALSE(Boosters().ActivateBooster(SuperStaff));
}

TEST_F(BoostersTest, ABuffMakesItsBoosterWorkByItself) {
  int ended = 0;
  struct Ear {
    int& ended;
    void Hear(const Buff_HadSet& event) { ended += !event.IsAvailable; }
  } ear{ended};
  EventManager::Subscribe(&ear, &Ear::Hear);
  Boosters().AddBooster(DoubleIncome, 1, gift);
  Buffs().AddBuff(BuffName::AutoDoubleIncome, 100);
  Noon(50);
  // Time adds up: after 50 of the 100 seconds 50 are left, and 600 more make 650. The buff then
  // ends at second 700, so Noon(701) is just past it.
  Buffs().AddBuff(BuffName::AutoDoubleIncome, 600);
  EXPECT_EQ(Buffs().BuffTimer(BuffName::AutoDoubleIncome), TimeDelta::FromSec(650));
  for (int i = 0; i < 2; ++i) {
    // The level reports the booster as spent, yet the buff stands in for it: the stock is still 1
    // after both levels.
    EXPECT_NE(PlayLevel(), "");
    EXPECT_TRUE(Boosters().IsBoosterActive(DoubleIncome));
  }
  Restart();
  EXPECT_TRUE(Boosters().IsBoosterActive(DoubleIncome));
  EXPECT_EQ(Boosters().GetBoosterCount(DoubleIncome), 1);
  Noon(701);
  // Several updates follow the end, but it must be announced once, which is why ended is compared
  // with exactly 1.
  for (int i = 0; i < 3; ++i) state->Update();
  EXPECT_FALSE(Boosters().IsBoosterActive(DoubleIncome));
  EXPECT_EQ(ended, 1);

  Buffs().AddBuff(BuffName::AutoSuperStaff, 3600);
  Boosters().ActivateBooster(DoubleIncome);
  // The buff began at second 701, so noon lies before its start and ends it, although its 3600
  // seconds are not over.
  Noon(0);
  for (int i = 0; i < 3; ++i) state->Update();
  EXPECT_FALSE(Boosters().IsBoosterActive(SuperStaff)) << "the clock was set back";
  EXPECT_TRUE(Boosters().IsBoosterActive(DoubleIncome)) << "other boosters stay switched on";
  EXPECT_EQ(ended, 2);
  // The ear lives on this function's stack and must be dropped before it goes.
  EventManager::Drop(&ear);
}

}  // namespace
}  // namespace Corvane
