/*
 * Follows a cat that asks to be touched when a guest is about to give up, renews the guest's
 * patience and then rests. The order is updated by hand to skip most of the waiting.
 */
#include "level/guests/soother.h"

#include "level/level_test.h"

namespace Corvane {
namespace {

using SootherTest = LevelTest;

TEST_F(SootherTest, WhoeverIsServedRightAfterItWasTouchedIsServedInTime) {
  File("smile.xml", "<object/>");
  Begin(AnyGoal, "<object name='Cat'><Soother smile='smile' rest='20'/></object>");
  const Soother& cat = Station<Soother>("Cat");
  Guest& guest = Come("<PerformOrder order='check-in'/>");
  ASSERT_TRUE(Until([&] { return guest.IsServable(); }));
  guest.order->Update(35);
  Wait(0.2f);
  EXPECT_FALSE(cat.IsAsking()) << "Nobody is about to give up yet.";
  // 41 seconds in all: the smile is now at stake, and the cat asks.
  guest.order->Update(6);
  EXPECT_TRUE(Until([&] { return cat.IsAsking(); }, 1));
  EXPECT_TRUE(guest.order->CostsSmile());
  Station<Soother>("Cat").Soothe();
  EXPECT_FALSE(guest.order->CostsSmile()) << "though the smile is still on its way";
  Wait(1.5f);
  EXPECT_GT(guest.order->PatienceLeft(), 0.9f);

  Wait(8);
  guest.order->Update(34);
  Wait(0.2f);
  EXPECT_FALSE(cat.IsAsking()) << "It rests.";
  // About ten of its twenty seconds of rest have passed (1.5 + 8 + 0.2), so twelve more are
  // enough.
  EXPECT_TRUE(Until([&] { return cat.IsAsking(); }, 12));
  guest.order->Renew();
  Wait(3);
  EXPECT_TRUE(cat.IsAsking()) << "There is time to notice.";
  guest.order->Cancel();
  EXPECT_TRUE(Until([&] { return !cat.IsAsking(); }, 1));
}

}  // namespace
}  // namespace Corvane
