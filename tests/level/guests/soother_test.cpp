#include "level/guests/soother.h"

#include "level/level_test.h"

namespace Corvane {
namespace {

using SootherTest = LevelTest;

TEST_F(SootherTest, WhoeverIsServedRightAfterItWasTouchedIsServedInTime) {
  File("heart.xml", "<object/>");
  Begin(AnyGoal, "<object name='Cat'><Soother heart='heart' rest='20'/></object>");
  const Soother& cat = Station<Soother>("Cat");
  Guest& guest = Come("<PerformOrder order='check-in'/>");
  ASSERT_TRUE(Until([&] { return guest.IsServable(); }));
  Wait(10);
  EXPECT_FALSE(cat.IsAsking()) << "Nobody needs it yet.";
  EXPECT_TRUE(Until([&] { return cat.IsAsking(); }));
  EXPECT_EQ(guest.order->GetSpeed(), Order::Speed::MEDIUM);
  EXPECT_TRUE(guest.order->DecayWarning()) << "One alone can wait until then.";

  guest.order->Update(20);
  EXPECT_TRUE(guest.order->CostsSmile());
  Station<Soother>("Cat").Soothe();
  EXPECT_FALSE(guest.order->CostsSmile()) << "though the heart is still on its way";
  Wait(1.5f);
  EXPECT_GT(guest.order->PatienceLeft(), 0.9f);

  guest.order->Update(35);
  Wait(10);
  EXPECT_FALSE(cat.IsAsking()) << "It rests.";
  EXPECT_TRUE(Until([&] { return cat.IsAsking(); }, 12));
  guest.order->Cancel();
  EXPECT_TRUE(Until([&] { return !cat.IsAsking(); }, 1));
}

TEST_F(SootherTest, AsksSoonerForTwo) {
  File("heart.xml", "<object/>");
  Begin(AnyGoal, "<object name='Cat'><Soother heart='heart'/></object>");
  Guest* guests[] = {&Come("<PerformOrder order='check-in'/>"), &Come("<PerformOrder order='check-in'/>")};
  for (Guest* one : guests) {
    ASSERT_TRUE(Until([&] { return one->IsServable(); }));
    one->order->Renew();
  }
  guests[0]->order->Update(22);
  Wait(0.2f);
  EXPECT_FALSE(Station<Soother>("Cat").IsAsking());
  guests[1]->order->Update(22);
  Wait(0.2f);
  EXPECT_TRUE(Station<Soother>("Cat").IsAsking());
}

}  // namespace
}  // namespace Corvane
