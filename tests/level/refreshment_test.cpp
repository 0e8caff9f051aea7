/*
 * Follows a juice from the station through the bellboy's hands to a guest whose check-in has to
 * wait for a suite. ComeInVain sets up the usual start: the suite is taken, a guest has become
 * thirsty and the bellboy carries one juice. Tapping a guest at the reception desk then claims
 * that juice, and Refreshment::For tells whether a guest has a request open. The tests differ in
 * who is tapped, and in what happens before the juice arrives.
 */
#include "level/stations/refreshment.h"

#include "level/level_test.h"
#include "level/rooms/reception_desk.h"

namespace Corvane {
namespace {

class RefreshmentTest : public LevelTest {
 protected:
  /// One for each hand.
  static constexpr const char* Two =
      "<object name='Refreshment'><Refreshment itemType='juice'/></object>"
      "<object><Refreshment itemType='juice'/></object>";

  /// Somebody waits for a suite that another one lives in, and the bellboy has a juice.
  Guest& ComeInVain() {
    Begin(AnyGoal, Two);
    // The suite gets its owner before the guest arrives, so the check-in cannot be fulfilled and
    // the guest becomes thirsty.
    At<Suite>("Sea").SetOwner(&Come("<WaitForEvent eventName='never'/>"));
    Guest& guest = Come("<PerformOrder order='check-in'/><WaitForEvent eventName='never'/>");
    // EXPECT and not ASSERT, as the latter cannot be used in a function that returns a value.
    EXPECT_TRUE(Until([&] { return Refreshment::For(guest); }));
    Tap("Juice");
    EXPECT_TRUE(Until([&] { return Bellboy().HasItem("juice"); }));
    return guest;
  }
};

TEST_F(RefreshmentTest, WhoeverIsThirstyAndTappedHasTheJuiceInHandAndTheNextSuite) {
  Guest& guest = ComeInVain();
  // Uses up a good part of the patience, so that a value above 0.9 later on proves the juice has
  // restored it.
  guest.order->Update(30);
  // With the suite free again, one tap does two things: it picks the guest for the suite and hands
  // over the juice.
  At<Suite>("Sea").SetOwner(nullptr);
  At<ReceptionDesk>("Desk").OnTapped(&guest);
  EXPECT_EQ(At<ReceptionDesk>("Desk").Picked(), &guest.Object());
  ASSERT_TRUE(Until([&] { return !Bellboy().HasItem("juice"); }));
  EXPECT_GT(guest.order->PatienceLeft(), 0.9f);
  Wait(1);
  EXPECT_FALSE(Refreshment::For(guest)) << "Once is enough.";
}

TEST_F(RefreshmentTest, EachJuiceIsForOneOfThoseWhoWereTapped) {
  Guest& first = ComeInVain();
  Guest& second = Come("<PerformOrder order='check-in'/>");
  ASSERT_TRUE(Until([&] { return second.IsServable(); }));
  // The order of the taps decides. The second guest claims the only juice, so the first is not
  // even queued and needs both a new juice and another tap.
  for (Guest* one : {&second, &first}) At<ReceptionDesk>("Desk").OnTapped(one);
  EXPECT_FALSE(Refreshment::For(first)->isQueued) << "Nothing is left.";
  Tap("Juice");
  At<ReceptionDesk>("Desk").OnTapped(&first);
  EXPECT_TRUE(Until([&] { return first.isRefreshed && second.isRefreshed; }));
}

TEST_F(RefreshmentTest, WhoeverGetsASuiteBeforeItComesIsBroughtItThere) {
  Guest& guest = ComeInVain();
  Guest& next = Come("<PerformOrder order='check-in'/>");
  ASSERT_TRUE(Until([&] { return next.IsServable(); }));
  // A further juice is started, and the guest is let into a suite before it is ready. The juice
  // must follow them there, but not before they have arrived.
  Station("Refreshment").Invoke();
  Wait(0.1f);
  ASSERT_TRUE(ReceptionDesk::LetIn(guest, At<Suite>("Garden")));
  Wait(1);
  EXPECT_FALSE(guest.isRefreshed) << "They are still on the way.";
  // Puts the guest at the suite's own point for guests, which counts as the arrival.
  guest.Object().SetPosition(At<Suite>("Garden").GuestPoint().Position());
  EXPECT_TRUE(Until([&] { return guest.isRefreshed; }));
  EXPECT_FALSE(next.isRefreshed) << "Nobody has tapped them.";
}

TEST_F(RefreshmentTest, ItIsForTheMostImpatientOfThoseInLine) {
  Begin(AnyGoal, Two);
  Guest& first = Come("<PerformOrder order='check-in'/>");
  Guest& second = Come("<PerformOrder order='check-in'/>");
  ASSERT_TRUE(Until([&] { return first.IsServable() && second.IsServable(); }));
  // Both have the same kind of order, so 15 seconds gone against 8 make the second guest the more
  // impatient one, although the first stands ahead in line.
  first.order->Update(8);
  second.order->Update(15);
  // Only now is there no free suite, so the choice falls with both clocks already set.
  At<Suite>("Sea").SetOwner(&Come("<WaitForEvent eventName='never'/>"));
  Wait(0.1f);
  EXPECT_TRUE(Refreshment::For(second));
  EXPECT_FALSE(Refreshment::For(first));
}

}  // namespace
}  // namespace Corvane
