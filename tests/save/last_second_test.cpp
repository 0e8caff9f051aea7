/*
 * Performs one deed after another on a player and checks after each that it was saved within the
 * same frame and survives a restart. Three texts are compared: the state in memory, the file on
 * the disk, and the state that a restarted game would write.
 */
#include <functional>

#include "events/event_manager.h"
#include "events/level_events.h"
#include "rewards/reward_content.h"
#include "support/player_test.h"
#include "support/quiet_test.h"
#include "upgrades/upgrades_controller.h"
#include "values/xml_utils.h"

namespace Corvane {
namespace {

/// Whatever happens to the player is on the disk after the same frame, as it is in the game.
class LastSecond : public PlayerTest {
 protected:
  // Gives the whole root element as text, so a difference in any controller shows up and not only
  // in the one concerned.
  static std::string Saved() {
    XmlDocument document = XmlUtils::LoadXmlDocumentFromSave("save.xml", true);
    return document ? Written(document->child("root")) : "nothing";
  }
};

TEST_F(LastSecond, IsSaved) {
  int coins = 0;
  const FlowMessage gift{"gift"};
  UpgradeShop::Item sofa;
  sofa.Name = "sofa";
  sofa.tiers = {{.PriceCoins = 10, .DeliveryTime = 5}};
  // The order matters, since deeds build on earlier ones: the chest comes from the won level, the
  // crystals are there before they are spent, the sofa is ordered before its delivery is hastened
  // and unpacked, and rockets come before one is used.
  const std::pair<const char*, std::function<void()>> deeds[] = {
      {"a level is won", [&] { Win(1); }},
      {"a chest is taken", [&] { Chest().GainReward(); }},
      {"the day's gift is taken", [&] { Bonus().GainBonus(0); }},
      {"a level begins", [&] { Lives().DropLive(); }},
      {"a level is lost", [&] { Progress().LoseLevel(); }},
      {"a level pays", [&] { Balance().AddCoins(30, {"win"}); }},
      {"coins are spent", [&] { Balance().RemoveCoins(30, {"upgrade"}); }},
      {"an upgrade is ordered",
       [&] {
         Progress().Upgrades()->GetUpgradeData(sofa);
         Progress().Upgrades()->RaiseTier("sofa", sofa.tiers[0]);
       }},
      {"crystals come", [&] { Balance().AddCryst(30, gift); }},
      {"crystals are spent", [&] { Balance().RemoveCryst(5, {"upgrade"}); }},
      {"crystals hasten a delivery", [&] { Progress().Upgrades()->PayoffTimer("sofa"); }},
      {"a delivery is unpacked", [&] { Progress().Upgrades()->CleanFinishedUpgrades(); }},
      {"a life comes", [&] { Lives().AddLive(); }},
      {"a hotel pays", [&] { EXPECT_TRUE(Progress().Incomes().TryGetIncome(0, 0, coins)); }},
      {"boosters come", [&] { Boosters().AddBooster(BoosterName::Rocket, 3, gift); }},
      {"a free booster comes", [&] { Boosters().AddFreeBooster(BoosterName::SuperStaff); }},
      {"a booster is spent", [&] { Boosters().TrySpendBooster(BoosterName::Rocket); }},
      {"tokens come", [&] { Boosters().AddTokens(BoosterName::Rocket, 3, gift); }},
      {"a buff begins", [&] { Buffs().AddBuff(BuffName::Immortality, 60); }},
  };
  // Empty for the first deed; afterwards it holds the state as reloaded.
  std::string before;
  for (const auto& [what, deed] : deeds) {
    deed();
    // The one frame that the deed is given. No SaveInstant follows, so Update alone has to start
    // the write.
    state->Update();
    const std::string now = Written(state->GenerateStateXmlDoc()->child("root"));
    // Guards the test itself: a deed that changed nothing would pass the other checks without
    // proving anything.
    EXPECT_NE(now, before) << what;
    state.reset();  // Nothing is saved any more, but a write that has begun ends.
    EXPECT_EQ(Saved(), now) << what;
    Restart();
    before = Written(state->GenerateStateXmlDoc()->child("root"));
    // Loading and writing again must give the same text, so nothing is lost or altered on the way
    // in.
    EXPECT_EQ(before, now) << what;
  }
}

}  // namespace
}  // namespace Corvane
