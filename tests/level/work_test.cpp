/*
 * Plays a level and taps stations, guests and heaps, then checks what the bellboy ends up doing,
 * in what order and with what in his hands. The fixture turns three kinds of events into one
 * string, told, so a test compares a whole course of events with a single literal; the items
 * carried become a string in the same way. Most tests prepare asset files, begin the level, wait
 * until guests are servable, tap, and wait again until the bellboy is idle. Taps made without a
 * wait in between land in the task queue together, and that is how order, detours and refusals are
 * provoked. Two further fixtures prepare longer scenes with a far guest and guests at seats beside
 * the juice.
 */
#include "engine/collision/collider.h"
#include "engine/ui/text.h"
#include "level/hud/canvas_pin.h"
#include "level/hud/timer.h"
#include "level/interactables/timed_interactable.h"
#include "level/items/item.h"
#include "level/level_test.h"
#include "level/staff/hint_controller.h"
#include "level/staff/inventory_test.h"
#include "level/staff/servant_tasks.h"
#include "level/staff/task_marker.h"
#include "level/staff/task_queue.h"
#include "level/staff/urgent.h"
#include "level/stations/fuel_tank.h"
#include "level/stations/item_consumer.h"
#include "level/stations/manual_producer.h"

namespace Corvane {
namespace {

/// What the staff does when stations are tapped.
class Work : public LevelTest {
 protected:
  // The subscriptions are keyed by this object, and the handlers write into its member told. That
  // is why the destructor drops them under the same pointer.
  Work() {
    EventManager::Subscribe(this, &Work::OnHint);
    EventManager::Subscribe(this, &Work::OnShake);
    EventManager::Subscribe(this, &Work::OnEnd);
  }
  ~Work() override { EventManager::Drop(this); }
  // Entries end with a space, so that they can be joined and compared literally: the hint "juice"
  // is noted as "juice? ".
  void OnHint(const Game_HintShown& event) { told += event.hintName + "? "; }
  void OnShake(const Game_TaskQueueShake&) { told += "full! "; }
  // Beginnings are passed over, and so are events without an interactable. A finished visit to the
  // juice heap reads "Juice ", a vain one "Juice failed ".
  void OnEnd(const Interact::StateChange& event) {
    if (event.end && event.interactable)
      told += event.interactable->Object().Name() + (event.success ? " " : " failed ");
  }
  /// What came of taps on these stations, one after the other.
  std::string Do(std::initializer_list<const char*> stations) {
    // What was told before is forgotten here, so the result covers these taps alone. Tests that
    // tap by themselves have to clear told on their own.
    told.clear();
    for (const char* station : stations) {
      Tap(station);
      // Waiting after each tap keeps the tasks from queueing up, so nothing is reordered or served
      // in passing. It is an EXPECT because a fatal assertion cannot be used in a function that
      // returns a value.
      EXPECT_TRUE(Until([this] { return !Bellboy().IsBusy(); })) << station;
    }
    return told;
  }
  /// The same for a station that the test has added.
  std::string Use(const char* station) {
    told.clear();
    // Invokes the interactable directly instead of going through Tap, and then waits in the same
    // way as Do.
    Station(station).Invoke();
    EXPECT_TRUE(Until([this] { return !Bellboy().IsBusy(); })) << station;
    return told;
  }
  // Keys in the order in which they are carried, with a space after each: "linen juice ". Empty
  // hands give an empty string.
  std::string Hands() {
    std::string all;
    for (const ItemType& item : Bellboy().ItemsCarried()) all += item.key + " ";
    return all;
  }

  /// Wants one juice after the other there.
  Guest& Thirsty(const char* suite) {
    // Repeat starts a new order once the last one is done, so COMPLETE does not last. Tests that
    // need a lasting state let the guest wait for the event 'never' instead.
    Guest& guest = Come("<Repeat><PerformOrder order='juice'/></Repeat>");
    guest.SetSuite(&At<Suite>(suite));
    return guest;
  }

  /// "sip-there" is a juice at a table.
  void MakeSip() {
    // The order asset names this tree as its behaviour. It is servable at once and ends when the
    // item arrives. The tests write both files before they begin the level.
    File("sip.xml", "<tree><SetOrderState state='SERVABLE'/><WaitForEvent eventName='item-received'/></tree>");
    File("sip-there.xml", "<OrderItemAsset itemType='juice' config='20 20 20' behaviorAsset='sip'/>");
  }

  // Hints, refused taps and ended interactions in the order in which they happened. Comparing all
  // of it also catches a step that was one too many.
  std::string told;
};

// The third tap yields a hint and no "Linen " entry, so the heap was not visited again. Hands fill
// in order, and dropping the left one takes away the first entry: "linen juice " can only come
// about after that.
TEST_F(Work, TwoHandsCarryTwoThings) {
  Begin();
  EXPECT_EQ(Do({"Linen", "Linen", "Linen"}), "Linen Linen no-hands? ") << "Nobody walks there in vain.";
  EXPECT_EQ(Hands(), "linen linen ");
  EXPECT_EQ(At<ItemHeap>("Linen").Count(), 1);
  InventoryTest::Instance()->DropLeft();
  EXPECT_EQ(Hands(), "linen ");
  EXPECT_EQ(Do({"Juice"}), "Juice ");
  EXPECT_EQ(Hands(), "linen juice ");
  Servant::DestroyItems();
  EXPECT_EQ(Hands(), "");
  EXPECT_EQ(Do({"Juice", "Juice", "Juice"}), "Juice Juice no-hands? ");
  Servant::DestroyItems();
  // One juice was taken at first and two more later, which used up the three in the heap. Both
  // hands are free now, so the visit takes place and fails, where full hands would have led to a
  // hint.
  EXPECT_EQ(Do({"Juice"}), "Juice failed ") << "The heap is empty, and nothing fills it.";
}

// The guest wants juice and nobody wants linen. With both hands full, the cake therefore takes the
// place of the linen and not of the juice.
TEST_F(Work, WhatNobodyWantsIsPutBackForSomethingElse) {
  Begin(AnyGoal, "<object name='Oven'><ManualProducer result='cake' operationTime='1'/></object>");
  Guest& thirsty = Come("<PerformOrder order='juice'/>");
  thirsty.SetSuite(&At<Suite>("Sea"));
  ASSERT_TRUE(Until([&] { return thirsty.IsServable(); }));
  // Counted before anything is taken, so that the same number later on proves that the linen went
  // back to its heap and did not just vanish.
  const int linen = At<ItemHeap>("Linen").Count();
  Do({"Linen", "Juice"});
  EXPECT_EQ(Use("Oven"), "Oven ");
  EXPECT_EQ(Hands(), "juice cake ");
  EXPECT_EQ(At<ItemHeap>("Linen").Count(), linen);
  Do({"Juice"});
  EXPECT_EQ(Hands(), "juice cake ") << "One is enough.";

  Servant::DestroyItems();
  // Three taps for two hands, without a wait in between. If the third were merely put off, the
  // hand freed below would set him going again, so being idle shows that it was dropped.
  for (int taps = 0; taps < 3; ++taps) Tap("Linen");
  ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  Frames(2);
  Bellboy().DropItem(0, false);
  EXPECT_FALSE(Bellboy().IsBusy()) << "The third tap was one too many.";
}

// Full hands alone do not bring up the button. It takes another tap that fails for want of a hand,
// and it goes as soon as a hand is free.
TEST_F(Work, TheBinIsThereOnceBothHandsAreInTheWayForNothing) {
  Begin();
  // Looks the button up anew on each call, since it comes and goes during the test.
  const auto shown = [this] { return engine->scenes.FindObject("Slots/TrashButton") != nullptr; };
  Do({"Juice", "Juice"});
  EXPECT_FALSE(shown());
  Do({"Juice"});
  EXPECT_TRUE(shown());
  InventoryTest::Instance()->DropLeft();
  EXPECT_FALSE(shown()) << "A hand is free.";
}

TEST_F(Work, NobodyWalksWithHandsThatCanAchieveNothing) {
  Begin();
  // Waiting for an event that is not fired keeps the guest here after the order, so that its final
  // state can still be checked.
  Guest& guest = Come("<PerformOrder order='juice'/><WaitForEvent eventName='never'/>");
  guest.SetSuite(&At<Suite>("Garden"));
  ASSERT_TRUE(Until([&] { return Is(guest, Order::State::SERVABLE); }));
  Do({"Juice"});
  told.clear();
  // One hand holds the juice, so the second linen has no place until the guest has been served.
  // The guest is tapped last and still has to come before it.
  for (const char* heap : {"Linen", "Linen"}) Tap(heap);
  guest.order->Interactable()->Invoke();
  ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  EXPECT_EQ(Hands(), "linen linen ") << "The juice is handed over first.";
  EXPECT_EQ(told.find('?'), std::string::npos) << told;

  // Two dirty suites give the linen a use, so it is not simply put back to make room for the
  // juice.
  for (const char* suite : {"Garden", "Sea"}) At<Suite>(suite).MakeDirty();
  Bellboy().DropItem(0, false);
  told.clear();
  // He holds one linen after the drop. The linen tap fills the other hand, and the juice tap has
  // to wait without a hint for the moment.
  for (const char* heap : {"Linen", "Juice"}) Tap(heap);
  ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  EXPECT_EQ(told, "Linen ") << "Who wants the linen may be tapped next.";
  // The hint comes with a delay, in case the next tap frees a hand. This wait is long enough for
  // it to appear.
  Wait(1.6f);
  EXPECT_EQ(told, "Linen no-hands? ");
  // No new tap follows. The free hand alone is enough to have the postponed juice fetched.
  Bellboy().DropItem(0, false);
  ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  EXPECT_EQ(told, "Linen no-hands? Juice ") << "Full hands only put it off.";
}

// The guest is tapped while both hands hold linen, and the bellboy comes to rest without serving.
// Once a hand is free and juice is tapped, the guest is served without a second tap.
TEST_F(Work, WhatIsMissingMayBeFetchedAfterTheTap) {
  Begin();
  Guest& guest = Come("<PerformOrder order='juice'/><WaitForEvent eventName='never'/>");
  guest.SetSuite(&At<Suite>("Garden"));
  ASSERT_TRUE(Until([&] { return Is(guest, Order::State::SERVABLE); }));
  for (const char* heap : {"Linen", "Linen"}) Tap(heap);
  guest.order->Interactable()->Invoke();
  ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  EXPECT_FALSE(guest.IsWaiting()) << "It is done with the next thing he is sent for.";
  Bellboy().DropItem(0, false);
  Tap("Juice");
  EXPECT_TRUE(Until([&] { return Is(guest, Order::State::COMPLETE); }, 10));
}

TEST_F(Work, WhoeverWantsBothThingsOnATrayNeedsOneTap) {
  Begin(AnyGoal, "<object name='Table'><ItemConsumerVariant/></object>");
  auto& table = Station<ItemConsumerVariant>("Table");
  Do({"Linen", "Juice"});
  // Accept sets what the table takes next. TakeAlong hands it over without a tap, provided that he
  // is at the table already.
  table.Accept({ItemType{"juice"}});
  table.TakeAlong();
  EXPECT_EQ(Hands(), "linen juice ") << "He has not been here yet.";
  Use("Table");
  table.Accept({ItemType{"linen"}});
  // No frame passes between this tap and TakeAlong, so he still stands at the table although his
  // next errand is waiting. The linen goes over, and the juice is not in his hands yet.
  Tap("Juice");
  table.TakeAlong();
  EXPECT_EQ(Hands(), "") << "Even if there is more to do.";
}

// Both seats name the same stand as their target. Having served the left one, he is therefore in
// place for the right one too, which was never tapped, but an inactive seat gets nothing.
TEST_F(Work, WhoeverSitsTogetherNeedsOneTap) {
  Begin(AnyGoal, R"(<object name="Stand"/><object name="Left"><ItemConsumerVariant targetPosition="../Stand"/></object>
      <object name="Right"><ItemConsumerVariant targetPosition="../Stand"/></object>)");
  auto& right = Station<ItemConsumerVariant>("Right");
  Station<ItemConsumerVariant>("Left").Accept({ItemType{"juice"}});
  right.Accept({ItemType{"linen"}});
  Do({"Linen", "Juice"});
  Use("Left");
  right.Object().SetActive(false);
  right.TakeAlong();
  EXPECT_EQ(Hands(), "linen ") << "Nobody sits there yet.";
  right.Object().SetActive(true);
  right.TakeAlong();
  EXPECT_EQ(Hands(), "");
}

TEST_F(Work, WhoeverWaitsOnTheWayIsServedInPassing) {
  Begin();
  Guest &near = Thirsty("Garden"), &far = Thirsty("Sea");
  // The far guest is tapped first. Both have to be servable again before the second round, since
  // their orders repeat. A failed ASSERT in here leaves only the lambda and not the test.
  const auto tapBoth = [&] {
    ASSERT_TRUE(Until([&] { return near.IsServable() && far.IsServable(); }));
    for (const Guest* guest : {&far, &near}) guest->order->Interactable()->Invoke();
  };
  Do({"Juice", "Juice"});
  tapBoth();
  // One juice left marks the moment between the two deliveries. That the near guest is complete by
  // then shows that the order of the taps was not followed.
  ASSERT_TRUE(Until([this] { return Hands() == "juice "; }));
  EXPECT_TRUE(Is(near, Order::State::COMPLETE));
  ASSERT_TRUE(Until([this] { return Hands().empty(); }));

  // With a single juice there is nothing to spare on the way, so the order of the taps decides and
  // the far guest gets it.
  Do({"Juice"});
  tapBoth();
  ASSERT_TRUE(Until([this] { return Hands().empty(); }));
  EXPECT_TRUE(Is(far, Order::State::COMPLETE)) << "It was kept for whoever was tapped first.";
}

// The near guest is tapped first and would get the only juice. The second tap on the far one puts
// that guest ahead, and the near guest's tap stays valid until more juice has been fetched.
TEST_F(Work, ASecondTapOnAGuestSaysThatTheyAreNext) {
  Begin();
  Guest &near = Thirsty("Garden"), &far = Thirsty("Sea");
  ASSERT_TRUE(Until([&] { return near.IsServable() && far.IsServable(); }));
  Do({"Juice"});
  for (const Guest* guest : {&near, &far, &far}) guest->order->Interactable()->Invoke();
  ASSERT_TRUE(Until([this] { return Hands().empty(); }));
  EXPECT_TRUE(Is(far, Order::State::COMPLETE));
  EXPECT_TRUE(Until([&] { return Is(near, Order::State::COMPLETE); })) << "Another one is fetched without a tap.";
}

// As with the guests served in passing, but there is just one juice. The near guest still gets it
// although the far one was tapped first, because a third guest wishes to check in to that very
// suite.
TEST_F(Work, WhoeverKeepsOthersFromASuiteIsServedInPassing) {
  Begin();
  Guest &near = Come("<PerformOrder order='juice'/><WaitForEvent eventName='never'/>"), &far = Thirsty("Sea");
  near.SetSuite(&At<Suite>("Garden"));
  Guest& next =
      Come("<variable name='wish' type='order' value='orders/check-in-garden'/><PerformOrder order='$wish'/>");
  ASSERT_TRUE(Until([&] { return near.IsServable() && far.IsServable() && next.IsServable(); }));
  Do({"Juice"});
  for (const Guest* guest : {&far, &near}) guest->order->Interactable()->Invoke();
  ASSERT_TRUE(Until([this] { return Hands().empty(); }));
  EXPECT_TRUE(Is(near, Order::State::COMPLETE));
  // The far guest already needs another juice. This tap must count as that same errand, otherwise
  // a spare juice would be left in his hands at the end.
  Tap("Juice");
  EXPECT_TRUE(Until([&] { return Is(far, Order::State::COMPLETE) && !Bellboy().IsBusy(); }));
  EXPECT_TRUE(Hands().empty()) << "Another one was fetched anyway, and the tap meant no more than that.";
}

TEST_F(Work, WhoeverKeepsOthersFromASuiteGoesBeforeATable) {
  MakeSip();
  Begin(AnyGoal, "<object name='Seat'><ItemConsumerVariant/></object>");
  const engine::Vec3 garden = At<Suite>("Garden").Object().Position();
  // All places are laid out from the garden: juice at 200, linen at 300, and the seat at 500 and
  // off to the side. After fetching the juice he has the linen just 100 away.
  Object("Juice").SetPosition(garden + engine::Vec3(200, 0));
  Object("Linen").SetPosition(garden + engine::Vec3(300, 0));
  Station("Seat").Object().SetPosition(garden + engine::Vec3(500, -250));
  Guest &owner = Come("<PerformOrder order='juice'/><WaitForEvent eventName='never'/>"),
        &seated = Come("<PerformOrder order='sip-there'/>");
  owner.SetSuite(&At<Suite>("Garden"));
  seated.BeServedAt(&Station("Seat").Object());
  Guest& next =
      Come("<variable name='wish' type='order' value='orders/check-in-garden'/><PerformOrder order='$wish'/>");
  ASSERT_TRUE(Until([&] { return owner.IsServable() && seated.IsServable() && next.IsServable(); }));
  Do({"Juice"});
  // The seated guest is tapped first, yet the owner of the suite has to be served while the seated
  // one is still waiting. The linen comes before both, as the other hand is free.
  for (const Guest* guest : {&seated, &owner}) guest->order->Interactable()->Invoke();
  told.clear();
  Tap("Linen");
  ASSERT_TRUE(Until([&] { return Is(owner, Order::State::COMPLETE); }));
  EXPECT_TRUE(seated.IsServable());
  EXPECT_TRUE(told.starts_with("Linen ")) << "It stands beside him: " << told;
}

/// Somebody far away was to be served first, and has let somebody else go before them. One more sits nearby.
class LetSomebodyGoFirst : public Work {
 protected:
  // Leaves the bellboy with one of two juices, the near guest served, and the far guest still
  // waiting although tapped first. Failed assertions in here end this function and not the test
  // that called it.
  void ServeTheOther() {
    MakeSip();
    Begin(AnyGoal, "<object name='Seat'><ItemConsumerVariant/></object>");
    const engine::Vec3 garden = At<Suite>("Garden").Object().Position();
    Object("Juice").SetPosition(garden);
    // The seat is right beside the juice, which makes it the tempting next stop.
    Station("Seat").Object().SetPosition(garden + engine::Vec3(-120, 0));
    Guest &near = Thirsty("Garden"), &far = Thirsty("Sea");
    seated = Come("<PerformOrder order='sip-there'/>");
    seated->BeServedAt(&Station("Seat").Object());
    ASSERT_TRUE(Until([&] { return near.IsServable() && far.IsServable() && seated->IsServable(); }));
    Do({"Juice", "Juice"});
    for (const Guest* guest : {&far, &near}) guest->order->Interactable()->Invoke();
    ASSERT_TRUE(Until([&] { return Is(near, Order::State::COMPLETE); }));
    // From here on told holds only what happens after the near guest was served, which is what
    // ExpectNext compares.
    told.clear();
  }
  // Taps the seated guest and lets everything finish. The far guest's delivery is told as
  // "Service" and has to come before "Seat". If it never came, find would return npos, the largest
  // value, and the check would fail.
  void ExpectNext() {
    seated->order->Interactable()->Invoke();
    ASSERT_TRUE(Until([this] { return Hands().empty() && !Bellboy().IsBusy(); }));
    EXPECT_LT(told.find("Service"), told.find("Seat")) << told;
  }
  // Empty until ServeTheOther has run, so that has to come before ExpectNext.
  engine::Ref<Guest> seated;
};

// The tap on the juice gives him a second one, so there is enough for both guests. The far one
// still comes first, although the seat is next to the heap.
TEST_F(LetSomebodyGoFirst, AndIsNext) {
  ServeTheOther();
  Tap("Juice");
  ExpectNext();
}

TEST_F(LetSomebodyGoFirst, AndKeepsWhatIsCarriedForThem) {
  ServeTheOther();
  // The seat is moved to the middle of the way between him and the far suite, so he has to pass
  // it. Neither that nor the guest's lost patience may cost the far guest the one juice in his
  // hand.
  const engine::Vec3 here = Bellboy().Object().Position(), sea = At<Suite>("Sea").StandPoint()->Position();
  Station("Seat").Object().SetPosition(engine::Lerp(here, sea, 0.5f));
  seated->order->Update(30);  // Hardly any patience is left.
  ExpectNext();
}

/// Three are thirsty: one far away, and two at a table beside the bar.
class AtATable : public Work {
 protected:
  // Fills guests in a fixed order: 0 is far away in the suite, 1 sits on the left and 2 on the
  // right. Both seats share one spot beside the juice, so distance does not decide between them.
  void Sit() {
    MakeSip();
    Begin(AnyGoal,
          "<object name='Left'><ItemConsumerVariant/></object><object name='Right'><ItemConsumerVariant/></object>");
    const engine::Vec3 garden = At<Suite>("Garden").Object().Position();
    Object("Juice").SetPosition(garden);
    guests.push_back(&Thirsty("Sea"));
    for (const char* seat : {"Left", "Right"}) {
      Station(seat).Object().SetPosition(garden + engine::Vec3(-120, 0));
      guests.push_back(&Come("<PerformOrder order='sip-there'/>"));
      guests.back()->BeServedAt(&Station(seat).Object());
    }
    ASSERT_TRUE(Until([this] { return std::ranges::all_of(guests, &Guest::IsServable); }));
  }
  // Taps a guest by index and returns at once, so that several calls in a row queue up.
  void Promise(size_t guest) { guests[guest]->order->Interactable()->Invoke(); }

  std::vector<Guest*> guests;
};

// The right guest is tapped second but has been made to wait longer. "Juice " comes first because
// the free hand fetches the second drink before anybody is served; then the right one goes before
// the left.
TEST_F(AtATable, WhoeverLosesPatienceIsServedFirst) {
  Sit();
  Do({"Juice"});
  guests[2]->order->Update(30);
  told.clear();
  Promise(1);
  Promise(2);
  ASSERT_TRUE(Until([this] { return told.ends_with("Left "); }));
  EXPECT_TRUE(told.ends_with("Juice Right Left ")) << told;
}

TEST_F(AtATable, NobodyTurnsRoundRightBeforeAGuest) {
  Sit();
  // The left seat moves close to the far suite, so that both guests lie in the same direction. The
  // guest in the suite is marked as urgent and could otherwise claim the juice.
  Station("Left").Object().SetPosition(At<Suite>("Sea").Object().Position() - engine::Vec3(300, 0));
  guests[0]->order->Interactable()->Object().Add<Urgent>();
  Do({"Juice"});
  told.clear();
  Promise(1);
  const auto way = [this] { return (Bellboy().Object().Position() - Station("Left").Object().Position()).Length(); };
  // The urgent guest is tapped only when he is within 200 of the seat. So late, the one he is
  // about to reach is still served first.
  ASSERT_TRUE(Until([&] { return way() < 200; }));
  Promise(0);
  ASSERT_TRUE(Until([this] { return !told.empty(); }));
  EXPECT_TRUE(told.starts_with("Left ")) << told;
}

// The tap on the far guest comes between those on the two seats. Both juices still go to the
// table, and a third is fetched for the far guest: "Left Right Juice Service ".
TEST_F(AtATable, BothAreServedEvenIfSomebodyWasTappedInBetween) {
  Sit();
  Do({"Juice", "Juice"});
  told.clear();
  for (const size_t guest : {1, 0, 2}) Promise(guest);
  EXPECT_TRUE(Until([this] { return Is(*guests[0], Order::State::COMPLETE); })) << "More is fetched without a tap.";
  EXPECT_EQ(told, "Left Right Juice Service ");
}

// After the left guest one juice remains. It goes to the right one, and the tapped juice is for
// the far one, which makes a single trip to the heap.
TEST_F(AtATable, NothingIsFetchedTwiceForWhoeverHasToWait) {
  Sit();
  Do({"Juice", "Juice"});
  Promise(1);
  ASSERT_TRUE(Until([this] { return told.ends_with("Left "); }));
  told.clear();
  Promise(0);
  Tap("Juice");
  Promise(2);
  EXPECT_TRUE(Until([this] { return Is(*guests[0], Order::State::COMPLETE); }));
  // Leaves time for a needless second trip, which would show up in told.
  Wait(3);
  EXPECT_EQ(told, "Right Juice Service ");
}

// The juice vanishes from his hands 0.3 seconds into the walk. He has to stop within 50 of that
// place instead of arriving with nothing.
TEST_F(Work, NobodyWalksOnWithoutWhatItTakes) {
  Begin();
  Guest& thirsty = Come("<PerformOrder order='juice'/>");
  thirsty.SetSuite(&At<Suite>("Sea"));
  ASSERT_TRUE(Until([&] { return thirsty.IsServable(); }));
  Do({"Juice"});
  thirsty.order->Interactable()->Invoke();
  Wait(0.3f);
  Servant::DestroyItems();
  const engine::Vec2 here = Bellboy().Object().Position().Flat();
  ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  EXPECT_LT((Bellboy().Object().Position().Flat() - here).Length(), 50);
}

TEST_F(Work, AFreeHandTakesWhatLiesOnTheWay) {
  Begin();
  Guest& thirsty = Come("<PerformOrder order='juice'/>");
  thirsty.SetSuite(&At<Suite>("Sea"));
  ASSERT_TRUE(Until([&] { return thirsty.IsServable(); }));
  // The linen is put 60 away from the juice. Though tapped after the guest, it is picked up before
  // he sets off, so "juice linen " is seen before "linen ".
  Object("Linen").SetPosition(Object("Juice").Position() + engine::Vec3(60, 0));
  Tap("Juice");
  thirsty.order->Interactable()->Invoke();
  Tap("Linen");
  EXPECT_TRUE(Until([this] { return Hands() == "juice linen "; }));
  EXPECT_TRUE(Until([this] { return Hands() == "linen "; }));
}

TEST_F(Work, ATapIsAlsoForWhatIsOrderedNext) {
  // This tree completes the order and then lingers for 0.3 seconds, so there is a gap before the
  // second order. The first order is marked with leadsOn, and the second wants linen.
  File("sip.xml", R"(<tree><SetOrderState state="SERVABLE"/><WaitForEvent eventName="item-received"/>
      <SetOrderState state="COMPLETE"/><Wait seconds="0.3"/></tree>)");
  File("first.xml", "<OrderItemAsset itemType='juice' leadsOn='true' config='20 20 20' behaviorAsset='sip'/>");
  File("second.xml", "<OrderItemAsset itemType='linen' config='20 20 20' behaviorAsset='sip'/>");
  Begin();
  Do({"Juice"});
  Guest& guest = Come("<PerformOrder order='first'/><PerformOrder order='second'/><WaitForEvent eventName='never'/>");
  guest.SetSuite(&At<Suite>("Garden"));
  ASSERT_TRUE(Until([&] { return Is(guest, Order::State::SERVABLE); }));
  // The reference is kept beyond the first order, since the same interactable serves the second
  // one too. It is tapped once; afterwards only the linen is.
  Interactable& service = *guest.order->Interactable();
  service.Invoke();
  ASSERT_TRUE(Until([this] { return Hands().empty(); }));
  Tap("Linen");
  ASSERT_TRUE(Until([this] { return Hands() == "linen "; }));
  ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  EXPECT_EQ(Hands(), "");
  EXPECT_FALSE(service.Object().ActiveSelf()) << "Nothing follows the second one.";
}

TEST_F(Work, ATapOnWhoeverIsAboutToOrderCounts) {
  Begin();
  Do({"Juice"});
  Suite& suite = At<Suite>("Garden");
  Guest& guest = Come("<Wait seconds='1'/><PerformOrder order='juice'/><WaitForEvent eventName='never'/>");
  // Put where guests stand in this suite, so that no walk delays the order. The tap comes while
  // the guest still waits out the second before ordering.
  guest.Object().SetPosition(suite.GuestPoint().Position());
  guest.SetSuite(&suite);
  engine::PointerEvent event;
  suite.OnPointerDown(event);
  EXPECT_TRUE(Until([this] { return Hands().empty(); }, 10));
}

TEST_F(Work, WhoeverWasTappedFirstGetsItAlsoIfTheyOrderOnlyInAMoment) {
  Begin();
  Do({"Juice"});
  Suite &garden = At<Suite>("Garden"), &sea = At<Suite>("Sea");
  Guest& other = Come("<PerformOrder order='juice'/>");
  other.SetSuite(&sea);
  ASSERT_TRUE(Until([&] { return other.IsServable(); }));
  Guest& thinks = Come("<Wait seconds='0.3'/><PerformOrder order='juice'/><WaitForEvent eventName='never'/>");
  thinks.Object().SetPosition(garden.GuestPoint().Position());
  thinks.SetSuite(&garden);
  // He starts 700 away from the guest who can be served already. The one who still hesitates was
  // tapped first and has to get the only juice.
  Bellboy().Object().SetPosition(sea.Object().Position() - engine::Vec3(700, 0));
  // The receiver can be tapped before there is an order. The assertion below makes sure that the
  // guest really has not ordered yet.
  thinks.itemReceiver->Invoke();
  ASSERT_FALSE(thinks.IsServable());
  other.itemReceiver->Invoke();
  EXPECT_TRUE(Until([&] { return Is(thinks, Order::State::COMPLETE); }));
  EXPECT_FALSE(Is(other, Order::State::COMPLETE));
}

// The heap has room for one glass, and a new one takes 6 seconds. The second tap therefore stays
// queued until the glass is there, and he ends up with two.
TEST_F(Work, WhatIsStillBeingMadeIsFetchedLater) {
  Begin(AnyGoal, R"(<object name="Tap"><ItemHeap itemType="juice" items="Glass"/><object name="Glass" active="false"/>
      <AutoProducer targetHeap="." productionTime="6"/></object>)");
  auto& tap = Station<ItemHeap>("Tap");
  tap.SetCount(1);
  for (int taps = 0; taps < 2; ++taps) tap.Invoke();
  ASSERT_TRUE(Until([this] { return Hands() == "juice "; }));
  EXPECT_TRUE(tap.isQueued) << "The second one is not forgotten.";
  ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  EXPECT_EQ(Hands(), "juice juice ");

  Servant::DestroyItems();
  told.clear();
  // The heap is empty again at this tap. The linen tapped later is fetched first, and the juice
  // follows once it has been made.
  tap.Invoke();
  Tap("Linen");
  ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  EXPECT_EQ(told, "Linen Tap ");
}

TEST_F(Work, WhatIsAskedForRisesFromItsHeapUntilItIsFetched) {
  Begin(AnyGoal, R"(<object name="Oven"><ManualProducer result="cake" operationTime="2"/></object>)");
  // Counts the things in the heap that have been lifted above their place.
  const auto risen = [this] {
    return std::ranges::count_if(Object("Linen").Children(),
                                 [](const auto& one) { return one->LocalPosition().y > 0; });
  };
  // The oven keeps him busy for 2 seconds, so both linen taps are still waiting when the heap and
  // the hands are looked at.
  Station("Oven").Invoke();
  Tap("Linen");
  Tap("Linen");
  Wait(0.5f);
  EXPECT_EQ(risen(), 2);
  // A shown but translucent icon marks a hand as spoken for. After fetching, both icons have to be
  // solid.
  const auto isPale = [](const char* hand) {
    const auto& thing = *InventoryTest::Instance()->Object().Find(hand)->Get<engine::Image>();
    return thing.Enabled() && thing.color.a < 1;
  };
  EXPECT_TRUE(isPale("Left/Icon") && isPale("Right/Icon"));
  ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  Wait(0.5f);
  EXPECT_EQ(risen(), 0);
  EXPECT_FALSE(isPale("Left/Icon") || isPale("Right/Icon"));
}

// The oven holds him up, so the tasks stay in the queue. A tap on the heap shows no marker, and of
// two tapped guests one gets a marker, as one juice has been asked for.
TEST_F(Work, OnlyAWishIsSeenToBeMarked) {
  Begin(AnyGoal, R"(<object name="Oven"><ManualProducer result="cake" operationTime="2"/></object>)");
  Guest &thirsty = Thirsty("Sea"), &other = Thirsty("Garden");
  ASSERT_TRUE(Until([&] { return thirsty.IsServable() && other.IsServable(); }));
  const auto marked = [this] {
    return std::ranges::count_if(engine->scenes.All<TaskMarker>(),
                                 [](const TaskMarker* one) { return one->Object().Find("Body")->Active(); });
  };
  Station("Oven").Invoke();
  Tap("Juice");
  EXPECT_EQ(marked(), 0);
  for (const Guest* guest : {&thirsty, &other}) guest->itemReceiver->Invoke();
  EXPECT_EQ(marked(), 1) << "There is only one juice.";
}

// Neither DestroyItems nor Reset takes the trophy away. Dropping it leaves it active in the scene
// at his feet, and a double tap picks it up just once.
TEST_F(Work, WhatCannotBeThrownAwayStaysAtHand) {
  File("trophy.xml", "<object name='Trophy'><Item type='juice' indestructible='true'/></object>");
  Begin();
  engine::SceneObject& trophy = engine->assets.Load<engine::Template>("trophy")->Copy();
  trophy.SetPosition({700, 300});
  trophy.Get<Item>()->Invoke();
  trophy.Get<Item>()->Invoke();
  ASSERT_TRUE(Until([this] { return Hands() == "juice "; }));
  EXPECT_FALSE(Bellboy().IsBusy()) << "It is picked up once.";
  Servant::DestroyItems();
  Reset();
  EXPECT_EQ(Hands(), "juice ");
  Bellboy().DropItem(0, false);
  EXPECT_EQ(Hands(), "");
  EXPECT_TRUE(trophy.Active());
  EXPECT_EQ(trophy.Position(), Bellboy().Object().Position());
}

TEST_F(Work, ATapMayComeAMomentEarly) {
  Begin();
  At<ItemHeap>("Juice").SetCount(0);
  At<Interactable>("Juice").Invoke();
  const auto isThere = [this] {
    // A current task together with an empty queue means that he is under way already, not that the
    // tap is still waiting.
    return Bellboy().CurrentTask && TaskQueue::GetInstance(ServantRole::Bellboy)->IsEmpty();
  };
  ASSERT_TRUE(Until(isThere));
  // The heap is filled only after he has come this far and waited a little. Had he given up at
  // once, "Juice failed " would be told here.
  ASSERT_TRUE(Until([this] { return Bellboy().Object().Position().x > 399; }));
  Wait(0.3f);
  At<ItemHeap>("Juice").SetCount(1);
  EXPECT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  EXPECT_EQ(told, "Juice ");
  EXPECT_EQ(Do({"Juice"}), "Juice failed ") << "Nobody waits for ever.";
}

TEST_F(Work, AGuestIsServedOnceHoweverOftenItIsTapped) {
  Begin();
  Guest& guest = Come("<PerformOrder order='check-in'/><PerformOrder order='juice'/>");
  ASSERT_TRUE(Until([&] { return Is(guest, Order::State::SERVABLE); }));
  Tap("Desk");
  ASSERT_TRUE(Until([this] { return At<Suite>("Sea").Selector()->IsSelectable(); }));
  Choose("Sea");
  ASSERT_TRUE(Until([&] { return guest.GetSuite() && Is(guest, Order::State::SERVABLE); }));
  told.clear();
  Tap("Juice");
  // Five taps in all name three different tasks. Counted one by one they would overflow the queue,
  // which holds three, and "too-busy? full! " would be told.
  for (int taps = 2; taps > 0; --taps) At<Suite>("Sea").itemReceiver->Invoke();
  Tap("Linen");
  At<Suite>("Sea").itemReceiver->Invoke();
  EXPECT_EQ(told, "") << "There is still a place for another task.";
  EXPECT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  EXPECT_EQ(Hands(), "linen ");
}

TEST_F(Work, WhoeverIsBeingServedStaysALittleLonger) {
  Begin();
  for (const bool isChosen : {true, false}) {
    Guest& guest = Come("<PerformOrder order='check-in'/><WaitForEvent eventName='never'/>");
    ASSERT_TRUE(Until([&] { return Is(guest, Order::State::SERVABLE); }));
    // Leaves half a second of patience. The 3 seconds that follow would use it up, were the guest
    // not being attended to at the desk.
    guest.order->Update(guest.order->GetRemainingTime() - 0.5f);
    Tap("Desk");
    Wait(3);
    EXPECT_TRUE(Is(guest, Order::State::SERVABLE));
    // In the first round a suite is chosen and the check-in completes. In the second nothing is
    // chosen, and after 5 more seconds the order expires.
    if (isChosen) Choose("Sea");
    Wait(5);
    EXPECT_EQ(bool(guest.GetSuite()), isChosen);
    EXPECT_TRUE(Is(guest, isChosen ? Order::State::COMPLETE : Order::State::EXPIRED)) << "Nobody is kept for ever.";
  }
}

// The tap comes while no level is running and has to last through 20 frames until one begins.
TEST_F(Work, ATapWhileTheGoalsStillFlyCounts) {
  Begin();
  LevelController::Instance()->ForceEndGame();
  Tap("Juice");
  Frames(20);
  LevelController::Instance()->BeginLevel();
  EXPECT_TRUE(Until([this] { return !Hands().empty(); }));
}

TEST_F(Work, ThreeTasksFitIntoTheQueue) {
  Begin();
  TaskQueue& queue = *TaskQueue::GetInstance(ServantRole::Bellboy);
  // Markers exist only once something was tapped. They are made here, cleared, and then found
  // again even when inactive, so that each can be given a text to show its number.
  for (const char* station : {"Juice", "Linen"}) Tap(station);  // That makes two markers.
  queue.Clear(false);
  for (TaskMarker* marker : engine->scenes.All<TaskMarker>(engine::Inactive::Include))
    engine::SceneObject::Make("Number", &marker->Object()).GetOrAdd<engine::Text>();
  // The fourth tap is refused. The two linen tasks share one marker that reads "2+3", while the
  // first juice has "1".
  for (const char* station : {"Juice", "Linen", "Linen", "Juice"}) Tap(station);
  EXPECT_EQ(told, "too-busy? full! ");
  std::string markers;
  for (engine::Text* label : engine->scenes.All<engine::Text>())
    if (label->Shown() == "1" || label->Shown().find('+') != std::string::npos) markers += label->Shown() + " ";
  EXPECT_EQ(markers, "1 2+3 ");
  Frames(2);
  ASSERT_EQ(Bellboy().CurrentTask, &At<Interactable>("Juice"));
  // The juice has left the queue and is the current task. With two linen tasks behind it that
  // still makes three, so this tap is refused too.
  Tap("Juice");
  EXPECT_EQ(told, "too-busy? full! too-busy? full! ") << "The one that he is on the way to still counts.";

  // A single call removes both linen tasks. The flag has to be cleared along with them, or the
  // heap would go on ignoring taps.
  queue.Cancel(At<Interactable>("Linen"), false);
  EXPECT_TRUE(queue.IsEmpty());
  EXPECT_FALSE(At<Interactable>("Linen").isQueued) << "Later taps count again.";
  Object("Juice").SetActive(false);
  EXPECT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  EXPECT_EQ(told, "too-busy? full! too-busy? full! taskDummy failed ");
  Frames(2);
  EXPECT_FALSE(engine->scenes.FindObject("taskDummy"));
}

// The cleaning is tapped between two taps on linen. Both pieces are picked up on one visit before
// he goes to clean.
TEST_F(Work, OneWayFillsBothHandsBeforeSomethingElseIsDone) {
  Begin();
  At<Suite>("Garden").MakeDirty();
  Tap("Linen");
  At<Suite>("Garden").CleanStation()->Invoke();
  Tap("Linen");
  EXPECT_TRUE(Until([this] { return Hands() == "linen linen "; }));
}

TEST_F(Work, WhoeverIsStillAtAStationTakesASecondThingAtOnce) {
  Begin();
  Suite& garden = At<Suite>("Garden");
  const auto takesTwo = [this] { return Until([this] { return Hands() == "linen linen "; }); };
  garden.MakeDirty();
  Tap("Linen");
  // Two frames let the first errand start, so the second linen tap comes when he is already on the
  // way and not just queued.
  Frames(2);
  garden.CleanStation()->Invoke();
  Tap("Linen");
  EXPECT_TRUE(takesTwo());
  ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  EXPECT_TRUE(garden.IsClean());

  garden.MakeDirty();
  Servant::DestroyItems();
  At<ItemHeap>("Linen").SetCount(3);
  Do({"Linen"});
  // Here he has his linen and has just set out to clean when the second tap comes. He has to turn
  // back for it, and the suite is still cleaned afterwards.
  garden.CleanStation()->Invoke();
  Frames(2);
  Tap("Linen");
  EXPECT_TRUE(takesTwo()) << "He had hardly left.";
  EXPECT_TRUE(Until([&] { return garden.IsClean(); }));
}

TEST_F(Work, StationsMakeThings) {
  Begin(AnyGoal, R"(
    <object name="Blender"><ExchangeStation ingredients="juice linen" result="smoothie" operationTime="2"/></object>
    <object name="Press"><VariantExchangeStation operationTime="0">
      <recipes><value source="juice" result="cake"/><value source="linen" result="newspaper"/></recipes>
    </VariantExchangeStation></object>
    <object name="Oven"><ManualProducer result="cake" operationTime="1"/></object>)");
  // A station hints at what is missing and does nothing. With the juice in hand, linen is the only
  // hint left.
  EXPECT_EQ(Use("Blender"), "juice? linen? ");
  Do({"Juice"});
  EXPECT_EQ(Use("Blender"), "linen? ");
  Do({"Linen"});
  // Both hands are full, so the oven is refused. The blender works nevertheless, since it takes
  // two things and gives back one.
  EXPECT_EQ(Use("Oven"), "no-hands? ");
  EXPECT_EQ(Use("Blender"), "Blender ");
  EXPECT_EQ(Hands(), "smoothie ");
  // The press takes either juice or linen, so both are hinted at while he holds neither. One is
  // enough, and the smoothie stays in his other hand.
  EXPECT_EQ(Use("Press"), "juice? linen? ");
  Do({"Linen"});
  EXPECT_EQ(Use("Press"), "Press ");
  EXPECT_EQ(Hands(), "smoothie newspaper ");
  Servant::DestroyItems();
  EXPECT_EQ(Use("Oven"), "Oven ");
  EXPECT_EQ(Hands(), "cake ");
}

// The pot takes cake or linen. With no guest it hints at cake, the first entry; once a guest wants
// juice it hints at linen, which is what becomes juice.
TEST_F(Work, AStationPointsOutWhatTheWantedMealNeeds) {
  Begin(AnyGoal, R"(<object name="Pot"><ItemConsumerVariant>
      <variants><entry key="cake" call=""/><entry key="linen" call=""/></variants>
      <becomes><entry key="cake" value="newspaper"/><entry key="linen" value="juice"/></becomes>
    </ItemConsumerVariant></object>)");
  EXPECT_EQ(Use("Pot"), "cake? ");
  Guest& guest = Come("<PerformOrder order='juice'/><WaitForEvent eventName='never'/>");
  guest.SetSuite(&At<Suite>("Sea"));
  ASSERT_TRUE(Until([&] { return Is(guest, Order::State::SERVABLE); }));
  EXPECT_EQ(Use("Pot"), "linen? ");
}

TEST_F(Work, InPlaceOfAnEmptyTrayOneIsShownWhatTheNextMealIsMadeOf) {
  Begin(AnyGoal, R"(<object name="Basket"><Hint hint="fruit"/></object>
    <object name="Pot"><ItemConsumerVariant>
      <variants><entry key="fruit" call=""/></variants><becomes><entry key="fruit" value="juice"/></becomes>
    </ItemConsumerVariant></object>)");
  // With no juice left, the hint is followed back: the pot turns fruit into juice and the basket
  // stands for fruit, so the ring is pinned to the basket.
  At<ItemHeap>("Juice").SetCount(0);
  HintController::Show("juice", nullptr);
  const engine::SceneObject* ring = engine->scenes.FindObject("Pings/Ping");
  ASSERT_TRUE(ring);
  EXPECT_EQ(ring->Get<CanvasPin>()->pinnedTo->Name(), "Basket");
}

TEST_F(Work, WhatIsBeingFetchedIsNotPointedOutAnyMore) {
  Begin();
  HintController::Show("juice", nullptr);
  const engine::SceneObject* ring = engine->scenes.FindObject("Pings/Ping");
  ASSERT_TRUE(ring && ring->ActiveSelf());
  // A tap on something else leaves the ring alone. The tap on the juice hides it at once, before
  // anything has been fetched.
  Tap("Linen");
  EXPECT_TRUE(ring->ActiveSelf());
  Tap("Juice");
  EXPECT_FALSE(ring->ActiveSelf());
}

TEST_F(Work, WhoeverSeesSomebodyComingHasMorePatience) {
  Begin(AnyGoal, R"(<object name="Oven"><ManualProducer result="cake" operationTime="20"/></object>)");
  Guest& guest = Come("<PerformOrder order='juice'/>");
  guest.SetSuite(&At<Suite>("Garden"));
  ASSERT_TRUE(Until([&] { return Is(guest, Order::State::SERVABLE); }));
  // The oven takes 20 seconds, so the tapped guest stays unserved during the whole measurement.
  Station("Oven").Invoke();
  At<Suite>("Garden").itemReceiver->Invoke();
  const float before = guest.order->GetRemainingTime();
  Wait(5);
  // Over 5 seconds just about 2 are lost, so patience runs at roughly 0.4 of its usual speed.
  EXPECT_NEAR(before - guest.order->GetRemainingTime(), 2, 0.2f);
  guest.order->Update(guest.order->config.fast + guest.order->config.medium);
  EXPECT_FALSE(guest.order->CostsSmile());
}

TEST_F(Work, AMessGoesWhileItIsCleanedAndIsBackWhenThatIsCutShort) {
  Begin();
  Suite& suite = At<Suite>("Garden");
  suite.MakeDirty();
  const engine::SceneObject& blanket = *suite.Object().Find("Bed/Messy");
  Tap("Linen");
  suite.CleanStation()->Invoke();
  // A width of zero is reached before the cleaning is finished. Cancelling after that has to bring
  // the width back to 1 and leave the suite dirty.
  ASSERT_TRUE(Until([&] { return blanket.LocalScale().x == 0; })) << "It is shaken out before the work ends.";
  suite.CleanStation()->Cancel();
  ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  EXPECT_FALSE(suite.IsClean());
  EXPECT_EQ(blanket.LocalScale().x, 1);
}

TEST_F(Work, StationsBurnFuel) {
  Begin(AnyGoal, R"(
    <object name="Tank"><FuelTank defaultValue="0.5"/><Hint hint="beans"/>
      <object name="Pick" active="false"><Selector/></object></object>
    <object name="Oven"><ManualProducer result="cake" operationTime="1"/></object>
    <object name="Sack"><Refueller operationTime="0.5"/></object>)");
  FuelTank& tank = Station<FuelTank>("Tank");
  auto& oven = Station<TimedInteractable>("Oven");
  // Each use of the oven costs 0.5, which is all that the tank holds at first.
  oven.SetFuelSource({tank, 0.5f});
  oven.Invoke();
  // The fuel is taken when the work starts, so the tank reads 0 before the cancel. Cancelling
  // gives the 0.5 back.
  ASSERT_TRUE(Until([&] { return tank.Value() == 0; }));
  oven.Cancel();
  ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  EXPECT_EQ(tank.Value(), 0.5f) << "Nothing was made.";
  EXPECT_EQ(Use("Oven"), "Oven ");
  // The use before emptied the tank. Now the oven hints at beans and fails.
  EXPECT_EQ(Use("Oven"), "beans? Oven failed ");

  Station("Sack").Invoke();
  auto& pick = Station<Selector>("Pick");
  ASSERT_TRUE(Until([&] { return pick.Object().Active(); }));
  Wait(1);
  // A clock that belongs to somebody else. Picking the tank must not remove it.
  const Timer& anothers = *Timer::Show(Hostess().Object(), 10);
  engine::PointerEvent event;
  pick.OnPointerDown(event);
  ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  Wait(1);
  EXPECT_TRUE(anothers.Object().Active());
  EXPECT_EQ(tank.Value(), 1);
  EXPECT_FALSE(pick.Object().Active());

  Station("Sack").Invoke();
  Wait(5);
  EXPECT_TRUE(Bellboy().IsBusy()) << "The tank is yet to be picked.";
  // Refuelling waits for a pick and would go on for long. The next errand ends it, so "Sack " is
  // told before the oven, which still has fuel from the first refill.
  EXPECT_EQ(Use("Oven"), "Sack Oven ") << "Other errands do not wait for that.";

  Reset();
  // With the oven still tied to this tank, a value of 0 would make it fail. That it works shows
  // that Reset has undone the tie.
  tank.SetValue(0);
  Play();
  EXPECT_EQ(Use("Oven"), "Oven ") << "The next level gives it no tank.";
}

TEST_F(Work, OnlyWhatTakesTimeShowsAClock) {
  Begin(AnyGoal, R"(<object name="Oven"><ManualProducer result="cake" operationTime="2"/></object>
    <object name="Plate"><ManualProducer result="cake" operationTime="1"/></object>)");
  const auto showsClock = [this](const char* station) {
    bool isShown = false;
    Station(station).Invoke();
    // Looks for a clock on every check until the station is the last task done, and remembers
    // having seen one, since it may be gone by the end.
    EXPECT_TRUE(Until([&] {
      isShown = isShown || engine::Scenes::Get().First<Timer>();
      return Bellboy().LastTask == &Station(station);
    }));
    // Gives the clock time to disappear, so that the next call does not find this one's.
    Wait(1);
    return isShown;
  };
  EXPECT_TRUE(showsClock("Oven"));
  EXPECT_FALSE(showsClock("Plate"));
}

TEST_F(Work, HeapsAreFilledWhileALevelIsPlayed) {
  Begin(AnyGoal, R"(<object name="Shelf"><ItemHeap itemType="cake" items="A B"/>
    <AutoProducer targetHeap="." productionTime="4" animation="Smoke"/>
    <object name="Smoke" active="false"><ClipPlayer><clips><Clip length="1"/></clips></ClipPlayer></object>
    <object name="A" active="false"/><object name="B" position="50 0" active="false"/></object>)");
  ItemHeap& shelf = Station<ItemHeap>("Shelf");
  const engine::SceneObject& smoke = *shelf.Object().Find("Smoke");
  // Production takes 4 seconds: nothing at 3.8 and one cake at 4.2. After 10 more both places are
  // taken, and the smoke stops.
  Wait(3.8f);
  EXPECT_EQ(shelf.Count(), 0);
  Wait(0.4f);
  EXPECT_EQ(shelf.Count(), 1);
  Wait(10);
  EXPECT_EQ(shelf.Count(), 2);
  EXPECT_FALSE(smoke.ActiveSelf());
  shelf.Invoke();
  ASSERT_TRUE(Until([this] { return Hands() == "cake "; }));
  EXPECT_EQ(shelf.Count(), 1);
  // Halfway through the next cake. The smoke moves to the free place, that of B at 50.
  Wait(2);
  EXPECT_TRUE(smoke.ActiveSelf());
  EXPECT_EQ(smoke.LocalPosition(), engine::Vec3(50, 0)) << "There the next one will stand.";
  Reset();
  EXPECT_FALSE(smoke.ActiveSelf()) << "nothing is made any more";
  // Longer than one production. A heap that was still being filled would not be empty.
  Wait(6);
  EXPECT_EQ(shelf.Count(), 0);
}

// The same event is fired twice, and only its flag differs. Without the goals reached the heaps
// stay at 1; with them both go up to 3, also the juice, which nothing refills otherwise.
TEST_F(Work, OnlyReachedGoalsFillTheHeapsForTheLastOrders) {
  Begin();
  At<ItemHeap>("Linen").SetCount(1);
  At<ItemHeap>("Juice").SetCount(1);
  EventManager::Fire(Level_Closing{false});
  EXPECT_EQ(At<ItemHeap>("Linen").Count(), 1);
  EventManager::Fire(Level_Closing{true});
  EXPECT_EQ(At<ItemHeap>("Linen").Count(), 3);
  EXPECT_EQ(At<ItemHeap>("Juice").Count(), 3) << "Nobody has to make it any more.";
}

}  // namespace
}  // namespace Corvane
