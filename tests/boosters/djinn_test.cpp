/*
 * Calls the djinn twice in one level: first by spending a DjinnTonic while one guest is thirsty
 * and another waits at the desk, then directly through Play() while the hostess is already serving
 * somebody. CanPlay() is false while he is at work and true again once he is done or the level is
 * reset.
 */
#include "boosters/djinn_controller.h"
#include "level/level_test.h"
#include "level/stations/item_consumer.h"

namespace Corvane {
namespace {

TEST_F(LevelTest, TheDjinnServesEverybodyWhoWaits) {
  // The djinn cleans Garden and has the desk serve all. Both are needed for the newcomer: Sea
  // belongs to the thirsty guest, so a clean Garden is the one suite to move into.
  Begin(AnyGoal, R"(<object name="Magic"><Djinnable><onDjinn call="/Level/Garden:Suite.Clean"/>
    <onDjinn call="/Level/Desk:ReceptionDesk.ServeAll"/></Djinnable></object><object template="boosters/djinn"/>)");
  Guest& thirsty = Come("<PerformOrder order='juice'/><WaitForEvent eventName='never'/>");
  thirsty.SetSuite(&At<Suite>("Sea"));
  At<Suite>("Garden").MakeDirty();
  Guest& newcomer = Come("<PerformOrder order='check-in'/><WaitForEvent eventName='never'/>");
  ASSERT_TRUE(Until([&] { return Is(thirsty, Order::State::SERVABLE) && Is(newcomer, Order::State::SERVABLE); }));
  Tap("Desk");
  Wait(1);  // The hostess is with the newcomer, but there is no suite to offer.

  BoostersController& boosters = *BoostersController::Instance();
  DjinnController& djinn = *DjinnController::Instance();
  boosters.AddBooster(BoosterName::DjinnTonic, 1, {"gift"});
  boosters.TrySpendBooster(BoosterName::DjinnTonic);
  EXPECT_FALSE(djinn.CanPlay());
  EXPECT_TRUE(Until([&] { return Is(thirsty, Order::State::COMPLETE) && Is(newcomer, Order::State::COMPLETE); }, 4));
  EXPECT_EQ(At<Suite>("Garden").Owner(), &newcomer);
  EXPECT_TRUE(Until([&] { return djinn.CanPlay(); }, 6));
  EXPECT_TRUE(Until([&] { return !Hostess().IsBusy(); }, 3));

  // Somebody whom the hostess serves just now.
  Guest& next = Come("<PerformOrder order='check-in'/><WaitForEvent eventName='never'/>");
  // Sea becomes free again, since Garden now belongs to the newcomer; otherwise the next guest
  // could get no suite.
  thirsty.SetSuite(nullptr);
  ASSERT_TRUE(Until([&] { return Is(next, Order::State::SERVABLE); }));
  Tap("Desk");
  ASSERT_TRUE(Until([&] { return Hostess().IsBusy(); }, 3));
  Wait(1);
  djinn.Play();
  // Both conditions count: the guest gets a suite, and the hostess, interrupted in the middle of
  // her errand, must not stay busy.
  EXPECT_TRUE(Until([&] { return next.GetSuite() && !Hostess().IsBusy(); }, 6));
  EXPECT_FALSE(djinn.CanPlay());
  EventManager::Fire(Level_Reset{});
  EXPECT_TRUE(djinn.CanPlay()) << "He leaves with the level.";
}

}  // namespace
}  // namespace Corvane
