#include "level/stations/refreshment.h"

#include "level/level_test.h"
#include "level/rooms/reception_desk.h"

namespace Corvane {
namespace {

class RefreshmentTest : public LevelTest {
 protected:
  /// Somebody waits for a suite that another one lives in, and the bellboy has a juice by the time that they are
  /// thirsty.
  Guest& ComeInVain() {
    Begin(AnyGoal, "<object name='Refreshment'><Refreshment itemType='juice' after='4'/></object>");
    At<Suite>("Sea").SetOwner(&Come("<WaitForEvent eventName='never'/>"));
    Guest& guest = Come("<PerformOrder order='check-in'/>");
    EXPECT_TRUE(Until([&] { return guest.IsServable(); }));
    EXPECT_FALSE(Refreshment::For(guest));
    Tap("Juice");
    EXPECT_TRUE(Until([&] { return Refreshment::For(guest) && Bellboy().HasItem("juice"); }));
    return guest;
  }
};

TEST_F(RefreshmentTest, ATapOnWhoeverIsThirstyInLineBringsNewPatienceOnce) {
  Guest& guest = ComeInVain();
  guest.order->Update(30);
  At<ReceptionDesk>("Desk").BringsForward(guest);
  EXPECT_FALSE(Refreshment::For(guest)->isQueued) << "The key is for a suite.";
  Refreshment::For(guest)->Invoke();
  ASSERT_TRUE(Until([&] { return !Bellboy().HasItem("juice"); }));
  EXPECT_GT(guest.order->PatienceLeft(), 0.9f);
  Wait(6);
  EXPECT_FALSE(Refreshment::For(guest));
}

TEST_F(RefreshmentTest, AJuiceInHandFindsATakerEvenOnceASuiteIsFree) {
  Guest& guest = ComeInVain();
  At<Suite>("Sea").SetOwner(nullptr);
  Wait(0.5f);
  EXPECT_TRUE(Refreshment::For(guest));
  Servant::DestroyItems();
  Wait(0.5f);
  EXPECT_FALSE(Refreshment::For(guest)) << "A suite is worth more.";
  Tap("Juice");
  ASSERT_TRUE(Until([&] { return Refreshment::For(guest); }));
  Refreshment::For(guest)->Invoke();
  EXPECT_TRUE(Until([&] { return guest.isRefreshed; }));
}

TEST_F(RefreshmentTest, WhoeverGetsASuiteBeforeItComesTakesItAlong) {
  Guest& guest = ComeInVain();
  Station("Refreshment").Invoke();
  At<Suite>("Sea").SetOwner(nullptr);
  Wait(0.1f);
  EXPECT_TRUE(Refreshment::For(guest)) << "It is on the way.";
  At<ReceptionDesk>("Desk").ServeAll();
  ASSERT_TRUE(Until([&] { return !Refreshment::For(guest) && !Bellboy().IsBusy(); }));
  EXPECT_TRUE(guest.isRefreshed);
  EXPECT_FALSE(Bellboy().HasItem("juice")) << "It would block a hand.";
}

TEST_F(RefreshmentTest, ItIsForTheMostImpatientOfThoseInLine) {
  Begin(AnyGoal, "<object name='Refreshment'><Refreshment itemType='juice' after='8'/></object>");
  At<Suite>("Sea").SetOwner(&Come("<WaitForEvent eventName='never'/>"));
  Guest& first = Come("<PerformOrder order='check-in'/>");
  Guest& second = Come("<PerformOrder order='check-in'/>");
  ASSERT_TRUE(Until([&] { return first.IsServable() && second.IsServable(); }));
  first.order->Update(8);
  second.order->Update(15);
  Wait(0.1f);
  EXPECT_TRUE(Refreshment::For(second));
  EXPECT_FALSE(Refreshment::For(first));
}

TEST_F(RefreshmentTest, WhatComesTooLateForOneIsForTheNext) {
  Guest& guest = ComeInVain();
  Guest& next = Come("<PerformOrder order='check-in'/>");
  ASSERT_TRUE(Until([&] { return next.IsServable(); }));
  Station("Refreshment").Invoke();
  guest.order->Cancel();
  EXPECT_TRUE(Until([&] { return next.isRefreshed; }));
}

}  // namespace
}  // namespace Corvane
