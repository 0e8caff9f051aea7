#include "level/guests/soother.h"

#include "level/level_test.h"

namespace Corvane {
namespace {

using SootherTest = LevelTest;

TEST_F(SootherTest, GivesPatienceBackOnceItRunsLowButNoLostSmile) {
  File("heart.xml", "<object/>");
  Begin(AnyGoal, "<object name='Cat'><Soother heart='heart' rest='20' comfort='0.5'/></object>");
  const Soother& cat = Station<Soother>("Cat");
  Guest& guest = Come("<PerformOrder order='check-in'/>");
  ASSERT_TRUE(Until([&] { return guest.IsServable(); }));
  Wait(10);
  EXPECT_FALSE(cat.IsAsking()) << "Nobody needs it yet.";
  EXPECT_TRUE(Until([&] { return cat.IsAsking(); }));
  EXPECT_EQ(guest.order->GetSpeed(), Order::Speed::MEDIUM);

  guest.isSmiling = false;
  Station<Soother>("Cat").Soothe();
  Wait(1.5f);
  EXPECT_EQ(guest.order->GetSpeed(), Order::Speed::FAST);
  EXPECT_GT(guest.order->PatienceLeft(), 0.9f);
  EXPECT_FALSE(guest.isSmiling);

  guest.order->Update(22);
  Wait(10);
  EXPECT_FALSE(cat.IsAsking()) << "It rests.";
  EXPECT_TRUE(Until([&] { return cat.IsAsking(); }, 12));
  guest.order->Cancel();
  EXPECT_TRUE(Until([&] { return !cat.IsAsking(); }, 1));
}

}  // namespace
}  // namespace Corvane
