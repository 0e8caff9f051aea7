/*
 * Plays the stations of the mountain hotel: a fireplace lit by matches or wood, a wheel, a snowman
 * and a rocket. The fixture copies them as a lobby of their own beside the small hotel and begins
 * the level in its constructor, so each test starts in a running level. Guests get their tasks as
 * small trees, mostly an order to be warmed or to ride. Tests either tap a station, which sends a
 * servant, or switch the fire directly with EnableWarm and DisableWarm to leave the servant's way
 * out of the timing.
 */
#include <algorithm>

#include "bot/hints/decision.h"
#include "engine/animation/clip_player.h"
#include "engine/input/event_system.h"
#include "engine/ui/linear_layout.h"
#include "engine/ui/text.h"
#include "hotel/people/alps_guest.h"
#include "level/fair/koleso.h"
#include "level/guests/mood.h"
#include "level/level_test.h"
#include "level/stations/fireplace.h"

namespace Corvane {
namespace {

/// What the hotel in the mountains has besides: the fire and the fair.
class Mountains : public LevelTest {
 protected:
  explicit Mountains(const std::string& lighter = "matches") {
    // Set before Begin, which writes it into the hotel's XML. It replaces the default fields, so
    // lastOrders is not given here.
    directorFields = "stations='fire " + lighter + " wheel snowman firework'";
    File("lobby.xml", R"(<object name="Lobby">
      <object name="Fire" template="hotels/Alps/stations/fire"/>
      <object name="Terrace" template="hotels/Alps/stations/terrace" position="0 200"/>
      <object name="Snowman" template="hotels/Alps/stations/snowman" position="-500 -200"/>
      <object name="Rocket" template="hotels/Alps/stations/firework" position="500 -200"/>
    </object>)");
    // The lobby is in the scene before Begin prepares the level. It is a root of its own: In
    // searches here, while At and Tap search the hotel.
    lobby = &engine->assets.Load<engine::Template>("lobby")->Copy();
    Begin();
  }

  /// Somebody in winter clothes.
  Guest& Arrive(const std::string& tasks) {
    // Named apart from the files that Come writes, so both kinds of guest can be used in one test.
    // The fire variable is declared for the tasks that look up the waypoint and pass it on as
    // $fire.
    const std::string name = "stay" + std::to_string(++stays);
    File(name + ".xml", "<tree><variable name='fire' type='object'/>" + tasks + "</tree>");
    engine::SceneObject& person = engine->assets.Load<engine::Template>("hotels/Alps/people/guest")->CopyInactive();
    engine::BehaviorTree::Find(person, "Logic")->SetTree(engine->assets.Load<engine::TreeAsset>(name));
    person.SetActive(true);
    return *person.Get<Guest>();
  }
  template <class T>
  T& In(const char* path) {
    return *lobby->Find(path)->Get<T>();
  }

  engine::SceneObject* lobby;
  int stays = 0;
};

TEST_F(Mountains, WarmthStaysWhenTheFireGoesOut) {
  Guest& guest = Arrive(R"(<Call operation="AlpsGuest.FreezeGuest"/><FindWaypoint waypointKey="fire" result="$fire"/>
    <WarmTask fireplaceObj="$fire" warmDuration="7"/><Call operation="AlpsGuest.WarmGuest"/><WaitForEvent eventName="x"/>)");
  auto& fire = In<Fireplace>("Fire/Thing");
  // Lights the fire the way a player does, by a tap on the matches, and so includes the servant's
  // way there.
  const auto light = [&] {
    In<Interactable>("Fire/Thing/Matches/Thing").Invoke();
    return Until([&] { return fire.Burns(); });
  };
  Wait(1);
  EXPECT_EQ(AlpsGuest::EnabledFrozenCount(), 1);
  ASSERT_TRUE(light());
  // One fire lasts 3.5 seconds and the guest needs 7, so after the first he is still frozen. The
  // second has to supply just the other 3.5, hence the limit of 4.5 seconds; if the warmth were
  // lost in between, he would still be frozen then.
  ASSERT_TRUE(Until([&] { return !fire.Burns(); }, 6));
  Wait(10);
  EXPECT_TRUE(guest.Get<AlpsGuest>()->IsFrozen()) << "Ashes warm nobody.";
  ASSERT_TRUE(light());
  EXPECT_TRUE(Until([] { return AlpsGuest::EnabledFrozenCount() == 0; }, 4.5f)) << "Half of it is done.";
  // The guest is still counted among the guests, just no longer among the frozen.
  EXPECT_EQ(AlpsGuest::EnabledCount(), 1);

  ASSERT_TRUE(light());
  EventManager::Fire(Level_End{});
  EXPECT_FALSE(fire.Burns());
  fire.EnableWarm();
  EventManager::Fire(Level_Prepare{});
  EXPECT_FALSE(fire.Burns()) << "Nobody is warmed by what was lit before the level.";
}

TEST_F(Mountains, NobodyCelebratesAroundAshes) {
  auto& fire = In<Fireplace>("Fire/Thing");
  Wait(1);
  EventManager::Fire(Level_Closing{.Won = false});
  EXPECT_FALSE(fire.Burns());
  EventManager::Fire(Level_Closing{.Won = true});
  // Far longer than the 3.5 seconds of a log, so this shows that the fire of a won level does not
  // burn down. It also outlasts a won Level_End, and only the next Level_Prepare puts it out.
  Wait(20);
  EXPECT_TRUE(fire.Burns());
  EventManager::Fire(Level_End{.Win = true, .Forced = false});
  EXPECT_TRUE(fire.Burns());
  EventManager::Fire(Level_Prepare{});
  EXPECT_FALSE(fire.Burns());
}

TEST_F(Mountains, NobodyIsSentToAFireThatBurns) {
  auto& fire = In<Fireplace>("Fire/Thing");
  auto& matches = In<Interactable>("Fire/Thing/Matches/Thing");
  matches.Invoke();
  // The bellboy must already be on his way, or the check below would pass without any task being
  // dropped.
  ASSERT_TRUE(Until([&] { return Bellboy().CurrentTask.Get() == &matches; }));
  fire.EnableWarm();
  Wait(0.2f);
  EXPECT_FALSE(Bellboy().IsBusy()) << "He need not go on.";
  // While the fire burns the matches take no taps at all; once it is out they do again.
  EXPECT_FALSE(engine::EventSystem::Handles<engine::PointerDownHandler>(matches.Object()));
  fire.DisableWarm();
  EXPECT_TRUE(engine::EventSystem::Handles<engine::PointerDownHandler>(matches.Object()));
}

class WoodFire : public Mountains {
 protected:
  // The base constructor has already begun the level with wood-fire in place of the matches when
  // this event is fired.
  WoodFire() : Mountains("wood-fire") { EventManager::Fire(Level_Prepare{}); }
};

TEST_F(WoodFire, WoodThatIsLaidInAheadWaitsForWhoeverIsCold) {
  auto& fire = In<Fireplace>("Fire/Thing");
  auto& pit = In<Interactable>("Fire/Thing/Wood/Thing");
  const engine::SceneObject& wood = *lobby->Find("Fire/Thing/Look/Wood");
  // The log is put straight into the bellboy's hands, so no time goes into fetching it. The tap
  // has to queue the pit at once, because Until asks before the first step and would otherwise
  // return immediately.
  const auto bring = [&] {
    Bellboy().PickUpItem(engine->assets.Load<engine::Template>("items/log")->Copy());
    pit.Invoke();
    return Until([&] { return !pit.isQueued; }, 20);
  };
  // Lets about two frames pass first, so that the look of the fireplace can catch up with its
  // state.
  const auto isWoodSeen = [&] { return Wait(0.1f), wood.Active(); };
  EXPECT_FALSE(isWoodSeen());
  ASSERT_TRUE(bring());
  EXPECT_TRUE(isWoodSeen());
  EXPECT_FALSE(fire.Burns());
  const char* comesIn = R"(<PerformOrder order="hotels/Alps/orders/warm-up"/><WaitForEvent eventName="x"/>)";
  const auto isCold = [&](const Guest& guest) { return Until([&] { return guest.IsServable(); }, 20); };
  // From here a tap without a log is enough: the one laid in earlier is used up, so no wood is
  // seen once the fire is out.
  ASSERT_TRUE(isCold(Arrive(comesIn)));
  pit.Invoke();
  ASSERT_TRUE(Until([&] { return fire.Burns(); }, 5)) << "It takes no other log.";
  ASSERT_TRUE(Until([&] { return !fire.Burns(); }, 10));
  EXPECT_FALSE(isWoodSeen());
  ASSERT_TRUE(isCold(Arrive(comesIn)));
  ASSERT_TRUE(bring());
  EXPECT_TRUE(fire.Burns()) << "Somebody is waiting for it.";
  // This log arrives while the fire burns. It is not burnt along with the other but kept, and
  // shows when the fire is out.
  ASSERT_TRUE(bring());
  ASSERT_TRUE(Until([&] { return !fire.Burns(); }, 10));
  EXPECT_TRUE(isWoodSeen()) << "The next one lies ready.";
}

TEST_F(Mountains, ASecondTapOnTheFireHasItLitBeforeAllElse) {
  auto& rocket = In<Interactable>("Rocket/Thing");
  auto& matches = In<Interactable>("Fire/Thing/Matches/Thing");
  In<Interactable>("Snowman/Thing").Invoke();
  rocket.Invoke();
  matches.Invoke();
  // The second tap on the same station is what moves it ahead of the rocket, which was tapped
  // earlier.
  matches.Invoke();
  ASSERT_TRUE(Until([&] { return In<Fireplace>("Fire/Thing").Burns(); }, 20));
  // A rocket that has been fired is inactive, so an active one here proves that the fire came
  // first.
  EXPECT_TRUE(rocket.Object().Active());
  EXPECT_TRUE(Until([&] { return !rocket.Object().Active(); }, 40)) << "Nothing else is forgotten for it.";
}

TEST_F(Mountains, TheFireGoesOnForLatecomers) {
  auto& fire = In<Fireplace>("Fire/Thing");
  Wait(1);
  fire.EnableWarm();
  // With 3 of 3.5 seconds gone, the guest who needs 2.5 comes too late for a single log. The check
  // 1.5 seconds later is at 4.5, when the fire would be out if it did not go on for him. It stops
  // once he is warm.
  Wait(3);
  Arrive(R"(<Call operation="AlpsGuest.FreezeGuest"/><FindWaypoint waypointKey="fire" result="$fire"/>
    <WarmTask fireplaceObj="$fire" warmDuration="2.5"/><Call operation="AlpsGuest.WarmGuest"/><WaitForEvent eventName="x"/>)");
  Wait(1.5f);
  EXPECT_TRUE(fire.Burns()) << "A log burns for 3.5 seconds.";
  EXPECT_TRUE(Until([] { return AlpsGuest::EnabledFrozenCount() == 0; }, 3));
  EXPECT_FALSE(fire.Burns());
}

TEST_F(Mountains, WhoeverIsThawedInPartAsksForTheFireAgain) {
  File("questions.xml", R"(<object name="Questions">
    <object><AlpsFrozenGuestsCountDecision op="Equals" count="1"/></object>
    <object><DecisionFireplaceEnabled fireplaceWayPointTag="fire"/></object>
  </object>)");
  const auto questions = engine->assets.Load<engine::Template>("questions")->Copy().AllInChildren<DecisionComponent>();
  ASSERT_EQ(questions.size(), 2u);
  // The order follows the XML: first the count of frozen guests, then the state of the fire.
  DecisionComponent &oneIsFrozen = *questions[0], &burns = *questions[1];
  EXPECT_FALSE(oneIsFrozen.IsTrue());

  Guest& guest =
      Arrive(R"(<Call operation="AlpsGuest.FreezeGuest"/><PerformOrder order="hotels/Alps/orders/warm-up"/>)");
  ASSERT_TRUE(Until([&] { return guest.IsServable(); }, 20));
  EXPECT_TRUE(oneIsFrozen.IsTrue());
  EXPECT_FALSE(burns.IsTrue());
  auto& fire = In<Fireplace>("Fire/Thing");
  fire.EnableWarm();
  // One second is too short to thaw him. He cannot be served while he warms himself, and when the
  // fire goes out he must ask again within a second.
  Wait(1);
  EXPECT_TRUE(burns.IsTrue());
  EXPECT_FALSE(guest.IsServable()) << "Patience rests at the fire.";
  fire.DisableWarm();
  EXPECT_TRUE(Until([&] { return guest.IsServable(); }, 1));

  EventManager::Fire(Level_End{.Win = true, .Forced = false});
  EXPECT_TRUE(Until([&] { return !oneIsFrozen.IsTrue(); }, 2)) << "Nobody freezes at the party.";
}

TEST_F(Mountains, WhoeverThawsInCompanyPaysMore) {
  // Returns the order and not the guest, as the reward is read from it after it is complete.
  const auto cold = [&] {
    Guest& guest = Arrive(R"(<PerformOrder order="hotels/Alps/orders/warm-up"/><WaitForEvent eventName="x"/>)");
    EXPECT_TRUE(Until([&] { return guest.IsServable(); }, 20));
    return guest.order;
  };
  auto& fire = In<Fireplace>("Fire/Thing");
  const auto& number = In<engine::Text>("Fire/Thing/Worth/Board/Number");
  const auto pays = [&](const std::shared_ptr<Order>& order) {
    EXPECT_TRUE(Until([&] { return order->GetState() == Order::State::COMPLETE; }, 5));
    return order->Reward.Gold.Calculate();
  };
  const auto first = cold();
  Wait(0.1f);
  EXPECT_EQ(number.Shown(), "12");
  // Two guests together are worth 42 and not twice 12, which would be 24. The board has to show
  // this before the fire is lit, and the orders must then pay the same sum.
  const auto second = cold();
  Wait(0.1f);
  EXPECT_EQ(number.Shown(), "42") << "What a fire would bring now.";
  const auto& people = In<engine::HorizontalLayout>("Fire/Thing/Worth/Board/People").Object().Children();
  EXPECT_EQ(std::ranges::count_if(people, [](const auto& head) { return head->Active(); }), 2);
  fire.EnableWarm();
  EXPECT_EQ(pays(first) + pays(second), 42);
  EXPECT_EQ(In<engine::Text>("Fire/Thing/Total/Board/Number").Shown(), "42") << "What it has brought.";

  const auto alone = cold();
  fire.EnableWarm();
  EXPECT_EQ(pays(alone), 12);

  fire.DisableWarm();
  const auto late = cold();
  Wait(0.1f);
  // Pushes the order just past the end of its present stage instead of waiting for it. The worth
  // then falls from 12 to 9.
  late->Update(late->TimeBeforeNextStage() + 0.1f);
  Wait(0.1f);
  EXPECT_EQ(number.Shown(), "9");
  EXPECT_TRUE(In<engine::ClipPlayer>("Fire/Thing/Worth").Playing("less")) << "One sees that waiting has its price.";
}

TEST_F(Mountains, TheWheelWaitsForNobodyWhoIsGone) {
  const char* ride = R"(<PerformOrder order="hotels/Alps/orders/ride"/><WaitForEvent eventName="x"/>)";
  auto& wheel = In<Koleso>("Terrace/Thing/Wheel");
  const auto sells = [&](Guest& guest) {
    // Taps only once the guest can be served, and counts the ride as sold when he no longer can
    // be.
    return Until([&] { return guest.IsServable(); }) &&
           (In<Interactable>("Terrace/Thing").Invoke(), Until([&] { return !guest.IsServable(); }));
  };
  // A guest rides as long as he hangs below the wheel in the scene. One without a parent is ruled
  // out before the search upwards.
  const auto rides = [&](const Guest& guest) { return guest.Object().Parent() && guest.InParents<Koleso>() == &wheel; };

  Guest& lost = Arrive(ride);
  ASSERT_TRUE(sells(lost));
  // Gone after the sale but before the ride. The next guest can get on only if the wheel does not
  // keep the place for this one.
  lost.Object().Destroy();
  Guest& first = Arrive(ride);
  ASSERT_TRUE(sells(first));
  ASSERT_TRUE(Until([&] { return rides(first); }));
  EXPECT_TRUE(Until([&] { return Is(first, Order::State::COMPLETE); }, 0.1f)) << "Nobody loses patience up there.";
  EXPECT_TRUE(Until([&] { return !rides(first); })) << "Once around.";

  Guest& second = Arrive(ride);
  ASSERT_TRUE(sells(second));
  ASSERT_TRUE(Until([&] { return rides(second); }));
  EventManager::Fire(Level_Reset{});
  // No frame passes after the event, so the rider has to be taken off the wheel while it is being
  // handled.
  EXPECT_FALSE(rides(second));
}

TEST_F(Mountains, EachLevelBeginsWithSnowAndARocket) {
  Guest& guest = Arrive(R"(<WaitForEvent eventName="x"/>)");
  Wait(1);
  const float before = guest.Get<Mood>()->Happiness();
  auto& rocket = In<Interactable>("Rocket/Thing");
  rocket.Invoke();
  ASSERT_TRUE(Until([&] { return !rocket.Object().Active(); }));
  // The guest's tree only waits for an event that nobody fires, so the 3 points come from the
  // rocket.
  EXPECT_EQ(guest.Get<Mood>()->Happiness(), before + 3);

  auto& snowman = In<Interactable>("Snowman/Thing");
  const engine::SceneObject& hat = *lobby->Find("Snowman/Thing/Look/Clothes/Hat");
  // The hat is checked before each visit, so it may appear only with the third, which also
  // disables the snowman. Reset and a new level have to undo both.
  for (int visit = 0; visit < 3; ++visit) {
    EXPECT_FALSE(hat.Active());
    snowman.Invoke();
    ASSERT_TRUE(Until([&] { return !snowman.isQueued; }, 20));
  }
  EXPECT_FALSE(snowman.Enabled());
  EXPECT_TRUE(hat.Active());
  Reset();
  Play();
  EventManager::Fire(Level_Prepare{});
  EXPECT_TRUE(snowman.Enabled());
  EXPECT_FALSE(hat.Active());
  EXPECT_TRUE(rocket.Object().Active());
}

TEST_F(Mountains, TheFinishedSnowmanGivesNewPatience) {
  // She tells what he is for.
  Hostess().Object().SetParent(&engine::SceneObject::Make("Staff"));
  // LevelTest does not link this folder, so it has to be linked before the barks are loaded.
  std::filesystem::create_directory_symlink(HOTEL_CONTENT "/barks", folder + "/barks");
  engine->assets.Load<engine::Template>("barks/barks")->Copy();
  const Guest& guest = Arrive(R"(<PerformOrder order="hotels/Alps/orders/warm-up"/><WaitForEvent eventName="x"/>)");
  ASSERT_TRUE(Until([&] { return guest.IsServable(); }, 20));
  auto& snowman = In<Interactable>("Snowman/Thing");
  const auto build = [&] { return snowman.Invoke(), Until([&] { return !snowman.isQueued; }, 20); };
  // Two visits leave the snowman unfinished while patience runs down below 0.9. More than 0.95
  // after the third can then only come from a refill.
  ASSERT_TRUE(build() && build());
  EXPECT_LT(guest.order->PatienceLeft(), 0.9f);
  ASSERT_TRUE(build());
  EXPECT_TRUE(Until([&] { return guest.order->PatienceLeft() > 0.95f; }, 1));
}

}  // namespace
}  // namespace Corvane
