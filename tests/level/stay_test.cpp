/*
 * Follows guests from the line at the reception through their suite to the bill, and checks above
 * all whom a tap is meant for. ComesTo creates a guest whose behaviour is a string of XML tasks;
 * the tests then tap the desk, suites, wishes or plain points and look at order states, suite
 * owners and bookings. Hints and departures are logged in told through events. Begin has to come
 * before guests or suites are used, and most tests wait until an order is servable before they
 * tap. Two derived fixtures set up situations that several tests share.
 */
#include "engine/animation/clip_player.h"
#include "engine/animation/rig_player.h"
#include "engine/animation/rig_renderer.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprite_renderer.h"
#include "hotel/comments/bark_bubble.h"
#include "hotel/comments/bark_controller.h"
#include "level/flow/level_stats.h"
#include "level/guests/guest_queue.h"
#include "level/hud/guest_bubble.h"
#include "level/hud/misses_widget.h"
#include "level/hud/smiles.h"
#include "level/level_test.h"
#include "level/orders/move_in_order.h"
#include "level/rooms/reception_desk.h"
#include "level/staff/task_queue.h"
#include "level/stations/item_consumer.h"

namespace Corvane {
namespace {

using State = Order::State;

/// Guests from the reception to the reception.
class Stays : public LevelTest {
 protected:
  // The three handlers write into one string, so the order of hints, expired orders and departures
  // can be compared as a whole.
  Stays() {
    EventManager::Subscribe(this, &Stays::OnHint);
    EventManager::Subscribe(this, &Stays::OnExpired);
    EventManager::Subscribe(this, &Stays::OnServed);
  }
  // Without this the subscriptions would outlive the fixture, and a later event would reach a
  // destroyed object.
  ~Stays() override { EventManager::Drop(this); }
  void OnHint(const Game_HintShown& event) {
    // Each entry ends with a blank. Tests that compare the whole string therefore also fail on a
    // hint too many, while toldOver keeps just the last character.
    told += event.hintName + " ";
    toldOver = event.characterName;
  }
  void OnExpired(const Objective_OrderExpired&) { told += "expired "; }
  void OnServed(const Objective_GuestServed&) { told += "gone "; }

  // The variables stand before the tasks, because these refer to them as $in, $out and $juice.
  Guest& ComesTo(const std::string& tasks, const std::string& who = "people/guest") {
    return Come(
        "<variable name='in' type='order' value='check-in'/><variable name='out' type='order' value='check-out'/>"
        "<variable name='juice' type='order' value='juice'/>" +
            tasks,
        who);
  }
  bool WaitsForService(const Guest& guest) {
    return Until([&] { return Is(guest, State::SERVABLE); });
  }
  /// At once; then it goes home.
  bool Pays(Guest& guest) {
    // Paying is recognised by the guest's disappearance, the last step of CheckOut. The Ref turns
    // empty then, whereas the plain reference must not be used any more once this has returned
    // true.
    const engine::Ref<Guest> one = guest;
    return Until([&] { return !one; }, 0.5f);
  }
  void TapWish(const Guest& guest) {
    engine::PointerEvent tap;
    // Finds the bubble by the order it shows. If no bubble shows that order, nothing is tapped and
    // nothing fails here.
    for (GuestBubble* wish : engine->scenes.All<GuestBubble>())
      if (wish->ShownOrder() == guest.order) return wish->OnPointerDown(tap);
  }
  bool IsOffered(const char* suite) {
    return Until([&] { return At<Suite>(suite).Selector()->IsSelectable(); });
  }
  /// The hostess is called, and gives whoever she talks to that suite.
  bool IsSentTo(const char* suite) {
    // True means that the suite was offered and chosen. The guest's order may complete a little
    // later, so callers wait for that themselves.
    Tap("Desk");
    if (!IsOffered(suite)) return false;
    Choose(suite);
    return true;
  }
  /// The second one in line, in the moment in which the first one has a suite.
  Guest& WaitsBehindWhoeverGetsASuite() {
    // Returns as soon as the first order is complete, before the line has moved, so that callers
    // can watch the next guest step forward.
    Guest& first = ComesTo(CheckIn);
    EXPECT_TRUE(WaitsForService(first));
    Guest& next = ComesTo(CheckIn);
    EXPECT_TRUE(WaitsForService(next));
    EXPECT_TRUE(IsSentTo("Sea"));
    EXPECT_TRUE(Until([&] { return Is(first, State::COMPLETE); }, 5));
    return next;
  }
  bool IsMarked(const char* suite) { return At<Suite>(suite).Object().Find("Selector/Green")->Active(); }
  bool IsUrgent(const char* suite) { return At<Suite>(suite).Object().Find("LinenWish/Urge")->Active(); }
  // These guests dream of the sea. No test sends the event x, so once the order has ended the
  // guest stays instead of running out of tasks.
  static constexpr const char* CheckIn =
      "<PerformOrder order='$in' returnSuccess='false'/><WaitForEvent eventName='x'/>";
  static constexpr const char* ToGarden =
      "<variable name='garden' type='order' value='orders/check-in-garden'/><PerformOrder order='$garden'/>"
      "<WaitForEvent eventName='x'/>";
  static constexpr const char* Anywhere =
      "<variable name='any' type='order' value='orders/check-in-calm'/><PerformOrder order='$any'/>"
      "<WaitForEvent eventName='x'/>";
  // Pays, gives the suite back, leaves and is destroyed, in that order. Pays relies on the
  // destruction at the end.
  static constexpr const char* CheckOut =
      "<PerformOrder order='$out'/><Call operation='Guest.ForceVacate'/><EvictGuest/><Destroy/>";
  static constexpr const char* Juice = "<PerformOrder order='$juice'/><WaitForEvent eventName='x'/>";

  std::string told, toldOver;
};

TEST_F(Stays, OneSeesWhatAGuestWillWantOnceItIsInItsSuite) {
  Begin();
  Guest& guest = ComesTo(
      "<variable name='wishes' type='order' value='orders/juice'/><variable name='orders' type='int' value='1'/>"
      "<PerformOrder order='$in'/><Wait seconds='0.5'/><GoTo position='$trainerPoint'/><Wait seconds='2'/>"
      "<PerformOrder order='$wishes'/>");
  const auto thinks = [&] { return guest.Object().Find("Thought/Cloud")->ActiveSelf(); };
  ASSERT_TRUE(WaitsForService(guest));
  EXPECT_FALSE(thinks());
  ASSERT_TRUE(IsSentTo("Sea"));
  // Until is expected to run out here: for 0.4 seconds after the choice no thought may show, and
  // only then may it appear.
  EXPECT_FALSE(Until(thinks, 0.4f)) << "In line it would be taken for what they want there.";
  EXPECT_TRUE(Until(thinks, 3));
  ASSERT_TRUE(WaitsForService(guest));
  // The order is servable already, and the cloud gets one frame to give way to the wish itself.
  Frames(1);
  EXPECT_FALSE(thinks()) << "Now it says so.";
}

TEST_F(Stays, ATapOnWhoThinksOfAWishIsForThat) {
  Begin();
  Guest& guest = ComesTo(
      "<variable name='wishes' type='order' value='orders/juice'/><variable name='orders' type='int' value='1'/>"
      "<variable name='garden' type='order' value='orders/check-in-garden'/><PerformOrder order='$garden'/>"
      "<GoTo position='$trainerPoint'/><Wait seconds='6'/><PerformOrder order='$wishes'/>"
      "<WaitForEvent eventName='x'/>");
  ASSERT_TRUE(WaitsForService(guest));
  ASSERT_TRUE(IsSentTo("Garden"));
  ASSERT_TRUE(Until([&] { return guest.Object().Find("Thought/Cloud")->ActiveSelf(); }, 5));
  ASSERT_TRUE(WaitsForService(ComesTo(ToGarden)));
  Suite& garden = At<Suite>("Garden");
  TaskQueue& errands = *TaskQueue::GetInstance(ServantRole::Bellboy);
  garden.SetSleeping(true);
  Wait(0.6f);
  const auto& sleeper = *Object("Garden/Bed/Sleeper").Get<engine::RigPlayer>();
  // Takes the point from the head bone, so the touch hits the sleeper wherever the rig has laid
  // it.
  const engine::Vec3 head = sleeper.Object().ToWorld(engine::Vec3(sleeper.Bone("head").origin));
  Touch(head.Flat());
  // That Cancel succeeds proves that the touch had queued the errand. It also takes the errand
  // back, so the next part starts with none.
  EXPECT_TRUE(errands.Cancel(*garden.itemReceiver, false)) << "Also in bed.";
  garden.SetSleeping(false);
  Wait(1);

  Tap("Juice");
  // A point 100 above the feet lies on the body. The guest has no order yet, so the errand has to
  // be held until the wish appears, and the suite must not be kept for the other one who waits for
  // a garden.
  Touch(guest.Object().Position().Flat() + engine::Vec2(0, 100));
  EXPECT_FALSE(garden.KeptFor());
  EXPECT_TRUE(errands.Holds(*garden.itemReceiver));
  Tap("Linen");
  EXPECT_TRUE(Until([this] { return Bellboy().HasItem("linen"); }, 3)) << "Other errands are not held up.";
  ASSERT_TRUE(WaitsForService(guest));
  EXPECT_TRUE(Until([&] { return Is(guest, State::COMPLETE); }, 5));
}

TEST_F(Stays, ATapOnWhoeverHasAWishIsForThemWhoeverPasses) {
  Begin();
  Tap("Juice");
  ASSERT_TRUE(Until([this] { return Bellboy().HasItem("juice"); }));
  Suite& garden = At<Suite>("Garden");
  Guest& thirsty = ComesTo(Juice);
  thirsty.Object().SetPosition(garden.GuestPoint().Position());
  thirsty.SetSuite(&garden);
  Guest& leaving = ComesTo("<WaitForEvent eventName='leave'/>" + std::string(CheckOut));
  leaving.SetSuite(&At<Suite>("Sea"));
  ASSERT_TRUE(WaitsForService(thirsty));
  leaving.LogicBehavior()->SendEvent("leave");
  Wait(0.2f);
  // Puts the leaving guest 10 below the thirsty one, so that one touch meets both. They are moved
  // anew each time because the leaving one walks on.
  const auto touchBoth = [&] {
    leaving.Object().SetPosition(thirsty.Object().Position() - engine::Vec3{0, 10});
    Touch(thirsty.Object().Position().Flat() + engine::Vec2(0, 100));
  };
  touchBoth();
  EXPECT_TRUE(garden.itemReceiver->isQueued);
  EXPECT_TRUE(Is(leaving, State::NON_SERVABLE));
  // By the second touch the juice is on its way, so the same spot now means the one who wants to
  // pay.
  Wait(0.5f);
  touchBoth();
  EXPECT_TRUE(Pays(leaving)) << "Nobody else needs that one.";
}

TEST_F(Stays, ATapIsForWhoeverStandsNearestToIt) {
  Begin();
  Guest& leaving = ComesTo("<WaitForEvent eventName='leave'/>" + std::string(CheckOut));
  leaving.SetSuite(&At<Suite>("Garden"));
  Guest& passing = ComesTo("<WaitForEvent eventName='x'/>");
  passing.SetSuite(&At<Suite>("Sea"));
  Wait(0.2f);
  leaving.LogicBehavior()->SendEvent("leave");
  Wait(0.2f);
  const engine::Vec3 place = leaving.Object().Position();
  // The touch is straight above the leaving guest. The other stands 30 to the side and 10 lower,
  // so being further down must not outweigh being nearer.
  passing.Object().SetPosition(place - engine::Vec3{30, 10});
  Touch(place.Flat() + engine::Vec2(0, 100));
  EXPECT_TRUE(Pays(leaving));
}

TEST_F(Stays, WhoeverNeedsNoSuiteMayBeTappedOnTheWay) {
  Begin();
  Tap("Juice");
  ASSERT_TRUE(Until([this] { return Bellboy().HasItem("juice"); }));
  // The first round taps before there is an order, the second while the order exists but cannot be
  // served yet. Both taps have to lead to the juice being brought.
  for (const bool isBeforeTheWish : {true, false}) {
    engine::SceneObject& place = At<Suite>(isBeforeTheWish ? "Garden" : "Sea").Object();
    Guest& visitor = ComesTo("<WaitForEvent eventName='sit'/>" + std::string(Juice));
    Wait(0.2f);
    const auto touch = [&] { Touch(visitor.Object().Position().Flat() + engine::Vec2(0, 100)); };
    // The visitor gets a place without owning the suite there: the routine reads it from the
    // variable, and BeServedAt tells where to bring the wish.
    visitor.LogicBehavior()->Variables().Set("suite", engine::Ref<engine::SceneObject>(place));
    visitor.BeServedAt(place);
    if (isBeforeTheWish) touch();
    visitor.LogicBehavior()->SendEvent("sit");
    Wait(0.2f);
    ASSERT_TRUE(Is(visitor, State::NON_SERVABLE));
    if (!isBeforeTheWish) touch();
    EXPECT_TRUE(Until([&] { return Is(visitor, State::COMPLETE); }, 10)) << isBeforeTheWish;
    // Fetches another juice, because each round starts from a bellboy who already carries one.
    Tap("Juice");
    ASSERT_TRUE(Until([this] { return Bellboy().HasItem("juice"); }));
  }
}

TEST_F(Stays, ATapInAFreeSuiteIsForWhoeverWaitsEvenIfItMeetsALeavingGuest) {
  Begin();
  Guest& leaving = ComesTo("<WaitForEvent eventName='leave'/>" + std::string(CheckOut));
  leaving.SetSuite(&At<Suite>("Sea"));
  Guest& waiting = ComesTo(ToGarden);
  ASSERT_TRUE(WaitsForService(waiting));
  leaving.LogicBehavior()->SendEvent("leave");
  Wait(0.2f);
  // The leaving guest is put into the free garden, with the touch 100 above the feet. It meets
  // both the suite and the guest, and the suite wins as long as somebody waits for it.
  leaving.Object().SetPosition({600, 50});
  Touch({600, 150});
  EXPECT_EQ(waiting.GetSuite(), &At<Suite>("Garden"));
  EXPECT_TRUE(Is(leaving, State::NON_SERVABLE));
  // The guest has walked on since the first touch and is put back, so that the second one differs
  // only in that nobody waits any more.
  leaving.Object().SetPosition({600, 50});
  Touch({600, 150});
  EXPECT_TRUE(Pays(leaving)) << "Nobody waits any more.";
}

TEST_F(Stays, ATapOnWhoeverHasHadTheirWishIsForTheSuiteAndPaysNothing) {
  Begin();
  Suite& garden = At<Suite>("Garden");
  Guest& guest = ComesTo("<WaitForEvent eventName='leave'/>" + std::string(CheckOut));
  guest.Object().SetPosition(garden.GuestPoint().Position());
  guest.SetSuite(&garden);
  const engine::Vec2 body = guest.Object().Position().Flat() + engine::Vec2(0, 100);
  // This touch comes before the guest wants to pay. Neither it nor the one below may be remembered
  // as a payment, which the order still not being servable shows at the end.
  Touch(body);
  Guest& next = ComesTo(ToGarden);
  ASSERT_TRUE(WaitsForService(next));
  // Naming the next guest first makes the following touch on the body a booking for that one.
  TapWish(next);
  Touch(body);
  EXPECT_EQ(garden.KeptFor(), &next);
  guest.LogicBehavior()->SendEvent("leave");
  Wait(0.2f);
  EXPECT_TRUE(Is(guest, State::NON_SERVABLE));
}

TEST_F(Stays, OneTapIsForAllWhoStandThereToPay) {
  Begin(AnyGoal, R"(<object name="Chalet"><Suite type="garden"/></object>)");
  std::vector<Guest*> guests;
  for (const char* suite : {"Garden", "Sea", "Chalet"}) {
    guests.push_back(&ComesTo("<WaitForEvent eventName='leave'/>" + std::string(CheckOut)));
    guests.back()->SetSuite(&Station<Suite>(suite));
  }
  // Lets the routines reach their first task, since an event sent earlier would find nobody
  // waiting for it.
  Wait(0.2f);
  for (Guest* one : {guests[0], guests[1]}) one->LogicBehavior()->SendEvent("leave");
  ASSERT_TRUE(WaitsForService(*guests[0]) && WaitsForService(*guests[1]));
  guests[2]->LogicBehavior()->SendEvent("leave");
  // The third guest has only just set out, so a single tap has to settle two bills and leave the
  // third open.
  Wait(0.1f);
  auto& desk = At<ReceptionDesk>("Desk");
  desk.OnTapped(guests[0]);
  EXPECT_TRUE(Pays(*guests[0]) && Pays(*guests[1]));
  EXPECT_FALSE(Pays(*guests[2])) << "Still on the way, and shows a coin there.";
}

TEST_F(Stays, ThePlayerChoosesTheSuite) {
  Begin();
  Guest& guest = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(guest));
  Tap("Desk");
  ASSERT_TRUE(IsOffered("Sea"));
  Wait(1);
  EXPECT_TRUE(Is(guest, State::SERVABLE)) << "Nothing is chosen yet.";
  Choose("Sea");
  ASSERT_TRUE(Until([&] { return Is(guest, State::COMPLETE); }, 1));
  EXPECT_EQ(guest.GetSuite(), &At<Suite>("Sea"));
  // The sea is this guest's dream: 20 gold, 3 likes and a match key. The garden below brings 10
  // gold and neither likes nor a match key.
  EXPECT_EQ(guest.order->Reward.ToString(), "OrderReward: Gold-20; Likes-3; Smiles-0; MatchKeys-1; Keys-1");
  EXPECT_FALSE(At<Suite>("Garden").Selector()->Object().Active());
  EXPECT_FALSE(At<Suite>("Sea").isSecondBest);

  Guest& next = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(next));
  Tap("Desk");
  ASSERT_TRUE(IsOffered("Garden"));
  // Choosing the occupied suite must change nothing, and the choice stays open for the garden.
  Choose("Sea");
  Wait(1);
  EXPECT_TRUE(Is(next, State::SERVABLE)) << "Somebody lives there.";
  Choose("Garden");
  ASSERT_TRUE(Until([&] { return Is(next, State::COMPLETE); }, 1));
  EXPECT_EQ(next.order->Reward.ToString(), "OrderReward: Gold-10; Likes-0; Smiles-0; MatchKeys-0; Keys-1");
  EXPECT_TRUE(At<Suite>("Garden").isSecondBest);

  Guest& late = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(late));
  Tap("Desk");
  Wait(2);
  // Both suites have owners by now, so the desk can only say so. The exact comparison also shows
  // that no hint came before.
  EXPECT_EQ(told, "no-rooms ");
}

TEST_F(Stays, AFreeSuiteIsGivenWithOneTap) {
  Begin();
  const auto tapGarden = [this] { Touch({600, 150}); };
  tapGarden();
  Wait(0.5);
  EXPECT_FALSE(Hostess().IsBusy()) << "Nobody has come.";

  Guest& leaving = ComesTo("<WaitForEvent eventName='leave'/>" + std::string(CheckOut));
  leaving.SetSuite(&At<Suite>("Garden"));
  Guest& guest = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(guest));
  leaving.LogicBehavior()->SendEvent("leave");
  ASSERT_TRUE(WaitsForService(leaving));
  engine::PointerEvent tap;
  // A free suite can be tapped without calling the hostess first. The guest who waits to pay at
  // the same desk must not be served along with it.
  At<Suite>("Sea").OnPointerDown(tap);
  ASSERT_TRUE(Until([&] { return Is(guest, State::COMPLETE); }, 5));
  EXPECT_EQ(guest.GetSuite(), &At<Suite>("Sea"));
  EXPECT_TRUE(Is(leaving, State::SERVABLE)) << "Nobody pays who is not tapped for it.";
  Tap("Desk");
  ASSERT_TRUE(Until([this] { return !At<Suite>("Garden").Owner(); }, 5));

  // Frees the sea and cleans the garden, so both can be had when the next dreamer of the sea
  // comes.
  guest.SetSuite(nullptr);
  At<Suite>("Garden").Clean();
  Guest& dreamer = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(dreamer));
  // The first tap on a room that is not the dream opens the choice. The second tap on the same
  // room carries it out.
  tapGarden();
  ASSERT_TRUE(IsOffered("Sea"));
  Wait(1);
  EXPECT_TRUE(Is(dreamer, State::SERVABLE)) << "The garden is not what this one dreams of.";
  tapGarden();
  ASSERT_TRUE(Until([&] { return Is(dreamer, State::COMPLETE); }, 1));
  EXPECT_EQ(dreamer.GetSuite(), &At<Suite>("Garden")) << "The player insists.";
}

TEST_F(Stays, WhoeverWasTappedGetsTheSuiteThatIsTappedNext) {
  Begin();
  Suite &sea = At<Suite>("Sea"), &garden = At<Suite>("Garden");
  Guest& first = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(first));
  Guest& dreamer = ComesTo(CheckIn);
  // At 1500 the guest is far from the desk and not servable. Being tapped has to be enough for the
  // next suite.
  dreamer.Object().SetPosition({1500, 0});
  Wait(0.2f);
  At<ReceptionDesk>("Desk").OnTapped(&dreamer);
  engine::PointerEvent tap;
  garden.OnPointerDown(tap);
  EXPECT_EQ(dreamer.GetSuite(), &garden) << "even on the way, and if it is not of their dreams";

  dreamer.SetSuite(nullptr);
  // Neither bed is made now, so the same pair of taps leads to a booking instead of a key.
  for (Suite* one : {&sea, &garden}) one->MakeDirty();
  TapWish(first);
  garden.OnPointerDown(tap);
  EXPECT_EQ(garden.KeptFor(), &first);
}

TEST_F(Stays, ASuiteMayBeTappedBeforeItsGuestIsAtTheDesk) {
  Begin();
  engine::PointerEvent tap;
  Guest& guest = ComesTo(CheckIn);
  guest.Object().SetPosition({1500, 0});
  Wait(0.2f);
  // The sea is what this guest dreams of, so it is handed over while they are still walking. No
  // order has to be servable for that.
  At<Suite>("Sea").OnPointerDown(tap);
  EXPECT_EQ(guest.GetSuite(), &At<Suite>("Sea")) << "The way by the desk would be a detour.";

  guest.SetSuite(nullptr);
  Guest& dreamer = ComesTo(CheckIn);
  dreamer.Object().SetPosition({1500, 0});
  Wait(0.2f);
  // For a guest on the way the garden would be the wrong room. The tap is dropped and not kept, as
  // the idle hostess shows once the wish is there.
  At<Suite>("Garden").OnPointerDown(tap);
  ASSERT_TRUE(WaitsForService(dreamer));
  Wait(0.5);
  EXPECT_FALSE(Hostess().IsBusy()) << "Nobody is sent to the wrong room by a tap that came before the wish.";
}

TEST_F(Stays, WhoIsEasygoingTakesAnySuiteAtOnce) {
  // Takes the place of the usual check-in order and has to be written before Begin. The sea is
  // still the right suite and pays more, 20 gold against 10, but the guest is easygoing.
  File("check-in.xml",
       R"(<MoveInAsset servant="Hostess" config="20 20 20" rewardConfig="6 5 4" likesRewardConfig="3 2 1"
      behaviorAsset="orders/routines/reception" correctSuiteType="sea" isEasygoing="true">
      <suites><entry key="garden" value="10 8 5"/><entry key="sea" value="20 16 10"/></suites></MoveInAsset>)");
  Begin();
  Guest& guest = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(guest));
  // One touch on the garden is enough here, where the ordinary dreamer of the sea needs two.
  Touch({600, 150});
  ASSERT_TRUE(Until([&] { return Is(guest, State::COMPLETE); }, 5));
  EXPECT_EQ(guest.GetSuite(), &At<Suite>("Garden"));
  EXPECT_TRUE(At<Suite>("Garden").isSecondBest) << "and sighs";

  guest.SetSuite(nullptr);
  // With the sea out of use only the garden is offered. It is chosen for the guest who dreams of
  // it, although the easygoing one came earlier.
  At<Suite>("Sea").MakeDirty();
  ASSERT_TRUE(WaitsForService(ComesTo(CheckIn)));
  Guest& other = ComesTo(ToGarden);
  ASSERT_TRUE(WaitsForService(other));
  Tap("Desk");
  ASSERT_TRUE(IsOffered("Garden"));
  EXPECT_EQ(At<ReceptionDesk>("Desk").ChoosesFor(), &other) << "who need not sigh";
}

TEST_F(Stays, ASuiteThatWasLeftHasToBeCleanedAndCanBeTakenAtOnce) {
  Begin();
  Guest& leaving = ComesTo(CheckOut);
  leaving.SetSuite(&At<Suite>("Garden"));
  ASSERT_TRUE(WaitsForService(leaving));
  // The order is held on to, because its reward is read after the guest is gone.
  const auto order = leaving.order;
  Tap("Desk");
  ASSERT_TRUE(Until([&] { return told == "gone "; }));
  EXPECT_EQ(order->Reward.ToString(), "OrderReward: Gold-6; Likes-3; Smiles-1; MatchKeys-0; Keys-0");
  EXPECT_FALSE(At<Suite>("Garden").Owner());
  EXPECT_FALSE(At<Suite>("Garden").IsClean());
  EXPECT_FALSE(IsUrgent("Garden")) << "another suite is free";
  // Urgency depends on all suites together: the dirty garden becomes urgent when no other is free,
  // and ceases to be once the sea is clean again.
  At<Suite>("Sea").MakeDirty();
  EXPECT_TRUE(IsUrgent("Garden") && IsUrgent("Sea"));
  At<Suite>("Sea").Clean();
  EXPECT_FALSE(IsUrgent("Garden"));

  Guest& coming = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(coming));
  Tap("Desk");
  ASSERT_TRUE(IsOffered("Sea"));
  EXPECT_FALSE(At<Suite>("Garden").Selector()->IsSelectable());
  // The suite is cleaned while the choice is already open. It has to join the offer without
  // another call, and the empty hands show that the linen was used.
  Tap("Linen");
  Touch({580, 100});
  EXPECT_TRUE(IsOffered("Garden")) << "cleaned while the guest stands at the desk";
  EXPECT_EQ(Bellboy().ItemsCarriedCount(), 0);
  Choose("Garden");
  EXPECT_TRUE(Until([&] { return Is(coming, State::COMPLETE); }, 1));
}

TEST_F(Stays, MissedDreamRoomsAreCounted) {
  // Four of the announced guests check in for a dream room and two match keys are needed, so 4 - 2
  // = 2 dreams may be missed. The waves start so late that the guests of this test are alone.
  Begin("<score><match_keys>2</match_keys></score><time_limit>1000</time_limit>",
        "<Waves><wave after='900' guests='4' checkIn='check-in'/><wave guests='2'/></Waves>");
  EventManager::Fire(Level_Prepare{});
  // A heart counts as whole if it is shown and its full picture is active, so a broken one is left
  // out.
  const auto whole = [this] {
    const auto& hearts = engine->scenes.FindObject("Misses")->Find("Hearts")->Children();
    return std::ranges::count_if(hearts, [](const auto& one) { return one->Active() && one->Find("Full")->Active(); });
  };
  EXPECT_EQ(whole(), 2) << "Two may be lost.";
  for (const char* suite : {"Garden", "Sea"}) {
    Guest& guest = ComesTo(CheckIn);
    ASSERT_TRUE(WaitsForService(guest));
    Tap("Desk");
    ASSERT_TRUE(IsOffered(suite));
    Wait(0.5);
    Choose(suite);
    if (suite == std::string("Garden")) {
      // The first choice of the wrong room only asks. After 4 seconds that question has lapsed and
      // the next tap asks again; another one half a second later is too early, and the one 0.9
      // seconds after that counts.
      Wait(4);
      Choose(suite);
      Wait(0.5);
      EXPECT_TRUE(Is(guest, State::SERVABLE)) << "Nobody misses a dream room by one tap, nor by one long after,";
      Choose(suite);
      Wait(0.9f);
      EXPECT_TRUE(Is(guest, State::SERVABLE)) << "nor before the question could be read.";
      Choose(suite);
    }
    ASSERT_TRUE(Until([&] { return Is(guest, State::COMPLETE); }, 5)) << suite;
    // One heart is left in both rounds, as the first guest missed the dream and the second got it.
    EXPECT_EQ(whole(), 1) << suite;
    EXPECT_EQ(guest.order->Reward.Likes.Calculate() > 0, suite == std::string("Sea")) << suite;
    EXPECT_EQ(guest.isSmiling, suite == std::string("Sea")) << suite;
    const engine::SceneObject& broken = *engine->scenes.FindObject("Misses")->Find("Hearts")->Child(1).Find("Lost");
    // The broken heart has arrived when its anchored position is zero. In the first round it is
    // still beside the guest, in the second it has long been home.
    const auto isUp = [&] { return broken.InterfaceRectangle()->AnchoredPosition() == engine::Vec2(); };
    EXPECT_EQ(isUp(), suite == std::string("Sea")) << "It breaks beside the guest,";
    EXPECT_TRUE(Until(isUp, 3)) << "and is then counted.";
  }
  EXPECT_FALSE(engine::Scenes::Get().First<Smiles>()->AreAllKept()) << "Who was let down smiles no more.";
}

TEST_F(Stays, WhoeverWasTappedMissesNoDreamForARoomThatSomebodyElseDreamsOf) {
  Begin("<score><match_keys>2</match_keys></score><time_limit>1000</time_limit>");
  At<Suite>("Sea").MakeDirty();
  Guest &dreamer = ComesTo(CheckIn), &gardener = ComesTo(ToGarden);
  ASSERT_TRUE(WaitsForService(dreamer) && WaitsForService(gardener));
  // The dreamer of the sea was tapped, but the garden goes to the one who dreams of it. Giving it
  // to the tapped guest would cost a dream while the gardener went without.
  TapWish(dreamer);
  engine::PointerEvent tap;
  At<Suite>("Garden").OnPointerDown(tap);
  EXPECT_TRUE(Until([&] { return gardener.GetSuite() == &At<Suite>("Garden"); }, 1));
  EXPECT_TRUE(Is(dreamer, State::SERVABLE));
}

TEST_F(Stays, NobodyElseSpeaksWhileAHeartIsAtStake) {
  // The content folder of the barks is linked into the test's folder before Begin, because the
  // template named there is loaded from it.
  std::filesystem::create_directory_symlink(HOTEL_CONTENT + std::string("/barks"), folder + "/barks");
  Begin("<score><match_keys>2</match_keys></score><time_limit>1000</time_limit>", "<object template='barks/barks'/>");
  Guest& guest = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(guest));
  Tap("Desk");
  ASSERT_TRUE(IsOffered("Garden"));
  BarkController& barks = *BarkController::Instance();
  const BarkBubble& chat =
      barks.Play(*Bellboy().bubblePin, "Chat", false, BarkController::HideAction::None, false, 1000);
  Wait(1);
  EXPECT_FALSE(chat.IsLeaving());
  // The garden is the wrong room, so this choice raises the question about the heart. The chat,
  // which would otherwise go on for 1000 seconds, has to make way at once.
  Choose("Garden");
  EXPECT_TRUE(chat.IsLeaving());
}

TEST_F(Stays, ASmileIsLostForGoodByWhoeverWaitsTooLongOrIsLetDown) {
  Begin();
  const Smiles& smiles = *engine::Scenes::Get().First<Smiles>();
  Guest& soonServed = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(soonServed));
  // Passes the fast and the medium stage by one second. Completing the order after that still
  // costs the smile.
  soonServed.order->Update(soonServed.order->config.fast + soonServed.order->config.medium + 1);
  soonServed.order->SetState(State::COMPLETE);
  EXPECT_EQ(smiles.Kept(), 0);
  soonServed.CheerUp();
  EXPECT_TRUE(soonServed.IsSad()) << "It is lost for good.";
  soonServed.Object().Destroy();

  Guest& letDown = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(letDown));
  // The second way to lose a smile: the order is completed in good time, but without the dream.
  letDown.missesDream = true;
  letDown.order->SetState(State::COMPLETE);
  EXPECT_EQ(smiles.Kept(), 0);

  for (int i = 0; i < 2; ++i) {
    Guest& late = ComesTo(CheckIn);
    ASSERT_TRUE(WaitsForService(late));
    late.order->Expire();
  }
  // One served late, one let down and two whose orders expired make 4 guests, and none of their
  // smiles is kept.
  EXPECT_EQ(smiles.Guests(), 4);
  EXPECT_EQ(smiles.Kept(), 0);
}

TEST_F(Stays, NobodyMindsAnotherRoomOnceTheGoalIsReached) {
  Begin("<score><match_keys>1</match_keys></score><time_limit>1000</time_limit>",
        "<Waves><wave after='900' guests='6' stay='idle'/></Waves>");
  EventManager::Fire(Level_Prepare{});
  Guest& guest = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(guest));
  const auto& stay = dynamic_cast<const MoveInOrder&>(*guest.order);
  EXPECT_FALSE(stay.HasGivenUpDream());
  // The goal asks for one match key, so this reaches it. A guest who is already waiting has to
  // give up the dream as well, not just those who come later.
  ObjectivesController::ScoreObjective->SetMatchKeysScore(1);
  EXPECT_TRUE(Until([&] { return stay.HasGivenUpDream(); }, 4)) << "The wish is for any room.";
  EXPECT_TRUE(LevelController::IsDoublePayTold()) << "The bar was seen to be full before.";
  ASSERT_TRUE(Until([] { return LevelController::LastOrdersLeft() > 0; }, 1));
  engine::PointerEvent tap;
  // A single tap on the garden now works for a dreamer of the sea, without the question and
  // without loss: the guest smiles and gives likes.
  At<Suite>("Garden").OnPointerDown(tap);
  EXPECT_EQ(guest.GetSuite(), &At<Suite>("Garden")) << "Nobody needs to ask the hostess by now.";
  ASSERT_TRUE(Until([&] { return Is(guest, State::COMPLETE); }, 5));
  EXPECT_TRUE(guest.isSmiling);
  EXPECT_GT(guest.order->Reward.Likes.Calculate(), 0);
}

TEST_F(Stays, OnlyWhoHesitatesOrLearnsIsShownTheDreamRoom) {
  Begin();
  // Looks for a sprite below the selector, that is for a frame around the suite, whatever its
  // colour.
  const auto hasFrame = [this](const char* suite) {
    return At<Suite>(suite).Object().Find("Selector")->InChildren<engine::SpriteRenderer>() != nullptr;
  };
  for (const bool learns : {true, false}) {
    Guest& guest = ComesTo(CheckIn);
    ASSERT_TRUE(WaitsForService(guest));
    // The guide has to be set before the desk is tapped. In this round the sea is marked as soon
    // as it is offered, in the other only after the player has hesitated for 3.5 seconds.
    if (learns) At<ReceptionDesk>("Desk").GuideNext(1);
    Tap("Desk");
    ASSERT_TRUE(IsOffered("Sea"));
    EXPECT_EQ(IsMarked("Sea"), learns);
    EXPECT_FALSE(hasFrame("Garden") || (hasFrame("Sea") && !learns)) << "One frame cannot mean right and wrong.";
    Wait(3.5);
    EXPECT_TRUE(IsMarked("Sea"));
    EXPECT_FALSE(IsMarked("Garden"));
    Choose("Sea");
    ASSERT_TRUE(Until([&] { return Is(guest, State::COMPLETE); }, 1));
    // Frees the sea again, since the next round needs it as an offer.
    guest.SetSuite(nullptr);
  }
}

TEST_F(Stays, WhoWouldLiveAnywhereIsShownAllFreeSuites) {
  Begin(AnyGoal, "<Waves><wave after='900' checkIn='check-in'/></Waves>");
  // The announced wave will bring dreamers, but whoever waits now has no preference, so both
  // suites are marked.
  ASSERT_TRUE(WaitsForService(ComesTo(Anywhere)));
  Tap("Desk");
  ASSERT_TRUE(IsOffered("Sea"));
  EXPECT_TRUE(IsMarked("Garden"));
  EXPECT_TRUE(IsMarked("Sea")) << "Even if somebody else will dream of it.";
}

TEST_F(Stays, ATapIsForNobodyWhoseDreamCannotHaveBeenNoticed) {
  Begin();
  Guest& first = ComesTo(Anywhere);
  ASSERT_TRUE(WaitsForService(first));
  ASSERT_TRUE(WaitsForService(ComesTo(CheckIn)));
  engine::PointerEvent tap;
  // The tap follows at the very moment in which the second guest's dream becomes visible. It is
  // therefore for the first in line, though the second dreams of just this suite.
  At<Suite>("Sea").OnPointerDown(tap);
  EXPECT_EQ(first.GetSuite(), &At<Suite>("Sea"));
}

TEST_F(Stays, WhoeverIsTappedIsSentNext) {
  Begin();
  Guest& first = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(first));
  Guest& second = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(second));
  const auto& desk = At<ReceptionDesk>("Desk");
  TapWish(second);
  ASSERT_TRUE(IsOffered("Sea"));
  EXPECT_EQ(desk.ChoosesFor(), &second);
  // The choice of the desk follows the latest tap: second, first and second again. Only that last
  // one may be sent.
  TapWish(first);
  EXPECT_EQ(desk.ChoosesFor(), &first) << "The player has changed their mind.";
  TapWish(second);
  Choose("Sea");
  ASSERT_TRUE(Until([&] { return second.GetSuite() == &At<Suite>("Sea"); }, 5));
  // Time for a leftover choice to show itself, for example by calling the hostess for the first
  // guest.
  Wait(1);
  EXPECT_TRUE(Is(first, State::SERVABLE));
  EXPECT_FALSE(Hostess().IsBusy()) << "One choice sends one guest.";
}

TEST_F(Stays, ATapMeansWhoeverIsSeenThere) {
  Begin();
  const auto& desk = At<ReceptionDesk>("Desk");
  const auto tap = [this](const Guest& guest) {
    engine::PointerEvent event;
    // Screen positions are world positions shifted by half the screen, 960 and 540. The extra 100
    // lifts the point from the feet to the body.
    event.position = guest.Object().Position().Flat() + engine::Vec2(960, 540 + 100);
    At<ReceptionDesk>("Desk").OnPointerDown(event);
  };
  Guest& first = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(first));
  Guest& second = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(second));
  // The second guest no longer stands on the seat, so the desk has to go by the place where the
  // guest is seen.
  second.Object().SetPosition({145, 0});  // As when the line moves up.
  tap(second);
  ASSERT_TRUE(IsOffered("Sea"));
  EXPECT_EQ(desk.ChoosesFor(), &second);
  tap(first);
  EXPECT_EQ(desk.ChoosesFor(), &first);
}

TEST_F(Stays, ARoomGoesToWhoeverAsksForJustThatKind) {
  Begin();
  const auto& desk = At<ReceptionDesk>("Desk");
  Guest& easy = ComesTo(Anywhere);
  ASSERT_TRUE(WaitsForService(easy));
  Guest& dreamer = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(dreamer));
  // The dreamer's wish has been visible for a second, which makes the difference to a tap in the
  // moment it appears: now the sea goes to the dreamer.
  Wait(1);
  Tap("Desk");
  ASSERT_TRUE(IsOffered("Sea"));
  // The desk chooses for the first in line, yet the kind of room decides in the end who gets it.
  EXPECT_EQ(desk.ChoosesFor(), &easy);
  Choose("Sea");
  EXPECT_TRUE(Until([&] { return dreamer.GetSuite() == &At<Suite>("Sea"); }, 5));
}

TEST_F(Stays, TheSignsOfSuitesAreSeenWhereDreamRoomsCount) {
  Begin("<score><match_keys>9</match_keys></score><time_limit>1000</time_limit>");
  ASSERT_TRUE(WaitsForService(ComesTo(CheckIn)));
  EXPECT_TRUE(Object("Sea/Plate/Kind").ActiveSelf());
}

TEST_F(Stays, AChoiceIsOnlyPointedOutOnceItsWordsCanBeRead) {
  std::filesystem::create_directory_symlink(HOTEL_CONTENT + std::string("/barks"), folder + "/barks");
  Begin("<score><match_keys>9</match_keys></score><time_limit>1000</time_limit>", "<object template='barks/barks'/>");
  BarkController& barks = *BarkController::Instance();
  barks.Play(*Bellboy().bubblePin, "Chat", false, BarkController::HideAction::None, false, 1000).comesAtOnce = true;
  Guest& first = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(first));
  // Two guests with the same dream wait, which gives the choice to be explained. While the chat is
  // running, ShowChoice refuses, and the refusal does not use up the advice.
  ASSERT_TRUE(WaitsForService(ComesTo(CheckIn)));
  EXPECT_FALSE(At<ReceptionDesk>("Desk").Advice().ShowChoice(first));
  barks.Silence();
  EXPECT_TRUE(At<ReceptionDesk>("Desk").Advice().ShowChoice(first));
}

TEST_F(Stays, ADreamIsOnlyCalledInDangerWhileItsRoomIsFree) {
  Begin("<score><match_keys>9</match_keys></score><time_limit>1000</time_limit>");
  Guest& guest = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(guest));
  guest.DecayOrderToRed();
  // The widget is searched for among inactive objects as well, since it need not be showing when
  // it is looked up.
  const auto* hearts = engine::Scenes::Get().First<MissesWidget>(engine::Inactive::Include);
  ASSERT_TRUE(hearts);
  EXPECT_TRUE(hearts->IsInDanger());
  // The clock of the guest is unchanged. Danger ends merely because the room can no longer be
  // given, and a warning would ask for something impossible.
  At<Suite>("Sea").MakeDirty();
  EXPECT_FALSE(hearts->IsInDanger());
}

TEST_F(Stays, WhoeverComesForAFreeRoomGetsItWhileAnotherKindIsChosen) {
  Begin("<score><match_keys>9</match_keys></score><time_limit>1000</time_limit>");
  At<Suite>("Garden").MakeDirty();
  Guest& gardener = ComesTo(ToGarden);
  ASSERT_TRUE(WaitsForService(gardener));
  TapWish(gardener);
  ASSERT_TRUE(IsOffered("Sea"));
  Suite& sea = At<Suite>("Sea");
  Guest& newcomer = ComesTo(CheckIn);
  // The line must already regard the newcomer as next for the sea before it is chosen. Otherwise
  // the choice would be for the gardener, whom the desk is busy with.
  ASSERT_TRUE(Until([&] { return At<ReceptionDesk>("Desk").Line().NextFor(sea) == &newcomer; }, 5));
  ASSERT_FALSE(Is(newcomer, State::SERVABLE)) << "still on the way";
  Choose("Sea");
  EXPECT_TRUE(Until([&] { return newcomer.GetSuite() == &sea; }, 1));
}

TEST_F(Stays, NobodyLosesTheirTurnWhileTheyAreJustSteppingForward) {
  Begin();
  const CheckInLine line = At<ReceptionDesk>("Desk").Line();
  Guest &first = ComesTo(CheckIn), &second = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(first));
  ASSERT_TRUE(WaitsForService(second));
  // The state alone does not cost a guest their turn, as it also changes while the line steps
  // forward. Being 900 further away does.
  first.SetOrderState(State::NON_SERVABLE);
  EXPECT_EQ(line.NextFor(At<Suite>("Sea")), &first);
  first.Object().SetPosition(first.Object().Position() + engine::Vec3(900, 0));
  EXPECT_EQ(line.NextFor(At<Suite>("Sea")), &second);
}

TEST_F(Stays, OfThoseWithOneDreamTheFirstOrWhoeverWasTappedGetsTheRoom) {
  Begin("<score><match_keys>9</match_keys></score><time_limit>1000</time_limit>");
  auto& desk = At<ReceptionDesk>("Desk");
  Guest& calm = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(calm));
  Guest& restless = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(restless));
  // The later guest is the more impatient one. Advice and room still go to the guest who came
  // first.
  restless.DecayOrderToRed();
  EXPECT_FALSE(desk.Advice().ShowChoice(restless));
  EXPECT_TRUE(desk.Advice().ShowChoice(calm));
  EXPECT_FALSE(desk.Advice().ShowChoice(calm)) << "One learns it once.";
  engine::PointerEvent tap;
  At<Suite>("Sea").OnPointerDown(tap);
  ASSERT_TRUE(Until([&] { return calm.GetSuite() == &At<Suite>("Sea"); }, 5));

  calm.SetSuite(nullptr);
  Guest& other = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(other));
  // The restless guest came before this one and is still waiting. The tap on the wish overrides
  // the line, and the suite goes to the one who was tapped.
  TapWish(other);
  At<Suite>("Sea").OnPointerDown(tap);
  EXPECT_TRUE(Until([&] { return other.GetSuite() == &At<Suite>("Sea"); }, 5)) << "The player has chosen.";
}

TEST_F(Stays, WhoeverIsTappedIsServedBeforeOthers) {
  Begin();
  Guest& payer = ComesTo(CheckOut);
  payer.SetSuite(&At<Suite>("Garden"));
  ASSERT_TRUE(WaitsForService(payer));
  Guest& guest = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(guest));
  // The payer came first and can be served, but the tap turns the hostess to the new guest. The
  // payer loses nothing and is served when tapped in turn.
  TapWish(guest);
  ASSERT_TRUE(IsOffered("Sea"));
  EXPECT_EQ(At<ReceptionDesk>("Desk").ChoosesFor(), &guest);
  EXPECT_TRUE(Is(payer, State::SERVABLE));
  TapWish(payer);
  EXPECT_TRUE(Until([this] { return !At<Suite>("Garden").Owner(); }, 5));
}

TEST_F(Stays, WhoeverWaitsFirstForASuiteDoesNotKeepOthersFromPaying) {
  Begin();
  At<Suite>("Sea").MakeDirty();
  ASSERT_TRUE(WaitsForService(ComesTo(CheckIn)));
  Guest& payer = ComesTo(CheckOut);
  payer.SetSuite(&At<Suite>("Garden"));
  ASSERT_TRUE(WaitsForService(payer));
  // A tap on the desk without a particular guest. The first in line cannot be helped, as one suite
  // is dirty and the other taken, so it has to reach the payer behind.
  At<ReceptionDesk>("Desk").OnTapped(nullptr);
  EXPECT_TRUE(Until([this] { return !At<Suite>("Garden").Owner(); }, 5));
}

TEST_F(Stays, WhoeverHasASuiteKeptIsNoLongerChosen) {
  Begin("<score><match_keys>4</match_keys></score><time_limit>1000</time_limit>");
  EventManager::Fire(Level_Prepare{});
  At<Suite>("Sea").MakeDirty();
  Guest& dreamer = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(dreamer));
  Guest& gardener = ComesTo(ToGarden);
  ASSERT_TRUE(WaitsForService(gardener));
  // Tapping the dreamer makes them the one chosen, and the booking of the sea uses that up. If the
  // choice lingered, the tap on the garden would be for the dreamer and not for the gardener.
  TapWish(dreamer);
  engine::PointerEvent tap;
  At<Suite>("Sea").OnPointerDown(tap);
  ASSERT_EQ(At<Suite>("Sea").KeptFor(), &dreamer);
  At<Suite>("Garden").OnPointerDown(tap);
  EXPECT_TRUE(Until([&] { return gardener.GetSuite() == &At<Suite>("Garden"); }, 5));
}

TEST_F(Stays, APromisedDreamCountsOnceForEachSuite) {
  Begin("<score><match_keys>4</match_keys></score><time_limit>1000</time_limit>");
  EventManager::Fire(Level_Prepare{});
  Suite& sea = At<Suite>("Sea");
  sea.MakeDirty();
  Guest &first = ComesTo(CheckIn), &other = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(first) && WaitsForService(other));
  const auto score = [] { return ObjectivesController::ScoreObjective->MatchKeysScore(); };
  // The booking passes from the first guest to the other. It scores with the first promise, and
  // neither the new promise nor moving in later adds to the 1.
  for (Guest* guest : {&first, &other}) {
    TapWish(*guest);
    engine::PointerEvent tap;
    sea.OnPointerDown(tap);
    ASSERT_EQ(sea.KeptFor(), guest);
    EXPECT_EQ(score(), 1);
  }
  sea.Clean();
  ASSERT_TRUE(Until([&] { return sea.Owner() == &other && Is(other, State::COMPLETE); }, 5));
  EXPECT_EQ(score(), 1) << "It has counted already.";
}

TEST_F(Stays, TheLineMovesUpOnceWhoeverLeavesItIsOutOfTheWay) {
  Begin();
  Guest& next = WaitsBehindWhoeverGetsASuite();
  const float seat = next.Object().Position().x;
  Wait(0.3f);
  // The place must not have changed at all after 0.3 seconds, while the guest can already be
  // served. Moving up means a smaller x, by more than 50.
  EXPECT_EQ(next.Object().Position().x, seat);
  EXPECT_TRUE(Is(next, State::SERVABLE)) << "Quick hands need not wait for that.";
  EXPECT_TRUE(Until([&] { return next.Object().Position().x < seat - 50; }, 2));
}

TEST_F(Stays, NobodyIsTooAngryToMoveUp) {
  Begin();
  Guest& next = WaitsBehindWhoeverGetsASuite();
  const float seat = next.Object().Position().x;
  // The angry gesture is sent while the line is about to move. The shorter limit of 1.7 seconds
  // shows that the step does not wait for it.
  next.SendBehaviorEvent("get-angry");
  EXPECT_TRUE(Until([&] { return next.Object().Position().x < seat - 50; }, 1.7f));
}

TEST_F(Stays, WhereNoSuiteIsFreeNobodyHasToSaySo) {
  Begin();
  for (const char* suite : {"Sea", "Garden"}) At<Suite>(suite).MakeDirty();
  Guest& guest = ComesTo(Anywhere);
  ASSERT_TRUE(WaitsForService(guest));
  TapWish(guest);
  // Two taps in a row, one on the guest and one on the desk, but the hint may be given just once.
  At<ReceptionDesk>("Desk").OnTapped(nullptr);
  Wait(2);
  EXPECT_EQ(told, "no-rooms ") << "The desk itself may have been tapped for somebody who has just paid.";
  EXPECT_EQ(toldOver, "none") << "The beds are pointed out.";
}

TEST_F(Stays, ATapJustAfterTheLineHasMovedIsForWhoeverStoodThere) {
  Begin();
  Guest &first = ComesTo(CheckIn), &second = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(first) && WaitsForService(second));
  Wait(0.5);
  const engine::Vec3 place = first.Object().Position();
  // The line has moved and the second guest stands where the first stood. For a moment, here 0.05
  // seconds, a tap on that spot still means the first; half a second later it means the one who is
  // there.
  first.Object().SetPosition(place - engine::Vec3{200, 0});
  second.Object().SetPosition(place);
  Wait(0.05f);
  engine::PointerEvent tap;
  tap.position = place.Flat() + engine::Vec2(960, 540 + 100);
  At<ReceptionDesk>("Desk").OnPointerDown(tap);
  EXPECT_EQ(At<ReceptionDesk>("Desk").Line().Picked(), &first);
  Wait(0.5);
  At<ReceptionDesk>("Desk").OnPointerDown(tap);
  EXPECT_EQ(At<ReceptionDesk>("Desk").Line().Picked(), &second);
}

TEST_F(Stays, WhoeverIsTappedAtTheDoorIsNextOnceInside) {
  Begin();
  Guest &first = ComesTo(CheckIn), &second = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(first) && WaitsForService(second));
  const Guest& third = ComesTo(CheckIn);
  Wait(1);
  // The tap meets the third guest, for whom there is no room in the line yet. Nobody is picked at
  // first, and the tap is redeemed once the first is let in and a seat becomes free.
  Touch({0, 150});
  ReceptionDesk& desk = At<ReceptionDesk>("Desk");
  EXPECT_EQ(desk.Line().Picked(), nullptr);
  desk.LetIn(first, At<Suite>("Sea"));
  EXPECT_TRUE(Until([&] { return desk.Line().Picked() == &third; }, 5));
}

TEST_F(Stays, WhoseDreamRoomIsTakenLetsOthersPass) {
  Begin();
  At<Suite>("Sea").SetOwner(&Come("<WaitForEvent eventName='never'/>"));
  auto& desk = At<ReceptionDesk>("Desk");
  Guest& first = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(first));
  Guest& second = ComesTo(ToGarden);
  ASSERT_TRUE(WaitsForService(second));

  EXPECT_FALSE(desk.BringsForward(second)) << "The hostess is still to be called.";
  // The first guest dreams of the sea, which is taken, so the next who can be served is the
  // second, for whom the garden is free.
  EXPECT_EQ(desk.FirstServable(), &second);
  Tap("Desk");
  ASSERT_TRUE(IsOffered("Garden"));
  EXPECT_EQ(desk.ChoosesFor(), &second);
  Choose("Garden");
  ASSERT_TRUE(Until([&] { return second.GetSuite() == &At<Suite>("Garden"); }, 1));

  // Gives the garden back without making it dirty, so it can be offered again at once. With nobody
  // else waiting it is offered to the first guest, though it is not their dream.
  second.SetSuite(nullptr);
  Tap("Desk");
  ASSERT_TRUE(IsOffered("Garden"));
  EXPECT_EQ(desk.ChoosesFor(), &first);
  Guest& third = ComesTo(ToGarden);
  ASSERT_TRUE(WaitsForService(third));
  // The desk was choosing for the first guest, but nobody had tapped them. The room therefore goes
  // to the third, who dreams of it.
  Choose("Garden");
  EXPECT_TRUE(Until([&] { return third.GetSuite() == &At<Suite>("Garden"); }, 1)) << "The room says who is meant.";
  EXPECT_TRUE(Is(first, State::SERVABLE));

  third.SetSuite(nullptr);
  Guest& fourth = ComesTo(ToGarden);
  ASSERT_TRUE(WaitsForService(fourth));
  Tap("Desk");
  EXPECT_TRUE(Until([&] { return desk.ChoosesFor() == &fourth; })) << "Nobody has to say who may pass.";
  // Now the player has tapped the first guest, and this outweighs the dream of the fourth: the
  // same choice of the garden ends the other way round.
  desk.BringsForward(first);
  ASSERT_TRUE(Until([&] { return desk.ChoosesFor() == &first; }));
  Choose("Garden");
  EXPECT_TRUE(Until([&] { return first.GetSuite() == &At<Suite>("Garden"); }, 1)) << "Whoever was tapped is meant.";
  EXPECT_TRUE(Is(fourth, State::SERVABLE));
}

TEST_F(Stays, WhoeverWasTappedIsSeenToBeNextBeforeASuiteIsFree) {
  Begin();
  for (const char* suite : {"Sea", "Garden"}) At<Suite>(suite).MakeDirty();
  auto& desk = At<ReceptionDesk>("Desk");
  Guest& first = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(first));
  Guest& second = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(second));
  // Being first in line is not enough to be shown as next. That takes a tap, and a later tap moves
  // the sign from one guest to the other.
  EXPECT_FALSE(desk.IsNext(first) || desk.IsNext(second));
  desk.BringsForward(second);
  EXPECT_TRUE(desk.IsNext(second));
  EXPECT_EQ(desk.Line().Picked(), &second);
  desk.BringsForward(first);
  EXPECT_TRUE(desk.IsNext(first) && !desk.IsNext(second));
}

TEST_F(Stays, WhoMayPassGoesAtOnce) {
  Begin();
  auto& desk = At<ReceptionDesk>("Desk");
  Guest& leaving = ComesTo("<WaitForEvent eventName='leave'/>" + std::string(CheckOut));
  leaving.SetSuite(&At<Suite>("Sea"));
  Guest& first = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(first));
  EXPECT_FALSE(desk.Advice().HelpWhoHesitates());
  Guest& second = ComesTo(ToGarden);
  ASSERT_TRUE(WaitsForService(second));
  leaving.LogicBehavior()->SendEvent("leave");
  ASSERT_TRUE(WaitsForService(leaving));
  EXPECT_FALSE(desk.Advice().HelpWhoHesitates()) << "One may think of it oneself.";
  // The garden is free and is the second guest's dream, so it can be pointed out when asked for.
  // By itself the advice comes only after about 4 seconds of hesitation.
  EXPECT_TRUE(desk.Advice().ShowFreeDream(second));
  EXPECT_FALSE(desk.Advice().ShowFreeDream(first)) << "The sea is still taken.";
  Wait(4.1);
  EXPECT_TRUE(desk.Advice().HelpWhoHesitates());
  engine::PointerEvent tap;
  // The second guest passes both the one who wants to pay and the one ahead in line, and the
  // waiting of these two is not touched.
  At<Suite>("Garden").OnPointerDown(tap);
  ASSERT_TRUE(Until([&] { return second.GetSuite() == &At<Suite>("Garden"); }, 5));
  EXPECT_TRUE(Is(leaving, State::SERVABLE) && Is(first, State::SERVABLE));
}

TEST_F(Stays, TheBedThatTheFirstGuestWaitsForIsUrgent) {
  Begin();
  At<Suite>("Sea").MakeDirty();
  At<Suite>("Garden").MakeDirty();
  EXPECT_TRUE(IsUrgent("Sea") && IsUrgent("Garden"));
  Guest& dreamer = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(dreamer));
  // Without guests both dirty suites were urgent, as none was free. Now the wish of the first
  // guest decides, and the garden is no longer urgent.
  EXPECT_TRUE(IsUrgent("Sea") && !IsUrgent("Garden"));
  At<Suite>("Garden").Clean();
  EXPECT_TRUE(IsUrgent("Sea")) << "The free one is not what this guest dreams of.";
  Wait(1);
  At<Suite>("Sea").Clean();
  EXPECT_FALSE(IsUrgent("Sea"));
  // The time is counted for the suite that a guest waits for: about one second for the sea, next
  // to nothing for the garden.
  EXPECT_GT(At<Suite>("Sea").HeldUpFor(), 0.9f);
  EXPECT_LT(At<Suite>("Garden").HeldUpFor(), 0.1f);
}

TEST_F(Stays, ASuiteCallsForLinenOnlyWhileSomebodyMayNeedIt) {
  Begin("<score><gold>5000</gold></score><time_limit>1000</time_limit><guests>2</guests>");
  const auto calls = [this] { return At<Suite>("Garden").Object().Find("LinenWish")->Active(); };
  At<Suite>("Garden").MakeDirty();
  EXPECT_TRUE(calls()) << "two are still to come";
  // Arriving counts the guest off the two that the level expects. After the next one arrives as
  // well, the call for linen rests on that guest waiting at the desk.
  ComesTo("<Call operation='Guest.Arrive'/><WaitForEvent eventName='x'/>");
  Guest& last =
      ComesTo("<variable name='checkIn' type='order'/><Call operation='Guest.Arrive'/>" + std::string(CheckIn));
  ASSERT_TRUE(WaitsForService(last));
  EXPECT_TRUE(calls()) << "one waits at the desk";
  ASSERT_TRUE(IsSentTo("Sea"));
  ASSERT_TRUE(Until([&] { return Is(last, State::COMPLETE); }, 1));
  // Both have arrived and the last has a suite. Nobody can need the garden any more, so the call
  // ends although the bed is unmade.
  EXPECT_FALSE(calls());
  EXPECT_FALSE(At<Suite>("Garden").IsClean()) << "It can be cleaned all the same.";
}

TEST_F(Stays, WhoeverIsTappedOnTheWayToPayDoesSoAtOnce) {
  Begin();
  Guest& leaving = ComesTo("<WaitForEvent eventName='leave'/>" + std::string(CheckOut));
  leaving.SetSuite(&At<Suite>("Garden"));
  Come("<WaitForEvent eventName='x'/>").SetSuite(&At<Suite>("Sea"));
  ASSERT_TRUE(WaitsForService(ComesTo(CheckIn)));
  // Far from the desk, so the order cannot be served yet and the tap has to bring the payment
  // forward.
  leaving.Object().SetPosition({900, 0});
  leaving.LogicBehavior()->SendEvent("leave");
  Wait(0.2f);
  Touch(leaving.Object().Position().Flat() + engine::Vec2(0, 100));
  EXPECT_TRUE(Pays(leaving));
  // Somebody waits for a suite and none is free, but the tap was for the payer and must not be
  // answered with that hint.
  EXPECT_EQ(told.find("no-rooms"), std::string::npos);
}

TEST_F(Stays, ASuiteGivenOutAtOnceIsNotMissedWhileSomebodyComesToPay) {
  Begin();
  Guest& leaving = ComesTo("<WaitForEvent eventName='leave'/>" + std::string(CheckOut));
  leaving.SetSuite(&At<Suite>("Garden"));
  ASSERT_TRUE(WaitsForService(ComesTo(Anywhere)));
  Guest& second = ComesTo(Anywhere);
  ASSERT_TRUE(WaitsForService(second));
  leaving.Object().SetPosition({1500, 0});
  leaving.LogicBehavior()->SendEvent("leave");
  Wait(0.2f);
  auto& desk = At<ReceptionDesk>("Desk");
  // The second guest is picked and takes the last free suite. The first then waits without one,
  // and the tap for the payer must not be mistaken for a request on their behalf.
  desk.OnTapped(&second);
  engine::PointerEvent tap;
  At<Suite>("Sea").OnPointerDown(tap);
  desk.OnTapped(&leaving);
  EXPECT_TRUE(Until([this] { return !At<Suite>("Garden").Owner(); }, 10));
  EXPECT_EQ(told.find("no-rooms"), std::string::npos);
}

TEST_F(Stays, TheDeskItselfIsTappedForWhoeverComesToPay) {
  Begin();
  Guest& leaving = ComesTo("<WaitForEvent eventName='leave'/>" + std::string(CheckOut));
  leaving.SetSuite(&At<Suite>("Garden"));
  Guest& coming = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(coming));
  leaving.Object().SetPosition({1500, 0});
  leaving.LogicBehavior()->SendEvent("leave");
  Wait(0.2f);
  engine::PointerEvent tap;
  // The tap names nobody. It is kept for the guest who is on the way to pay and not spent on the
  // one who waits for a suite.
  At<ReceptionDesk>("Desk").OnPointerDown(tap);
  Wait(0.5f);
  EXPECT_TRUE(Is(leaving, State::NON_SERVABLE)) << "One would not see what the coins are for.";
  // Near the desk the remembered tap takes effect without another one. No choice of suites may
  // have been opened meanwhile.
  leaving.Object().SetPosition({300, 0});
  EXPECT_TRUE(Pays(leaving));
  EXPECT_EQ(At<ReceptionDesk>("Desk").ChoosesFor(), nullptr);
  EXPECT_TRUE(Is(coming, State::SERVABLE));
}

TEST_F(Stays, ATapWhereSomebodyHasJustPaidIsNotForWhoeverIsOnTheWay) {
  for (const bool isLate : {false, true}) {
    Begin();
    const std::string leaves = "<WaitForEvent eventName='leave'/>" + std::string(CheckOut);
    Guest &first = ComesTo(leaves), &second = ComesTo(leaves);
    first.SetSuite(&At<Suite>("Garden"));
    second.SetSuite(&At<Suite>("Sea"));
    Wait(0.2f);
    first.LogicBehavior()->SendEvent("leave");
    ASSERT_TRUE(WaitsForService(first));
    const engine::Vec2 coin = first.Object().Position().Flat() + engine::Vec2(0, 100);
    engine::PointerEvent tap{.position = coin + engine::Vec2(960, 540)};
    At<ReceptionDesk>("Desk").OnPointerDown(tap);
    ASSERT_TRUE(Pays(first));
    second.Object().SetPosition({1500, 0});
    second.LogicBehavior()->SendEvent("leave");
    // Tapping the same spot 0.1 seconds after the second guest set out is taken as one more tap
    // for the first, who has just paid. After a whole second it is meant for the second.
    Wait(isLate ? 1 : 0.1f);
    At<ReceptionDesk>("Desk").OnPointerDown(tap);
    second.Object().SetPosition({300, 0});
    EXPECT_EQ(Pays(second), isLate);
    // Begin builds a new hotel in each round, so the old one is taken away first, with a frame for
    // it to go.
    hotel->Destroy();
    Frames(1);
  }
}

TEST_F(Stays, WhoWaitsForASuiteLetsItsGuestPayFirst) {
  Begin();
  Guest& leaving = ComesTo("<WaitForEvent eventName='leave'/>" + std::string(CheckOut));
  leaving.SetSuite(&At<Suite>("Sea"));
  Guest& coming = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(coming));
  engine::PointerEvent tap;
  At<ReceptionDesk>("Desk").OnPointerDown(tap);
  ASSERT_TRUE(IsOffered("Garden"));
  leaving.LogicBehavior()->SendEvent("leave");
  ASSERT_TRUE(WaitsForService(leaving));
  // The choice for the garden is open when the guest of the sea comes to pay. The second tap
  // closes it and takes the payment, while the dreamer goes on waiting.
  At<ReceptionDesk>("Desk").OnPointerDown(tap);
  EXPECT_TRUE(Until([this] { return !At<Suite>("Sea").Owner(); }, 5)) << told;
  EXPECT_FALSE(At<Suite>("Garden").Selector()->Object().Active());
  EXPECT_TRUE(Is(coming, State::SERVABLE));

  Guest& late = ComesTo("<WaitForEvent eventName='leave'/>" + std::string(CheckOut));
  late.SetSuite(&At<Suite>("Sea"));
  // The second half repeats this with a payer who is still walking. The state is checked before
  // the tap, so it is sure to fall on the way.
  late.Object().SetPosition({1100, 0});
  At<ReceptionDesk>("Desk").OnPointerDown(tap);
  ASSERT_TRUE(Until([this] { return At<Suite>("Garden").Selector()->Object().Active(); }));
  late.LogicBehavior()->SendEvent("leave");
  Wait(0.2f);
  ASSERT_FALSE(Is(late, State::SERVABLE)) << "still on the way";
  At<ReceptionDesk>("Desk").OnPointerDown(tap);
  EXPECT_TRUE(Until([this] { return !At<Suite>("Sea").Owner(); }, 5)) << "tapped while walking up";
}

TEST_F(Stays, PatiencePassesFasterWhileNobodyIsWorried) {
  Begin();
  HotelConfig::Instance()->hasteWhileCalm = 2;
  Guest& first = ComesTo(CheckIn);
  Guest& second = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(first) && WaitsForService(second));
  // Returns how much patience 5 seconds cost the second guest. With a haste of 2 that is 10 while
  // all are calm, and 5 as soon as one guest is at medium speed.
  const auto after5 = [&] {
    const float before = second.order->GetRemainingTime();
    Wait(5);
    return before - second.order->GetRemainingTime();
  };
  EXPECT_NEAR(after5(), 10, 0.5f);
  first.order->Update(20);
  ASSERT_EQ(first.order->GetSpeed(), Order::Speed::MEDIUM);
  EXPECT_NEAR(after5(), 5, 0.5f);
}

TEST_F(Stays, WhoeverIsAheadOfTheClockHasTwoAtOnceWhoAreAboutToLeave) {
  Begin("<score><gold>100</gold></score><time_limit>1000</time_limit>");
  HotelConfig::Instance()->hasteWhileCalm = 2;
  // With 60 of 100 gold at the start the player is ahead of the clock. One worried guest is then
  // not enough to end the haste.
  ObjectivesController::ScoreObjective->SetGoldScore(60);
  Guest& first = ComesTo(CheckIn);
  Guest& second = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(first) && WaitsForService(second));
  const auto after3 = [&] {
    const float before = second.order->GetRemainingTime();
    Wait(3);
    return before - second.order->GetRemainingTime();
  };
  first.order->Update(41);
  EXPECT_NEAR(after3(), 6, 0.5f);
  // Together with the 6 seconds of patience just lost, this brings the second guest to slow as
  // well. With two about to leave, 3 seconds cost 3 again.
  second.order->Update(36);
  ASSERT_EQ(second.order->GetSpeed(), Order::Speed::SLOW);
  EXPECT_NEAR(after3(), 3, 0.5f);
}

TEST_F(Stays, ATakenSuiteIsKeptByATap) {
  Begin();
  // Leaves the sea as the only suite, so a tap on it cannot be outdone by a free one.
  At<Suite>("Garden").Object().SetActive(false);
  Suite& sea = At<Suite>("Sea");
  Guest& leaving = ComesTo("<WaitForEvent eventName='leave'/>" + std::string(CheckOut));
  leaving.SetSuite(&sea);
  Guest& dreamer = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(dreamer));
  dreamer.InChildren<engine::RigPlayer>()->SetSkin("magnus");
  engine::PointerEvent tap;
  sea.OnPointerDown(tap);
  EXPECT_EQ(sea.KeptFor(), &dreamer);
  EXPECT_TRUE(Object("Sea/Card").Active());
  EXPECT_EQ(Object("Sea/Card").InChildren<engine::RigPlayer>()->Skin(), "magnus");

  Guest& rival = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(rival));
  // Makes the rival more impatient than the dreamer before the second tap. The booking must not
  // pass to the rival because of that.
  rival.order->Update(20);
  sea.OnPointerDown(tap);
  leaving.LogicBehavior()->SendEvent("leave");
  ASSERT_TRUE(WaitsForService(leaving)) << "A suite that is kept is no longer tapped for its guest.";
  At<ReceptionDesk>("Desk").OnPointerDown(tap);
  ASSERT_TRUE(Until([&] { return !sea.Owner(); }, 15));
  // Cleaning is the last thing that was missing. The suite then goes to the guest it was kept for
  // without a tap on desk or suite.
  sea.Clean();
  ASSERT_TRUE(Until([&] { return sea.Owner(); }, 1)) << "Nobody has to be called.";
  EXPECT_EQ(sea.Owner(), &dreamer) << "A second tap takes nothing back.";
  EXPECT_TRUE(Object("Sea/Card").Active()) << "One sees who is on the way there.";
  // The card stands for someone who is still on the way, so it disappears once the guest lies in
  // bed.
  sea.SetSleeping(true);
  EXPECT_FALSE(Object("Sea/Card").Active());
}

TEST_F(Stays, ThePatienceOfWhoeverHasASuiteKeptRests) {
  Begin();
  At<Suite>("Sea").MakeDirty();
  Guest& gardener = ComesTo(ToGarden);
  Guest& dreamer = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(gardener) && WaitsForService(dreamer));
  At<Suite>("Sea").booking.KeepForNext();
  ASSERT_EQ(At<Suite>("Sea").KeptFor(), &dreamer);
  const float before = dreamer.order->SecondsWaited(), others = gardener.order->SecondsWaited();
  Wait(5);
  // The comparison is exact, because the clock of a booked guest has to stand still and not merely
  // slow down. The gardener's clock shows that time did pass.
  EXPECT_EQ(dreamer.order->SecondsWaited(), before);
  EXPECT_GT(gardener.order->SecondsWaited(), others);
  TapWish(gardener);
  const float untilTapped = gardener.order->SecondsWaited();
  Wait(2);
  EXPECT_EQ(gardener.order->SecondsWaited(), untilTapped) << "It is their turn.";
}

TEST_F(Stays, AKeptSuiteIsKeptForWhoeverIsTappedInstead) {
  Begin();
  At<Suite>("Garden").Object().SetActive(false);
  Suite& sea = At<Suite>("Sea");
  ComesTo("<WaitForEvent eventName='leave'/>").SetSuite(&sea);
  Guest& first = ComesTo(CheckIn);
  Guest& second = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(first) && WaitsForService(second));
  sea.booking.KeepForNext();
  ASSERT_EQ(sea.KeptFor(), &first);
  TapWish(second);
  // The tap alone does not move the booking. It picks the second guest, and the next request to
  // keep the suite carries it out.
  sea.booking.KeepForNext();
  EXPECT_EQ(sea.KeptFor(), &second);
}

TEST_F(Stays, AKeptSuiteStaysKeptHoweverOftenItIsTapped) {
  Begin();
  Suite& sea = At<Suite>("Sea");
  ComesTo(CheckOut).SetSuite(&sea);
  Guest& dreamer = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(dreamer));
  // The taps do not toggle: the second leaves the booking as it was. The frames between them let
  // the card and the wish settle.
  for (int taps = 0; taps < 2; ++taps) {
    engine::PointerEvent beside;
    sea.OnPointerDown(beside);
    EXPECT_EQ(sea.KeptFor(), &dreamer);
    Frames(2);
  }
  // Searches all wishes for the dreamer's order with a visible icon. There must be none, as the
  // card at the suite shows the same.
  EXPECT_FALSE(std::ranges::any_of(engine->scenes.All<GuestBubble>(), [&](const GuestBubble* wish) {
    return wish->ShownOrder() == dreamer.order && wish->Icon().Active();
  })) << "The card says it all.";
}

TEST_F(Stays, WhoeverHasASuiteKeptLeavesTheFreeOneToOthers) {
  Begin();
  At<Suite>("Sea").MakeDirty();
  Guest& first = ComesTo(Anywhere);
  ASSERT_TRUE(WaitsForService(first));
  EXPECT_FALSE(At<Suite>("Sea").booking.KeepForNext()) << "The other one is free.";
  Guest& second = ComesTo(Anywhere);
  ASSERT_TRUE(WaitsForService(second));
  // Once no suite is free, the same call books the sea for the first guest, and the garden can be
  // cleaned afterwards without undoing that.
  At<Suite>("Garden").MakeDirty();
  At<Suite>("Sea").booking.KeepForNext();
  At<Suite>("Garden").Clean();
  engine::PointerEvent tap;
  At<Suite>("Garden").OnPointerDown(tap);
  ASSERT_TRUE(Until([&] { return At<Suite>("Garden").Owner(); }, 5));
  // The first would live anywhere and came earlier, but is provided for. The free suite has to go
  // to the second.
  EXPECT_EQ(At<Suite>("Garden").Owner(), &second);
}

TEST_F(Stays, AKeptSuiteStaysKeptWhenSomebodyElseIsTapped) {
  Begin();
  At<Suite>("Sea").MakeDirty();
  Guest &first = ComesTo(CheckIn), &rival = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(first) && WaitsForService(rival));
  At<Suite>("Sea").booking.KeepForNext();
  ASSERT_EQ(At<Suite>("Sea").KeptFor(), &first);
  TapWish(rival);
  // Being tapped picks the rival for what comes next. It does not take away what somebody else has
  // been promised.
  EXPECT_EQ(At<Suite>("Sea").KeptFor(), &first);
}

TEST_F(Stays, AKeptSuiteGoesToWhoeverWasTappedEvenIfItsGuestStandsUnderTheFinger) {
  Begin();
  At<Suite>("Sea").MakeDirty();
  Suite& garden = At<Suite>("Garden");
  Guest& owner = ComesTo(Juice);
  owner.SetSuite(&garden);
  Guest &first = ComesTo(ToGarden), &rival = ComesTo(ToGarden);
  ASSERT_TRUE(WaitsForService(owner) && WaitsForService(first) && WaitsForService(rival));
  garden.booking.KeepForNext();
  ASSERT_EQ(garden.KeptFor(), &first);
  TapWish(rival);
  // The touch meets the owner, who has a wish of their own. Because the rival was tapped just
  // before, it is a booking all the same and moves the suite from the first to the rival.
  Touch(owner.Object().Position().Flat() + engine::Vec2(0, 150));
  EXPECT_EQ(garden.KeptFor(), &rival);
}

TEST_F(Stays, AKeptSuiteIsNotGivenAwayToWhoeverDreamsOfIt) {
  Begin();
  for (const char* suite : {"Sea", "Garden"}) At<Suite>(suite).MakeDirty();
  Guest& easy = ComesTo(Anywhere);
  ASSERT_TRUE(WaitsForService(easy));
  At<Suite>("Sea").booking.KeepForNext();
  ASSERT_EQ(At<Suite>("Sea").KeptFor(), &easy);
  // Someone who dreams of the sea arrives and the garden becomes free. The easygoing guest could
  // swap, but a promise is not undone for that.
  ASSERT_TRUE(WaitsForService(ComesTo(CheckIn)));
  At<Suite>("Garden").Clean();
  Wait(1);
  EXPECT_EQ(At<Suite>("Sea").KeptFor(), &easy);
}

TEST_F(Stays, ATapBesideWhoSleepsIsForWhoeverWaitsForTheSuite) {
  Begin();
  Suite& garden = At<Suite>("Garden");
  Guest& sleeper = ComesTo("<WaitForEvent eventName='wake-up'/>" + std::string(Juice));
  sleeper.SetSuite(&garden);
  ASSERT_TRUE(WaitsForService(ComesTo(ToGarden)));
  Tap("Juice");
  ASSERT_TRUE(Until([this] { return Bellboy().ItemsCarriedCount() == 1; }));
  engine::PointerEvent tap;
  garden.SetSleeping(true);
  // The bellboy holds the juice already, so the tap could be mistaken for an errand to be done on
  // waking. It has to become a booking, and 2 seconds after waking the wish is still open.
  garden.OnPointerDown(tap);
  garden.SetSleeping(false);
  sleeper.LogicBehavior()->SendEvent("wake-up");
  ASSERT_TRUE(WaitsForService(sleeper));
  Wait(2);
  EXPECT_TRUE(Is(sleeper, State::SERVABLE));
  EXPECT_TRUE(garden.KeptFor());
}

/// Somebody in a suite wants juice, which was just asked for, and somebody else waits for that suite.
class BothInOneSuite : public Stays {
 protected:
  // Stops right after the tap on the juice. The bellboy has not fetched it yet, and the owner's
  // wish has only just appeared, which some of the tests depend on.
  void SetUp() override {
    Begin();
    garden = At<Suite>("Garden");
    Guest& owner = ComesTo(Juice);
    owner.SetSuite(garden.Get());
    next = ComesTo(ToGarden);
    ASSERT_TRUE(WaitsForService(owner) && WaitsForService(*next));
    Tap("Juice");
  }
  engine::Ref<Suite> garden;
  engine::Ref<Guest> next;
};

TEST_F(BothInOneSuite, TheWallIsForWhoeverWaitsAndThenForWhatIsAtHand) {
  // By now the juice is in the bellboy's hands, so both readings of the tap are possible. The
  // first tap books the suite and the second brings the juice.
  Wait(2.5f);
  ASSERT_EQ(Bellboy().ItemsCarriedCount(), 1);
  engine::PointerEvent wall;
  garden->OnPointerDown(wall);
  EXPECT_EQ(garden->KeptFor(), next.Get());
  EXPECT_FALSE(garden->itemReceiver->isQueued);
  garden->OnPointerDown(wall);
  EXPECT_TRUE(garden->itemReceiver->isQueued);
}

TEST_F(BothInOneSuite, WhoeverHasJustGotUpIsMeantWhereTheySat) {
  engine::PointerEvent tap;
  // No event has touched a particular object, so the place alone tells who is meant: 80 above the
  // spot where the sleeper lay.
  tap.position = Object("Garden/Bed/Sleeper").Position().Flat() + engine::Vec2(960, 540 + 80);
  garden->OnPointerDown(tap);
  EXPECT_TRUE(garden->itemReceiver->isQueued);
  EXPECT_EQ(garden->KeptFor(), nullptr);
}

TEST_F(BothInOneSuite, TheEmptyCardIsAlwaysForWhoeverWaits) {
  engine::SceneObject& card = Object("Garden/EmptyCard");
  ASSERT_TRUE(Until([&] { return card.ActiveSelf(); }));
  engine::PointerEvent tap;
  tap.position = Object("Garden/Bed/Sleeper").Position().Flat() + engine::Vec2(960, 540 + 80);
  // The point is the same as for the one who has just got up. What was hit outranks it and makes
  // the tap a booking.
  tap.hit.object = card;
  garden->OnPointerDown(tap);
  EXPECT_EQ(garden->KeptFor(), next.Get());
  EXPECT_FALSE(garden->itemReceiver->isQueued);
}

TEST_F(Stays, ATapOnTheEmptyCardWaitsAMomentForWhoeverComes) {
  Begin();
  Suite& garden = At<Suite>("Garden");
  Guest& owner = ComesTo(Juice);
  owner.SetSuite(&garden);
  ASSERT_TRUE(WaitsForService(owner));
  engine::PointerEvent tap;
  // Nobody is waiting when the card is tapped. The tap must not turn into service for the owner,
  // and for about a second it is held for whoever arrives.
  tap.hit.object = Object("Garden/EmptyCard");
  garden.OnPointerDown(tap);
  EXPECT_FALSE(garden.itemReceiver->isQueued);
  const Guest& newcomer = ComesTo(ToGarden);
  EXPECT_TRUE(Until([&] { return garden.KeptFor() == &newcomer; }, 1.2f));
}

TEST_F(Stays, ATapOnTheEmptyCardCountsEvenIfItsGuestSitsUpBeforeIt) {
  Begin();
  Suite& garden = At<Suite>("Garden");
  Guest& owner = ComesTo(Juice);
  owner.SetSuite(&garden);
  ASSERT_TRUE(WaitsForService(owner));
  const Guest& next = ComesTo(ToGarden);
  ASSERT_TRUE(WaitsForService(next));
  ASSERT_TRUE(Object("Garden/EmptyCard").Active());
  engine::PointerEvent tap;
  // The reverse case: the sleeper is hit, but the point lies on the card. Its place is converted
  // by the camera, and it is enough to make the tap count for the card.
  tap.position = engine::Camera::Main()->WorldToScreen(Object("Garden/EmptyCard").Position()).Flat();
  tap.hit.object = Object("Garden/Bed/Sleeper");
  garden.OnPointerDown(tap);
  EXPECT_EQ(garden.KeptFor(), &next);
}

TEST_F(Stays, WhoeverAimsAtASuiteCannotKnowThatAWishAppearsThere) {
  Begin();
  Suite& garden = At<Suite>("Garden");
  const Guest& next = ComesTo(ToGarden);
  ASSERT_TRUE(WaitsForService(next));
  Guest& owner = ComesTo(Juice);
  owner.SetSuite(&garden);
  ASSERT_TRUE(WaitsForService(owner));
  // The wish has only just appeared, so whoever taps it was aiming at the suite. The tap is a
  // booking for the one who waits for it.
  TapWish(owner);
  EXPECT_EQ(garden.KeptFor(), &next);
}

/// Both beds are still to be made, and somebody was promised the sea.
class PromisedTheSea : public Stays {
 protected:
  // Has to be called first, as promised is empty before. Both beds are made dirty because
  // KeepForNext refuses while another suite is free.
  void Promise() {
    Begin();
    for (Suite* one : {&At<Suite>("Sea"), &At<Suite>("Garden")}) one->MakeDirty();
    promised = ComesTo(Anywhere);
    ASSERT_TRUE(WaitsForService(*promised));
    At<Suite>("Sea").booking.KeepForNext();
  }
  engine::Ref<Guest> promised;
};

TEST_F(PromisedTheSea, OneTakesAnotherThatNobodyGivesAway) {
  Promise();
  Suite &sea = At<Suite>("Sea"), &garden = At<Suite>("Garden");
  Guest& other = ComesTo(Anywhere);
  ASSERT_TRUE(WaitsForService(other));
  garden.Clean();
  Wait(1.5f);
  EXPECT_EQ(sea.KeptFor(), promised.Get()) << "The player is about to send somebody else.";
  // As long as the other guest waits, the free garden is left to them. With that guest out of the
  // way the promised one moves in there, and the promise of the sea lapses.
  other.Object().SetActive(false);
  EXPECT_TRUE(Until([&] { return garden.Owner() == promised.Get(); }, 2));
  EXPECT_EQ(sea.KeptFor(), nullptr);
}

TEST_F(PromisedTheSea, OnesFaceThereAsksForLinen) {
  Promise();
  Suite& sea = At<Suite>("Sea");
  // The bellboy is asked for linen first. The tap on the kept suite can then only mean the bed,
  // and the booking has to stay.
  Tap("Linen");
  engine::PointerEvent tap;
  sea.OnPointerDown(tap);
  EXPECT_TRUE(sea.CleanStation()->isQueued);
  EXPECT_EQ(sea.KeptFor(), promised.Get());
}

TEST_F(PromisedTheSea, OneLeavesAFreeSuiteToWhoeverComesIn) {
  Promise();
  Suite &sea = At<Suite>("Sea"), &garden = At<Suite>("Garden");
  Guest& newcomer = ComesTo(Anywhere);
  // The newcomer's wish is known but cannot be served yet. That has to be enough to rank before
  // the promised guest, who came first.
  ASSERT_TRUE(Until([&] { return CheckInLine::WishOf(newcomer); }));
  ASSERT_FALSE(newcomer.IsServable());
  garden.Clean();
  engine::PointerEvent tap;
  garden.OnPointerDown(tap);
  EXPECT_TRUE(Until([&] { return garden.Owner(); }));
  EXPECT_EQ(garden.Owner(), &newcomer);
  EXPECT_EQ(sea.KeptFor(), promised.Get());
}

TEST_F(Stays, ASuiteHasAWishInTheMomentBeforeItIsSeen) {
  Begin();
  Suite& garden = At<Suite>("Garden");
  Guest& owner = ComesTo(Juice);
  owner.SetSuite(&garden);
  ASSERT_TRUE(WaitsForService(owner));
  // Puts the order into the state it is in just before the wish is shown. The suite still has to
  // report a wish then.
  owner.SetOrderState(State::NON_SERVABLE);
  EXPECT_TRUE(garden.HasWish()) << "A tap there would keep it for somebody else.";
}

TEST_F(Stays, WhoeverIsServedSoonLeavesTheSuiteToSomebodyWhoNeedsIt) {
  Begin();
  Suite& garden = At<Suite>("Garden");
  Guest& owner =
      ComesTo("<PerformOrder order='$juice'/><Call operation='Guest.ForceVacate'/><WaitForEvent eventName='x'/>");
  owner.SetSuite(&garden);
  ASSERT_TRUE(WaitsForService(owner) && WaitsForService(ComesTo(ToGarden)));
  garden.ServeGuest();
  // The owner gives the suite up right after the order, so the short limit shows that the errand
  // does not hold them back although somebody waits for the room.
  EXPECT_TRUE(Until([&] { return !owner.GetSuite(); }, 0.7f));
}

TEST_F(Stays, WhoeverGetsUpCanMakeTheBedAndStay) {
  Begin(AnyGoal,
        R"(<object name="Chalet"><Suite type="garden" unmade="Messy"/><object name="Messy" active="false"/></object>)");
  Suite& chalet = Station<Suite>("Chalet");
  Guest& guest = ComesTo("<WaitForEvent eventName='leave'/>" + std::string(CheckOut));
  guest.SetSuite(&chalet);
  chalet.SetSleeping(true);
  Frames(2);
  chalet.SetSleeping(false);
  EXPECT_TRUE(chalet.Object().Find("Messy")->Active());
  // Making the bed clears the unmade look that sleeping has left. It is less than cleaning for a
  // new guest, and the owner stays the same.
  chalet.bed.MakeBed();
  EXPECT_FALSE(chalet.Object().Find("Messy")->Active());
  EXPECT_EQ(chalet.Owner(), &guest) << "Nobody else may have it yet.";
}

TEST_F(Stays, LuggageLiesInATidyRoomWhileItsGuestStandsBeforeIt) {
  Begin(
      AnyGoal,
      R"(<object name="Chalet"><Suite type="garden" luggage="Luggage"/><object name="Luggage" active="false"/></object>)");
  Suite& chalet = Station<Suite>("Chalet");
  const engine::SceneObject& luggage = *chalet.Object().Find("Luggage");
  Guest& guest = ComesTo("<WaitForEvent eventName='leave'/>" + std::string(CheckOut));
  guest.SetSuite(&chalet);
  chalet.SetSleeping(true);
  Wait(1);
  EXPECT_FALSE(luggage.Active()) << "The guest lies there.";
  chalet.SetSleeping(false);
  // The luggage does not have to be there the moment the guest gets up. When they vacate, however,
  // it has to be gone without a frame in between.
  Wait(1.5f);
  EXPECT_TRUE(luggage.Active());
  guest.ForceVacate();
  EXPECT_FALSE(luggage.Active()) << "The guest has taken it along.";
}

TEST_F(Stays, ASuiteThatIsTappedWhileItIsCleanedGoesToWhoeverIsNext) {
  Begin();
  Suite& suite = At<Suite>("Garden");
  suite.MakeDirty();
  At<Suite>("Sea").MakeDirty();
  Guest& guest = ComesTo(Anywhere);
  ASSERT_TRUE(WaitsForService(guest));
  Tap("Linen");
  suite.CleanStation()->Invoke();
  // The messy bed has shrunk to nothing, so the cleaning looks done. A tap on the station at this
  // moment still has to give the suite to the waiting guest.
  ASSERT_TRUE(Until([&] { return suite.Object().Find("Bed/Messy")->LocalScale().x == 0; }));
  engine::PointerEvent tap;
  suite.CleanStation()->OnPointerDown(tap);
  EXPECT_TRUE(Until([&] { return guest.GetSuite() == &suite; }, 5));
}

TEST_F(Stays, WhatAGuestLeavesLyingAboutIsSeenBeforeItCanBeCleaned) {
  Begin(AnyGoal, R"(<object name="Chalet"><Suite type="garden" dirt="Socks" cleanStation="Bed"/>
                    <object name="Socks" active="false"/>
                    <object name="Bed" active="false"><ItemConsumer itemType="linen" enabled="false"/></object></object>)");
  Suite& chalet = Station<Suite>("Chalet");
  Guest& guest = ComesTo("<WaitForEvent eventName='leave'/>");
  guest.SetSuite(&chalet);
  // The mess is visible at once, but the suite keeps counting as clean until its guest has left.
  // Only then does it need cleaning, which also puts the socks away.
  chalet.Litter();
  EXPECT_TRUE(chalet.Object().Find("Socks")->Active());
  EXPECT_TRUE(chalet.IsClean()) << "Nobody can clean around its guest.";
  guest.ForceVacate();
  EXPECT_FALSE(chalet.IsClean());
  chalet.Clean();
  EXPECT_FALSE(chalet.Object().Find("Socks")->Active());
}

TEST_F(Stays, GuestsPayByTheirPatience) {
  Begin();
  StageUI::Instance()->bubbles.Clear();  // Nobody has to see it.
  // Each pair holds the seconds waited and the gold for it. The gold falls by 3 with each stage of
  // 20 seconds.
  const std::pair<float, int> cases[] = {{0, 9}, {20, 6}, {40, 3}};
  for (auto [waited, gold] : cases) {
    Guest& guest = ComesTo(Juice);
    guest.SetSuite(&At<Suite>("Garden"));
    ASSERT_TRUE(WaitsForService(guest));
    Tap("Juice");
    guest.order->Update(waited);
    EXPECT_EQ(guest.IsSad(), waited == 40);
    Tap("Garden/Service");
    ASSERT_TRUE(Until([&] { return Is(guest, State::IN_SERVICE); })) << waited;
    // A whole minute passes while the guest is being served. The gold stays as it was, so the
    // patience counts up to the start of the service only.
    guest.order->Update(60);
    ASSERT_TRUE(Until([&] { return Is(guest, State::COMPLETE); })) << waited;
    EXPECT_EQ(guest.order->Reward.Gold.Calculate(), gold) << waited;
    EXPECT_EQ(guest.isSmiling, waited < 40);
    EXPECT_EQ(Bellboy().ItemsCarriedCount(), 0);
    guest.SetSuite(nullptr);
    guest.Object().Destroy();
    Frames(1);
  }
  EXPECT_EQ(told, "gone gone gone ");
  // The three payments add up: 9 + 6 + 3 = 18.
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 18);
}

TEST_F(Stays, ASmileIsInDangerWhileItCanStillBeKept) {
  Begin();
  const Smiles& smiles = *engine::Scenes::Get().First<Smiles>();
  Guest& guest = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(guest));
  EXPECT_EQ(smiles.InDanger(), nullptr);
  while (!guest.order->CostsSmile(4)) guest.order->Update(0.1f);
  // The order has been aged in steps of 0.1 to the point where the smile would be lost within 4
  // seconds, and no further.
  EXPECT_EQ(smiles.InDanger(), &guest);
  At<Suite>("Sea").SetClean(false);
  // An update without any time passing. The danger has to end because the guest's dream room is no
  // longer clean, not because of the clock.
  guest.order->Update(0);
  EXPECT_EQ(smiles.InDanger(), nullptr) << "A tap alone does not help.";
}

TEST_F(Stays, ALateBillCostsNoSmile) {
  Begin();
  Guest& guest = ComesTo(CheckOut);
  guest.SetSuite(&At<Suite>("Garden"));
  ASSERT_TRUE(WaitsForService(guest));
  // Long enough to pay less on an ordinary wish. A bill that is completed now still brings its
  // smile.
  guest.order->Update(25);
  guest.order->SetState(State::COMPLETE);
  EXPECT_EQ(guest.order->Reward.Smiles, 1);
  EXPECT_TRUE(guest.isSmiling);
}

TEST_F(Stays, SomeWishesMakeUpForWaitingUnlessItWasInVain) {
  // A variant of the juice order that differs in this one property. The guest waits until the
  // order is slow in both rounds, so only the way it ends decides about the smile.
  File("longed-for.xml", "<OrderItemAsset template='juice' makesUpForWaiting='true'/>");
  Begin();
  for (const State end : {State::COMPLETE, State::EXPIRED}) {
    Guest& guest = ComesTo("<variable name='wish' type='order' value='longed-for'/><PerformOrder order='$wish'/>");
    guest.SetSuite(&At<Suite>("Garden"));
    ASSERT_TRUE(WaitsForService(guest));
    guest.order->Update(45);
    ASSERT_EQ(guest.order->GetSpeed(), Order::Speed::SLOW);
    guest.order->SetState(end);
    EXPECT_EQ(guest.isSmiling, end == State::COMPLETE);
    guest.SetSuite(nullptr);
    guest.Object().Destroy();
    Frames(1);
  }
}

TEST_F(Stays, APartyMakesUpForALongWait) {
  Begin();
  Guest& guest = ComesTo(Juice);
  guest.SetSuite(&At<Suite>("Garden"));
  ASSERT_TRUE(WaitsForService(guest));
  guest.order->Update(45);
  ASSERT_EQ(guest.order->GetReward().Gold.Calculate(), 3);
  // The wait has already cut the gold from 9 to 3. Cheering up restores the full reward of the
  // running order, without a new one.
  Level().CheerUpGuests();
  EXPECT_EQ(guest.order->GetReward().Gold.Calculate(), 9);
  EXPECT_TRUE(guest.animator->GetBool("HappyMood"));
}

TEST_F(Stays, PatienceEnds) {
  Begin(AnyGoal, "<LevelStats/>");
  // returnSuccess='false' makes the order report failure, so the selector goes on to its second
  // branch and destroys the guest.
  Guest& guest = ComesTo("<Selector>" + std::string("<PerformOrder order='$in' returnSuccess='false'/>") +
                         "<Destroy/></Selector>");
  const engine::Ref<Guest> lives = guest;
  ASSERT_TRUE(WaitsForService(guest));
  Tap("Desk");
  ASSERT_TRUE(IsOffered("Sea"));
  // The order runs out while the hostess offers suites. The offer has to close and her task to
  // end, as nobody is left to choose for.
  guest.order->Expire();
  EXPECT_TRUE(Until([&] { return !lives; }));
  EXPECT_EQ(told, "expired gone ");
  EXPECT_EQ(LevelStats::Instance()->LeavedMoveInGuestsCount(), 1);
  EXPECT_FALSE(At<Suite>("Sea").Selector()->Object().Active());
  EXPECT_FALSE(Hostess().CurrentTask);

  Guest& thirsty = ComesTo(Juice);
  thirsty.SetSuite(&At<Suite>("Sea"));
  ASSERT_TRUE(WaitsForService(thirsty));
  thirsty.order->Expire();
  // An expired wish in a suite takes its station away, even though the guest still lives there.
  EXPECT_FALSE(Object("Sea/Service").Active());
}

TEST_F(Stays, NobodyServesWhoIsGone) {
  Begin();
  Guest& coming = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(coming));
  Tap("Desk");
  ASSERT_TRUE(IsOffered("Sea"));
  // The guest disappears in the middle of the choice, without an expired order. Hostess and
  // selector have to notice this by themselves.
  coming.Object().Destroy();
  ASSERT_TRUE(Until([this] { return !Hostess().IsBusy(); }));
  EXPECT_FALSE(At<Suite>("Sea").Selector()->Object().Active());
  EXPECT_FALSE(Hostess().animator->GetBool("Talk"));

  Guest& thirsty = ComesTo(Juice);
  thirsty.SetSuite(&At<Suite>("Sea"));
  ASSERT_TRUE(WaitsForService(thirsty));
  Tap("Juice");
  ASSERT_TRUE(Until([this] { return Bellboy().ItemsCarriedCount() == 1; }));
  // The service is stretched to 2 seconds, so that after 1.5 it cannot have finished when the
  // guest is destroyed. The juice has to stay in the bellboy's hands.
  At<ItemConsumerVariant>("Sea/Service").SetOperationTime(2.0f);
  Tap("Sea/Service");
  ASSERT_TRUE(Until([this] { return Bellboy().CurrentTask == &At<Interactable>("Sea/Service"); }));
  Wait(1.5f);
  thirsty.Object().Destroy();
  ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  EXPECT_EQ(Bellboy().ItemsCarriedCount(), 1) << "The next one may want it.";
}

TEST_F(Stays, TheHotelMayBeLeftWhileSomebodyIsServed) {
  Begin();
  Guest& thirsty = ComesTo(Juice);
  thirsty.SetSuite(&At<Suite>("Sea"));
  ASSERT_TRUE(WaitsForService(thirsty));
  Tap("Juice");
  At<ItemConsumerVariant>("Sea/Service").SetOperationTime(2.0f);
  Tap("Sea/Service");
  ASSERT_TRUE(Until([&] { return Is(thirsty, State::IN_SERVICE); }));
  // The whole scene is replaced during the service. Nothing is compared afterwards: the test is
  // that three more frames run without trouble.
  File("scenes/elsewhere.xml", "<scene/>");
  engine->scenes.LoadAlone("elsewhere");
  Frames(3);
}

TEST_F(Stays, OneHostessServesSeveralDesksOnOneWay) {
  Begin(AnyGoal, R"(<object name="Both" position="-200 0"><DualReceptionDesk servantRole="Hostess"/></object>
    <object name="SecondDesk"><ReceptionDesk servantRole="Hostess" servantPoint="Post"/><GuestQueue seats="Seat"/>
      <object name="Post" position="-150 100"/><object name="Seat" position="100 200"/></object>)");
  engine::SceneObject& second = *engine->scenes.FindObject("SecondDesk");
  Guest& ann = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(ann));
  Guest& ben = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(ben));
  // He has come to the other one.
  At<GuestQueue>("Desk").Release(ben.Object());
  second.Get<GuestQueue>()->Enqueue(ben.Object());
  Frames(2);

  engine::PointerEvent event;
  // Both desks are tapped before anything is chosen. One call of the hostess then covers both,
  // with the first choice for one guest and the second for the other.
  At<ReceptionDesk>("Desk").OnPointerDown(event);
  second.Get<ReceptionDesk>()->OnPointerDown(event);
  ASSERT_TRUE(IsOffered("Sea"));
  Choose("Sea");
  Wait(1);
  Choose("Garden");
  Wait(1);
  EXPECT_TRUE(ann.GetSuite() && ben.GetSuite());
  EXPECT_FALSE(Hostess().IsBusy());
  EXPECT_TRUE(Level().OnSuitesChanged.Empty()) << "no desk goes on offering suites";
  TakeComplaints();  // His routine has asked the first one for a seat.
}

TEST_F(Stays, NothingIsLeftOfALevel) {
  Begin();
  Guest& sleeper = ComesTo("<Call operation='Suite.IsSleeping(true)' on='$suite'/><WaitForEvent eventName='x'/>");
  sleeper.SetSuite(&At<Suite>("Garden"));
  Guest& waiting = ComesTo(CheckIn);
  // The references turn empty when the guests are destroyed, which tells below that both have
  // really gone.
  const engine::Ref<Guest> left[] = {sleeper, waiting};
  ASSERT_TRUE(WaitsForService(waiting));
  // Fills the level with unfinished business: a sleeper, somebody at the desk, an item in hand,
  // another errand under way, an open choice and an unmade bed.
  Tap("Juice");
  Tap("Linen");
  ASSERT_TRUE(Until([&] { return Bellboy().ItemsCarriedCount() == 1; }));
  Tap("Desk");
  ASSERT_TRUE(IsOffered("Sea"));
  At<Suite>("Sea").MakeDirty();
  Object("Linen").SetActive(false);  // The bellboy is on the way there.
  Object("Linen").SetActive(true);
  Frames(1);

  Reset();
  EXPECT_FALSE(Level().IsPlaying());
  EXPECT_EQ(Bellboy().ItemsCarriedCount(), 0);
  EXPECT_FALSE(Bellboy().IsBusy() || Hostess().IsBusy());
  EXPECT_TRUE(At<Suite>("Garden").IsFree() && At<Suite>("Sea").IsFree());
  EXPECT_FALSE(At<Suite>("Sea").Selector()->Object().Active());
  EXPECT_EQ(At<ItemHeap>("Juice").Count(), 0);
  EXPECT_EQ(At<ItemHeap>("Linen").Count(), 3) << "always there when a level begins";
  // Sleeping hides the guest's own rig in favour of the figure in the bed. After the reset it has
  // to be visible again for the walk to the door.
  EXPECT_TRUE(sleeper.InChildren<engine::RigRenderer>()->Enabled()) << "walks out, seen by all";
  EXPECT_TRUE(Until([&] { return !left[0] && !left[1]; }));
  EXPECT_EQ(told, "") << "nobody counts as served";
  EXPECT_FALSE(engine->scenes.FindObject("taskDummy"));

  // The hotel is used again without being rebuilt, so a leftover booking, task or offer would show
  // up in this ordinary check-in.
  Play();
  Guest& guest = ComesTo(CheckIn);
  ASSERT_TRUE(WaitsForService(guest));
  ASSERT_TRUE(IsSentTo("Garden"));
  EXPECT_TRUE(Until([&] { return Is(guest, State::COMPLETE); }, 1));
}

}  // namespace
}  // namespace Corvane
