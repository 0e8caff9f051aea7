/*
 * Asks at many moments of a level which tap would help. Any() tells whether there is one, and
 * MostUrgent() names the object to tap first, or nothing. The tests bring in guests, dirty suites
 * and carried things step by step, and expect that whatever is already under way is not offered
 * again. Two tests add a Hustle and read the bellboy's haste, which depends on whether there is
 * something to tap and how much is queued.
 */
#include "bot/useful_taps.h"

#include "bot/hustle.h"
#include "bot/stations/reception_desk_handler.h"
#include "hotel/people/person_walker.h"
#include "level/guests/soother.h"
#include "level/level_test.h"
#include "level/stations/item_consumer.h"

namespace Corvane {
namespace {

class UsefulTapsTest : public LevelTest {
 protected:
  /// Whether it is so after a while.
  bool Becomes(bool any) {
    // Returns as soon as the answer is the wanted one, so it tells that the state is reached, not
    // that it lasts.
    return Until([&] { return taps.Any() == any; });
  }

  UsefulTaps taps;
};

TEST_F(UsefulTapsTest, AGuestIsSeenToStepByStep) {
  Begin();
  EXPECT_FALSE(taps.Any());
  // Two orders in a row: the juice is wanted only after the guest has moved in, so in between
  // there is nothing to tap.
  Come("<PerformOrder order='check-in'/><PerformOrder order='juice'/>");
  EXPECT_TRUE(Becomes(true));
  Tap("Desk");
  EXPECT_FALSE(taps.Any()) << "The hostess is on her way.";
  EXPECT_TRUE(Becomes(true)) << "A suite is to be chosen.";
  Choose("Sea");
  EXPECT_TRUE(Becomes(false));
  EXPECT_TRUE(Becomes(true)) << "The guest wants juice.";
  Tap("Juice");
  // Asked right after the tap, with no time passed: the errand counts from the moment it is given.
  EXPECT_FALSE(taps.Any());
  EXPECT_TRUE(Becomes(true)) << "It has to be brought.";
  // Hands the order to the suite's receiver directly. The delivery is then under way, and nothing
  // else is open.
  At<Suite>("Sea").itemReceiver->Invoke();
  EXPECT_FALSE(taps.Any());
}

TEST_F(UsefulTapsTest, OneWayCleansOneSuite) {
  Begin();
  At<Suite>("Sea").MakeDirty();
  EXPECT_TRUE(taps.Any());
  Tap("Linen");
  // Errands are counted against needs: one linen on its way covers one dirty suite, so the second
  // suite opens a tap again.
  EXPECT_FALSE(taps.Any());
  At<Suite>("Garden").MakeDirty();
  EXPECT_TRUE(taps.Any()) << "It needs linen of its own.";
  Tap("Linen");
  EXPECT_FALSE(taps.Any());
}

TEST_F(UsefulTapsTest, EverybodyRunsUntilThereIsSomethingToTap) {
  Begin();
  engine::SceneObject::Make("Hustle").Add<Hustle>();
  // A haste of 1 is the normal pace, anything above means running.
  const auto run = [this] { return Bellboy().Get<PersonWalker>()->haste > 1; };
  EXPECT_TRUE(Until(run, 1));
  Come("<PerformOrder order='check-in'/>");
  EXPECT_TRUE(Until([&] { return !run(); }));
}

TEST_F(UsefulTapsTest, WhoHasMuchToDoGoesFaster) {
  Begin();
  engine::SceneObject::Make("Hustle").Add<Hustle>();
  const Guest& waiting = Come("<PerformOrder order='check-in'/>");
  const auto haste = [this] { return Bellboy().Get<PersonWalker>()->haste; };
  // The waiting guest is something to tap, which brings the haste down to 1; what raises it
  // afterwards must be the queue.
  EXPECT_TRUE(Until([&] { return waiting.IsServable() && haste() == 1; }));
  for (const char* suite : {"Sea", "Garden"}) At<Suite>(suite).MakeDirty();
  // Four taps without a pause line up as errands. The bellboy speeds up while they wait and falls
  // back to 1 as they are worked off.
  for (const char* station : {"Juice", "Linen", "Linen", "Juice"}) Tap(station);
  EXPECT_TRUE(Until([&] { return haste() > 1; }, 1));
  EXPECT_TRUE(Until([&] { return haste() == 1; })) << "There is hardly anything left to do.";
}

TEST_F(UsefulTapsTest, NobodyCanMoveIntoAFullHotel) {
  Begin();
  // There are two suites, and both get an owner. The guest at the desk can be served in principle,
  // but no tap would get them a suite.
  for (const char* suite : {"Sea", "Garden"}) At<Suite>(suite).SetOwner(&Come("<WaitForEvent eventName='never'/>"));
  Guest& guest = Come("<PerformOrder order='check-in'/>");
  EXPECT_TRUE(Until([&] { return guest.IsServable(); }));
  EXPECT_FALSE(taps.Any());
}

TEST_F(UsefulTapsTest, WhoIsOnTheWayToCheckOutHoldsUpNobody) {
  Begin();
  Guest& guest = Come("<PerformOrder order='check-in'/>");
  EXPECT_TRUE(Until([&] { return guest.IsServable(); }));
  // The lock falls on the order of the one guest who waits, and still Any() must not turn false.
  guest.order->SetLocked(true);
  EXPECT_TRUE(taps.Any());
}

TEST_F(UsefulTapsTest, WhoIsAboutToLoseHeartComesFirst) {
  Begin();
  At<Suite>("Garden").MakeDirty();
  // Linen is named and not the dirty suite, because cleaning cannot begin without it.
  EXPECT_EQ(taps.MostUrgent(), &At<Interactable>("Linen").Object());
  Come("<PerformOrder order='check-in'/>");
  // For a check-in the suite itself is the answer, even before the desk was tapped.
  EXPECT_TRUE(Until([&] { return taps.MostUrgent() == &At<Suite>("Sea").Object(); })) << "The other one is dirty.";
  // The argument is an object to pass over, so the next in rank comes up: the linen for Garden.
  EXPECT_EQ(taps.MostUrgent(&At<Suite>("Sea").Object()), &At<Interactable>("Linen").Object()) << "It has its turn.";
  Tap("Desk");
  EXPECT_TRUE(Until([&] { return ReceptionDeskHandler::CanChooseSuite(); }));
  EXPECT_EQ(taps.MostUrgent(), &At<Suite>("Sea").Object());
}

TEST_F(UsefulTapsTest, NobodyIsSentPastTheRoomOfTheirDreams) {
  Begin("<score><match_keys>2</match_keys></score><time_limit>1000</time_limit>");
  Guest& first = Come("<PerformOrder order='check-in'/>");
  EXPECT_TRUE(Until([&] { return first.IsServable(); }));
  first.DecayOrderToRed();
  Tap("Desk");
  EXPECT_TRUE(Until([&] { return ReceptionDeskHandler::CanChooseSuite(); }));
  // Both suites are free, and the red order might suggest taking either. Where the level's goal is
  // matches, the wanted one still has to be named.
  EXPECT_EQ(taps.MostUrgent(), &At<Suite>("Sea").Object()) << "However long the guest has waited.";
}

TEST_F(UsefulTapsTest, WhoeverIsFuriousGetsARoomBeforeOthersHavePaid) {
  Begin();
  // This order accepts both suites, so the guest does not depend on Garden, which the leaving
  // guest still holds: Sea can be given at once.
  File("any-room.xml", R"(<MoveInAsset servant="Hostess" config="20 20 20" rewardConfig="6 5 4"
      likesRewardConfig="3 2 1" behaviorAsset="orders/routines/reception">
      <suites><entry key="garden" value="10 8 5"/><entry key="sea" value="20 16 10"/></suites></MoveInAsset>)");
  Guest& leaving = Come("<PerformOrder order='check-out'/>");
  leaving.SetSuite(&At<Suite>("Garden"));
  EXPECT_TRUE(Until([&] { return leaving.IsServable(); }));
  Guest& next = Come("<variable name='stay' type='order' value='any-room'/><PerformOrder order='$stay'/>");
  EXPECT_TRUE(Until([&] { return next.IsServable(); }));
  // As long as the newcomer is patient the check-out goes first; the red order turns this round.
  EXPECT_EQ(taps.MostUrgent(), &leaving.Object());
  next.DecayOrderToRed();
  EXPECT_EQ(taps.MostUrgent(), &At<Suite>("Sea").Object());
}

TEST_F(UsefulTapsTest, WhoeverCanCostAHeartComesBeforeOthers) {
  Begin("<score><match_keys>2</match_keys></score><time_limit>1000</time_limit>",
        "<Waves><wave after='900' guests='4' checkIn='check-in'/></Waves>");
  EventManager::Fire(Level_Prepare{});
  Guest& thirsty = Come("<variable name='juice' type='order' value='juice'/><PerformOrder order='$juice'/>");
  thirsty.SetSuite(&At<Suite>("Garden"));
  EXPECT_TRUE(Until([&] { return thirsty.IsServable(); }));
  EXPECT_EQ(taps.MostUrgent(), &At<Interactable>("Juice").Object());
  Guest& dreamer = Come("<PerformOrder order='check-in'/>");
  EXPECT_TRUE(Until([&] { return dreamer.IsServable(); }));
  // Ages this one order by 20 seconds, while the dreamer's stays fresh. Even so the dreamer leads;
  // the thirsty guest passes only when red, and falls back behind once both are.
  thirsty.order->Update(20);
  EXPECT_EQ(taps.MostUrgent(), &At<Suite>("Sea").Object());
  thirsty.DecayOrderToRed();
  EXPECT_EQ(taps.MostUrgent(), &At<Interactable>("Juice").Object()) << "The other one has time.";
  dreamer.DecayOrderToRed();
  EXPECT_EQ(taps.MostUrgent(), &At<Suite>("Sea").Object());
}

TEST_F(UsefulTapsTest, TheCatHelpsWhereNothingElseDoes) {
  // The cat names this object as its smile, so the file has to exist before the level begins.
  File("smile.xml", "<object/>");
  Begin(AnyGoal, "<object name='Cat'><Soother smile='smile' rest='20'/></object>");
  for (const char* suite : {"Sea", "Garden"}) At<Suite>(suite).SetOwner(&Come("<WaitForEvent eventName='never'/>"));
  Guest& guest = Come("<PerformOrder order='check-in'/>");
  EXPECT_TRUE(Until([&] { return guest.IsServable(); }));
  // No suite is free and the guest is still patient, so the answer is null. Not even the cat is
  // offered before the order is red.
  EXPECT_FALSE(taps.MostUrgent());
  guest.DecayOrderToRed();
  EXPECT_TRUE(Until([&] { return taps.MostUrgent() == &Station<Soother>("Cat").Object(); }, 1));
}

TEST_F(UsefulTapsTest, WhatNobodyWantsIsInNobodysWay) {
  Begin();
  File("towel.xml", R"(<OrderItemAsset itemType="linen" config="20 20 20" rewardConfig="9 6 3"
      likesRewardConfig="3 2 1" behaviorAsset="orders/routines/delivery"/>)");
  Guest& wet = Come("<variable name='towel' type='order' value='towel'/><PerformOrder order='$towel'/>");
  wet.SetSuite(&At<Suite>("Garden"));
  EXPECT_TRUE(Until([&] { return wet.IsServable(); }));
  EXPECT_EQ(taps.MostUrgent(), &At<Interactable>("Linen").Object());
  Tap("Juice");
  Tap("Juice");
  // Two juices fill both hands, and the bellboy has to be at rest so that no errand is counted
  // besides.
  EXPECT_TRUE(Until([&] { return Bellboy().ItemsCarriedCount() == 2 && !Bellboy().IsBusy(); }));
  // Full hands do not put the linen out of reach when no one wants what they hold.
  EXPECT_EQ(taps.MostUrgent(), &At<Interactable>("Linen").Object()) << "The juice goes back by itself.";
  Guest& thirsty = Come("<variable name='juice' type='order' value='juice'/><PerformOrder order='$juice'/>");
  thirsty.SetSuite(&At<Suite>("Sea"));
  EXPECT_TRUE(Until([&] { return thirsty.IsServable(); }));
  // The juice is in hand already, so this guest can be served with a single tap and comes before
  // the linen, which has yet to be fetched.
  EXPECT_EQ(taps.MostUrgent(), &thirsty.Object());
}

}  // namespace
}  // namespace Corvane
