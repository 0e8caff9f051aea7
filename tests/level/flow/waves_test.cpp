/*
 * Checks when the waves of a level let guests in. Each test writes small behaviour trees and a
 * Waves element as XML, begins a level with it, lets time pass and counts the guests present. The
 * trees keep guests in place until an event is sent, so the count changes only when a wave brings
 * somebody or the test makes somebody go. Later tests cover tables and stations, where guests with
 * wishes are served or give up.
 */
#include "level/flow/waves.h"

#include "engine/animation/rig_player.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/level_test.h"
#include "level/orders/order_asset.h"
#include "level/rooms/seat_pool.h"

namespace Corvane {
namespace {

class WavesTest : public LevelTest {
 protected:
  WavesTest() {
    // A guest with this tree stays until "go" is sent, then is evicted and destroyed. The declared
    // variables are there for the waves to fill in.
    File("stay.xml", R"(<tree><variable name="wishes" type="order"/><variable name="orders" type="int"/>
      <variable name="checkIn" type="order"/>
      <WaitForEvent eventName="go"/><EvictGuest/><Destroy/></tree>)");
    File("visit.xml", "<tree><WaitForEvent eventName='never'/></tree>");
  }
  static std::vector<Guest*> Guests() { return engine::AtWork<Guest>::All(); }
  // Waits add up within a test: GuestsAfter(9) followed by GuestsAfter(3) looks at second 12, not
  // at second 3.
  size_t GuestsAfter(float seconds) {
    Wait(seconds);
    return Guests().size();
  }
};

TEST_F(WavesTest, GuestsComeAloneTogetherOrWhenSomebodyHasLeft) {
  Begin(AnyGoal, R"(<Waves>
    <wave stay="stay"/>
    <wave after="10" guests="4" together="2" every="10" stay="stay" wishes="juice check-out" orders="1 2 3"/>
    <wave after="2" afterLeaving="true" endless="true" every="5" stay="stay"/>
  </Waves>)");
  // The looks fall at about seconds 9, 12, 19, 23 and 43. Pairs come at about 10 and 20, which
  // makes 1, 3, 3, 5; the endless wave adds nobody by 43, because nobody has left.
  EXPECT_EQ(GuestsAfter(9), 1u);
  EXPECT_EQ(GuestsAfter(3), 3u);
  EXPECT_EQ(GuestsAfter(7), 3u);
  EXPECT_EQ(GuestsAfter(4), 5u);
  EXPECT_EQ(GuestsAfter(20), 5u);

  std::string wanted;
  for (const Guest* guest : Guests()) {
    const engine::VariableTable& life = guest->LogicBehavior()->Variables();
    const auto* wish = life.Read<OrderAsset*>("wishes");
    wanted += fmt::format("{} {}, ", wish ? wish->Path() : "-", life.Read<int>("orders"));
  }
  // Both lists are dealt out in turn and start over when they run out: the fourth guest of the
  // wave gets the second wish, check-out, and the first number, 1. The very first guest's wave
  // gives neither, hence "- 0".
  EXPECT_EQ(wanted, "- 0, juice 1, check-out 2, juice 3, check-out 1, ");

  Guests().front()->LogicBehavior()->SendEvent("go");
  // One has left, which makes four. The replacement needs the wave's 2 seconds, so it is there by
  // the second look.
  EXPECT_EQ(GuestsAfter(1), 4u);
  EXPECT_EQ(GuestsAfter(2), 5u);
  EXPECT_EQ(GuestsAfter(10), 5u) << "The next one waits for somebody to leave, too.";
}

TEST_F(WavesTest, TheNextOneComesSoonerWhileNobodyWaits) {
  Begin(AnyGoal,
        R"(<Waves><wave stay="visit"/> <wave after="10" stay="stay"/> <wave after="10" stay="visit"/></Waves>)");
  // The first guest's tree has no checkIn, so nobody is waiting and the second guest comes before
  // the 10 seconds are up. The second one's tree has it, so the third is not hurried and is still
  // missing at second 12.
  EXPECT_EQ(GuestsAfter(6), 2u);
  EXPECT_EQ(GuestsAfter(6), 2u);
}

TEST_F(WavesTest, WhoeverComesFrozenIsSeenAtTheDoorBefore) {
  File("cold.xml", "<tree template='stay'><variable name='arrival' type='order' value='juice'/></tree>");
  Begin(AnyGoal, R"(<Waves><wave stay="stay"/><wave after="10" guests="2" together="2" stay="cold"/></Waves>
    <object name="Doorstep"><Waypoint tag="doorstep"/>
      <object active="false"/><object active="false"/><object active="false"/></object>)");
  const auto seenAfter = [this](float seconds) {
    Wait(seconds);
    const auto& people = engine->scenes.FindObject("Doorstep")->Children();
    return std::ranges::count_if(people, [](const auto& one) { return one->Active(); });
  };
  // The looks fall at seconds 4, 7, 10.5 and 11.5. The pair is due at 10 and shows up outside
  // beforehand, then goes in one after the other. The third figure stays hidden, as only two are
  // coming.
  EXPECT_EQ(seenAfter(4), 0);
  EXPECT_EQ(seenAfter(3), 2);
  EXPECT_EQ(seenAfter(3.5f), 1) << "The other one is in.";
  EXPECT_EQ(seenAfter(1), 0);
}

TEST_F(WavesTest, SomebodyOfAnotherKindComesAlone) {
  Begin(AnyGoal, R"(<Waves><wave guest="guests/late-risers" stay="stay"/></Waves>)");
  EXPECT_EQ(GuestsAfter(3), 1u);
}

TEST_F(WavesTest, NobodyMeetsTheirDouble) {
  File("finn.xml", "<GuestAsset names='finn'/>");
  File("lotte.xml", "<GuestAsset names='lotte'/>");
  File("crew.xml", "<GuestAsset names='finn lotte'/>");
  Begin(AnyGoal, R"(<Waves>
    <wave guest="finn" stay="stay"/> <wave after="1" guests="3" every="1" guest="lotte" stay="stay"/>
    <wave after="5" guest="crew" stay="stay"/>
  </Waves>)");
  // Finn comes at once and the three Lottes at about 1, 2 and 3 seconds. The crew guest is due 5
  // seconds after the last of them, so it is not here yet.
  ASSERT_EQ(GuestsAfter(5), 4u);
  EXPECT_FALSE(Guests().front()->MeetsItsDouble());
  EXPECT_TRUE(Guests().back()->MeetsItsDouble());
  for (Guest* guest : Guests())
    if (guest != Guests().front()) guest->LogicBehavior()->SendEvent("go");
  ASSERT_EQ(GuestsAfter(5), 2u);
  // The crew guest could be either of the two. Finn is still there and the Lottes have gone, so it
  // has to be lotte.
  EXPECT_EQ(Guests().back()->InChildren<engine::RigPlayer>()->Skin(), "lotte");
}

TEST_F(WavesTest, OnlyWhoeverComesAtOnceIsThereWithTheFirstOneBeforeTheLevelBegins) {
  Begin();
  Reset();
  ASSERT_FALSE(LevelController::Playing());
  File("waves.xml", R"(<object name="Waves"><Waves>
    <wave stay="stay"/> <wave after="0" stay="stay"/> <wave after="0.1" stay="stay"/>
  </Waves></object>)");
  // The waves are copied in while no level is playing. A delay of 0 still counts as coming with
  // the first guest, while even 0.1 has to wait for the level to begin.
  engine->assets.Load<engine::Template>("waves")->Copy();
  EXPECT_EQ(GuestsAfter(3), 2u);
}

TEST_F(WavesTest, SomebodyComesForEachSuiteThatIsGivenBack) {
  Begin(AnyGoal, R"(<Waves>
    <wave guests="2" every="0" stay="stay"/>
    <wave afterMovingOut="true" after="3" guests="3" stay="stay"/>
  </Waves>)");
  EXPECT_EQ(GuestsAfter(5), 2u);
  const std::vector<Guest*> first = Guests();
  first[0]->SetSuite(&At<Suite>("Sea"));
  first[1]->SetSuite(&At<Suite>("Garden"));
  EXPECT_EQ(GuestsAfter(5), 2u);
  // The second one moves out while the next guest is on the way.
  for (Guest* guest : first) guest->ForceVacate();
  // Each move-out is worth one guest, 3 seconds apart, and the second is remembered while the
  // first is being answered. Those who vacated stay in the count, as their trees still wait for
  // "go", so 2 becomes 4.
  EXPECT_EQ(GuestsAfter(2), 2u);
  EXPECT_EQ(GuestsAfter(5), 4u);
  // One guest of the wave is still to come, so the unchanged count shows that cleaning a suite
  // does not call for anybody.
  At<Suite>("Sea").Clean();
  EXPECT_EQ(GuestsAfter(5), 4u);
}

TEST_F(WavesTest, SomebodyComesForWhoeverGaveUpAtTheReception) {
  Begin(AnyGoal, R"(<Waves>
    <wave guests="2" every="0" stay="stay"/>
    <wave afterMovingOut="true" guests="3" stay="stay"/>
  </Waves>)");
  EXPECT_EQ(GuestsAfter(5), 2u);
  Guest& impatient = Come("<PerformOrder order='check-in'/><WaitForEvent eventName='never'/>");
  ASSERT_TRUE(Until([&] { return impatient.IsWaiting(); }));
  EXPECT_EQ(GuestsAfter(5), 3u);
  // No suite was ever taken here; the expired check-in alone brings the next guest, even though
  // the wave asks for a move-out.
  impatient.SetOrderState(Order::State::EXPIRED);
  EXPECT_EQ(GuestsAfter(5), 4u);
}

TEST_F(WavesTest, SomebodyComesOnceTheLineIsShort) {
  File("asks.xml", R"(<tree><variable name="checkIn" type="order"/><WaitForEvent eventName="go"/></tree>)");
  Begin(
      AnyGoal,
      R"(<Waves><wave guests="2" every="0" stay="asks"/><wave lineUpTo="1" after="2" guests="3" every="0" stay="asks"/></Waves>)");
  EXPECT_EQ(GuestsAfter(5), 2u);
  // A guest with a suite no longer stands in line. That leaves one, which lineUpTo="1" allows, and
  // the next guest comes after the 2 seconds.
  Guests().front()->SetSuite(&At<Suite>("Sea"));
  EXPECT_EQ(GuestsAfter(1), 2u);
  EXPECT_EQ(GuestsAfter(2), 3u);
  EXPECT_EQ(GuestsAfter(5), 3u) << "Two wait again.";
}

TEST_F(WavesTest, NobodyIsHeldUpByATableThatIsTaken) {
  Begin(AnyGoal, R"(<object name="Table"><Waypoint tag="table"/><SeatPool seats="Place"/><object name="Place"/></object>
    <Waves><wave stay="visit"/><wave freeSeatAt="table" stay="visit"/><wave after="1" stay="visit"/></Waves>)");
  auto* table = engine->scenes.FindObject("Table")->Get<SeatPool>();
  engine::SceneObject& somebody = Object("Sea");
  // Any object can hold the only seat. It is taken before time passes, so the second wave is held
  // back while the third, 1 second later, still comes.
  table->TakeSeat(somebody);
  EXPECT_EQ(GuestsAfter(3), 2u);
  table->ReleaseSeat(somebody);
  EXPECT_EQ(GuestsAfter(1), 3u);
}

TEST_F(WavesTest, ThoseStillToComeRunInWhileSomebodyCanLookAfterThem) {
  Begin(AnyGoal, R"(<Waves>
    <wave guests="3" every="90" stay="visit"/> <wave after="90" freeSeatAt="table" stay="visit"/>
    <wave after="90" endless="true" every="90" stay="visit"/>
  </Waves>)");
  // All further guests are 90 seconds away, so whoever appears within the next few seconds comes
  // because the level is won.
  EXPECT_EQ(GuestsAfter(1), 1u);
  for (int others = 3; others > 0; --others)
    Come("<variable name='checkIn' type='order'/><WaitForEvent eventName='never'/>");
  EventManager::Fire(Level_Won{});
  // One guest from the wave, the three others and a single newcomer make five.
  EXPECT_EQ(GuestsAfter(3), 5u) << "So many wishes keep both hands busy.";
  Guests()[1]->Evict();
  EXPECT_EQ(GuestsAfter(5), 6u);
}

TEST_F(WavesTest, NobodyComesToThePartyWithoutAPlaceInTheLastPicture) {
  Begin(AnyGoal,
        R"(<object name="Carpet"><Waypoint tag="last-picture"/><SeatPool seats="Place"/><object name="Place"/></object>
    <Waves><wave guests="3" every="90" stay="visit"/></Waves>)");
  EXPECT_EQ(GuestsAfter(1), 1u);
  // The picture has a single place and the first guest holds it, so the win brings in nobody else.
  engine->scenes.FindObject("Carpet")->Get<SeatPool>()->TakeSeat(Guests().front()->Object());
  EventManager::Fire(Level_Won{});
  EXPECT_EQ(GuestsAfter(3), 1u);
}

TEST_F(WavesTest, NobodyComesToAFullTable) {
  Begin(AnyGoal, R"(<object template="stations/cafe-table" position="300 100"/>
    <Waves><wave guests="4" every="0.5" freeSeatAt="cafe-table" stay="stays/snack" wishes="juice"/></Waves>)");
  // By time alone all four would be here after 1.5 seconds; the table lets in only two.
  EXPECT_EQ(GuestsAfter(5), 2u);
  Guests().front()->SetOrderState(Order::State::EXPIRED);
  EXPECT_TRUE(Until([] { return Guests().size() == 2 && Guests().back()->IsWaiting(); }));
}

TEST_F(WavesTest, OnlyWhatALevelNamesStandsThere) {
  // Has to be set before Begin, which builds the level with it.
  directorFields = "stations='newspaper-rack'";
  Begin(AnyGoal, R"(<object template="stations/newspaper-rack"/><object template="stations/freezer"/>)");
  const auto stands = [this](const char* station) {
    return engine->scenes.FindObject(station)->Find("Thing")->Active();
  };
  EventManager::Fire(Level_Prepare{});
  EXPECT_TRUE(stands("NewspaperRack"));
  EXPECT_FALSE(stands("Freezer"));
  // Once the level is out, the station it did not name stands there again.
  EventManager::Fire(Level_Out{});
  EXPECT_TRUE(stands("Freezer"));
}

TEST_F(WavesTest, WhoNeedsNoRoomIsServedAtATable) {
  Begin(AnyGoal, R"(<object template="stations/cafe-table" position="300 100"/>
    <Waves><wave stay="stays/snack" wishes="juice"/></Waves>)");
  // The check for an empty list comes first, because front() on an empty vector is undefined.
  ASSERT_TRUE(Until([] { return !Guests().empty() && Guests().front()->IsWaiting(); }));
  Tap("Juice");
  Guests().front()->order->Interactable()->Invoke();
  EXPECT_TRUE(Until([] { return Guests().empty(); }));
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 9);
}

TEST_F(WavesTest, WhoOnlyDropsInIsNoneOfTheGuestsWhomTheGoalIsAbout) {
  // The level below uses the barks template, so the real folder is linked into the test's own
  // before Begin loads it.
  std::filesystem::create_directory_symlink(HOTEL_CONTENT "/barks", folder + "/barks");
  Begin("<score><match_keys>1</match_keys></score><time_limit>1000</time_limit><guests>1</guests>",
        R"(<object template="barks/barks"/><object template="stations/cafe-table" position="300 100"/>
    <Waves><wave guest="guests/chefs-mother" stay="stays/snack" wishes="juice"/></Waves>)");
  ASSERT_TRUE(Until([] { return !Guests().empty() && Guests().front()->IsWaiting(); }));
  // Held by reference, so the check at the end reads the current figures. With the visitor already
  // waiting at the table, none has been spawned for the goal and its one guest is still to come.
  const IGuestObjective& counted = *ObjectivesController::GuestsObjective;
  EXPECT_EQ(counted.GuestsSpawned(), 0);
  EXPECT_EQ(counted.GuestsLeft(), 1);
  Guests().front()->SetOrderState(Order::State::EXPIRED);
  EXPECT_TRUE(Until([] { return Guests().empty(); }));
  EXPECT_EQ(counted.GuestsServed(), 0);
}

}  // namespace
}  // namespace Corvane
