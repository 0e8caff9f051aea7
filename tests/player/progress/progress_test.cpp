/*
 * Checks how finished levels lead through locations and regions, what they unlock, what hotels
 * earn and how old or damaged saves are read. Winning only counts up the level in the current
 * location, and the move to the next one waits for a restart after the chest has been taken. Coins
 * belong to regions, so the balance shown changes with the region the player is in.
 */
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/meta_events.h"
#include "support/player_test.h"
#include "upgrades/upgrades_controller.h"

namespace Corvane {
namespace {

using ProgressTest = PlayerTest;

TEST_F(ProgressTest, LeadsThroughTheLocationsAndKeepsWhatWasReached) {
  EXPECT_EQ(Progress().CurrentLocation()->name, "Pier");
  EXPECT_EQ(Balance().Coins(), 100);
  // The next location is not open yet, so the call changes nothing and only leaves a complaint.
  Progress().SetCurrentLocation(0, 1);
  EXPECT_EQ(TakeComplaints(), "Can't set location, it's not ready! Region: 0, location: 1\n");

  Progress().LoseLevel();
  Progress().LoseLevel();
  EXPECT_EQ(Progress().FailCount(), 2);
  // Two wins finish the first location and clear the failures. Level 2 then stands for "all done
  // here" until the player moves on.
  Win(2);
  EXPECT_EQ(Progress().FailCount(), 0);
  EXPECT_EQ(Progress().LevelId(), LevelId(0, 0, 2)) << "nobody is moved in the middle of the game";
  EXPECT_TRUE(Progress().NewLocation());
  Restart();
  EXPECT_EQ(Progress().LevelId(), LevelId(0, 0, 2)) << "nor past a chest that still waits";
  Chest().GainReward();
  Restart();
  EXPECT_EQ(Progress().LevelId(), LevelId(0, 1, 0));
  EXPECT_EQ(Progress().OpenHotelsCount(), 2);

  Progress().SetCurrentLocation(0, 0);
  // A finished location keeps its level when the player goes back to it.
  EXPECT_EQ(Progress().LevelId(), LevelId(0, 0, 2));
  EXPECT_FALSE(Progress().NewLocation()) << "it was visited";
  std::string changes;
  struct Ear {
    std::string& heard;
    void Hear(const Region_Changed& event) {
      heard += event.OldRegionInfo->name + ">" + event.NewRegionInfo->name + " " + std::to_string(Coins()) + " ";
    }
    // Asked while the event is being told: the 500 starting coins of the new region must already
    // be there for listeners.
    static int Coins() { return ProgressController::Instance()->GetCoinsFrom(1); }
  } ear{changes};
  EventManager::Subscribe(&ear, &Ear::Hear);
  Progress().SetCurrentLocation(1, 0);
  EventManager::Drop(&ear);
  EXPECT_EQ(changes, "Coast>Hills 500 ") << "the last level of its last chapter is its first";
  Progress().LoseLevel();
  Restart();
  EXPECT_EQ(Progress().LastLocationName(), "Lodge");
}

TEST_F(ProgressTest, OpensWhatALevelUnlocksWhenTheNextOneStarts) {
  Progress().CompleteLevel();
  Progress().CompleteLevel();
  // While this flag is set, what the last level unlocked stays locked. The second argument of
  // IsLocked looks past that delay.
  Progress().levelJustCompleted.Set(true);
  const ConfsController& confs = *ConfsController::Instance();
  EXPECT_FALSE(confs.IsLocked("MainMenu"));
  EXPECT_TRUE(confs.IsLocked("Rocket"));
  EXPECT_FALSE(confs.IsLocked("Rocket", true));
  EXPECT_TRUE(Progress().levelJustCompleted.PlayButton.Take());
  // Take gives the mark away once, so the second call finds nothing.
  EXPECT_FALSE(Progress().levelJustCompleted.PlayButton.Take());
  Progress().levelJustCompleted.Set(false);
  EXPECT_FALSE(confs.IsLocked("Rocket"));
}

TEST_F(ProgressTest, EachHotelEarnsForItsOwnRegion) {
  int coins = 0;
  Progress().DebugSetLevel({1, 0, 0});
  // Starting in the second region counts both hotels of the first as open, plus its own first one.
  EXPECT_EQ(Progress().OpenHotelsCount(), 3);
  EXPECT_FALSE(Progress().Incomes().IsNotificationOn()) << "only the furthest region counts";
  EXPECT_TRUE(Progress().Incomes().TryGetIncome(0, 0, coins));
  EXPECT_EQ(coins, 60);
  // The 60 coins go to the region of the hotel, 100 + 60, while the balance still shows the 500 of
  // the current region.
  EXPECT_EQ(Progress().GetCoinsFrom(0), 160);
  EXPECT_EQ(Balance().Coins(), 500);
  // The waiting time has to come out of the save and not out of memory.
  Restart();
  for (const auto& [seconds, ready] : {std::pair(0, false), {14401, false}, {14402, true}}) {
    Noon(seconds);
    EXPECT_EQ(Progress().Incomes().TryGetIncome(0, 0, coins), ready) << seconds;
    // A refused income sets coins to 0, so the 60 of an earlier success cannot be taken for a new
    // one.
    EXPECT_EQ(coins, ready ? 60 : 0);
  }
  EXPECT_TRUE(Progress().Incomes().IsNotificationOn());
  EXPECT_FALSE(Progress().Incomes().TryGetIncome(0, 7, coins));
}

/// What players of other versions, or a damaged disk, left behind.
TEST_F(ProgressTest, MakesTheBestOfOldSaves) {
  // A region that is absent starts with its initial coins, 100 or 500, but one that is there
  // without coins has 0. Negative coins and levels become 0, and a level of 2147483647 is cut to
  // 1'000'000. Where all locations of a region are finished, the player goes on in the next
  // region.
  const struct {
    const char* progress;
    LevelId level;
    int coins;
  } cases[] = {
      {"", {0, 0, 0}, 100},
      {"<region name='Coast' coins='7'/>", {0, 0, 0}, 7},
      {"<region name='Coast' coins='-7'><location name='Pier' region='9' level='-3'/></region>", {0, 0, 0}, 0},
      {"<region coins='7'><location level='1'/><location level='4'/><location level='2'/></region>", {1, 0, 0}, 500},
      {"<region><location/></region><region><location level='2147483647'/></region>", {1, 0, 1'000'000}, 0},
      {"<region coins='7'><location level='1'/></region><region coins='8'><location/></region><region/>",
       {1, 0, 0},
       8}};
  for (const auto& [progress, level, coins] : cases) {
    pugi::xml_document document;
    // Every case says region 5, yet none of the expected levels lies there, so a wrong number here
    // must not decide.
    document.load_string(("<progress region='5'>" + std::string(progress) + "</progress>").c_str());
    // Starts each case from a fresh state, so that nothing of the one before is left.
    state->Reload();
    TakeComplaints();
    Progress().Load(document.document_element());
    // Runs after Load, and the level and balance are looked at only when both are done.
    Progress().PostLoad();
    EXPECT_EQ(Progress().LevelId(), level) << progress;
    EXPECT_EQ(Balance().Coins(), coins) << progress;
  }
}

TEST_F(ProgressTest, GoesOnFromTheStateOfAnOldVersion) {
  // The location has level 77 but inner_level 1, and the latter is what counts. The booster bears
  // an old name and has to arrive as SuperStaff.
  XmlDocument old = std::make_unique<pugi::xml_document>();
  old->load_string(R"(<root version="5"><balance cryst="9"/><lives lives="2"/>
    <boosters><booster name="SuperBellboy" count="2"/></boosters>
    <progress inner_level="1"><region name="Coast" coins="70">
      <location name="Pier" level="77" inner_level="1" fail_count="3" start_time_income="1" delta_time_income="1000">
        <upgrade name="desk" tier="1"/></location></region></progress></root>)");
  EXPECT_TRUE(state->TakeState(old));
  TakeComplaints();
  EXPECT_EQ(Progress().LevelId(), LevelId(0, 0, 1));
  EXPECT_EQ(Progress().FailCount(), 3);
  EXPECT_TRUE(Progress().Upgrades()->CheckUpgradeReceived("desk"));
  EXPECT_EQ(Balance().Coins(), 70);
  EXPECT_EQ(Balance().Cryst(), 9);
  EXPECT_EQ(Lives().Lives(), 2);
  EXPECT_EQ(Boosters().GetBoosterCount(BoosterName::SuperStaff), 2);
}

}  // namespace
}  // namespace Corvane
