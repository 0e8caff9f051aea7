/*
 * Checks the queue for guests, which has two ways in: EnqueueHard asks to be let in from outside,
 * Enqueue takes a place inside. MakeQueue builds a desk whose extra attributes switch on the rule
 * under test, and ears on the routines of four guests write what they are told into one text. The
 * tests then release guests, change the state of their orders or let them pass each other, and
 * compare the text, the seats and the current guest. Turn and seat are checked apart, because
 * under several rules the one whose turn it is does not stand on the first seat.
 */
#include "level/guests/guest_queue.h"

#include "engine/scene/template.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "game_types.h"
#include "level/guests/in_a_hurry.h"
#include "level/rooms/suite.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

using State = Order::State;

class GuestQueues : public engine::EngineTest {
 protected:
  GuestQueues() {
    RegisterGameTypes(engine->types);
    File("guest.xml", R"(<object><Guest/><BehaviorTree name="Routine"/></object>)");
  }
  /// One with two seats, and four guests.
  void MakeQueue(const std::string& settings = "") {
    File("desk.xml",
         "<object name='Desk'><GuestQueue seats='First Second' room='Hall' " + settings +
             "/><object name='First'/><object name='Second'/><object name='Hall'><RoomBase/></object></object>");
    queue = engine->assets.Load<engine::Template>("desk")->Copy().Get<GuestQueue>();
    for (const char* name : {"ann", "ben", "cleo", "dora"}) {
      engine::SceneObject& person = engine->assets.Load<engine::Template>("guest")->Copy();
      person.SetName(name);
      guests.push_back(person.Get<Guest>());
      ears.push_back(std::make_unique<Ear>(name, heard));
      guests.back()->RoutineBehavior()->Listen("queue-ready", ears.back().get(), &Ear::Ready);
      guests.back()->RoutineBehavior()->Listen("hardQueue-ready", ears.back().get(), &Ear::ComeIn);
      guests.back()->RoutineBehavior()->Listen("let-pass", ears.back().get(), &Ear::LetPass);
    }
    Frames(1);
  }
  // A bare order, linked with its guest in both directions. It starts without patience or rewards,
  // as the tests set its state by hand.
  void GiveOrder(size_t guest) {
    guests[guest]->order = std::make_shared<Order>();
    guests[guest]->order->guest = guests[guest];
  }
  // Reads the guest's order, so GiveOrder has to come first.
  bool Locked(size_t guest) const { return guests[guest]->order->IsLocked(); }
  std::string Heard() { return std::exchange(heard, {}); }

  struct Ear : engine::Referable {
    Ear(std::string name, std::string& heard) : name(std::move(name)), heard(heard) {}
    void Ready() { heard += name + " is next. "; }
    void ComeIn() { heard += name + " comes in. "; }
    void LetPass() { heard += name + " lets pass. "; }
    std::string name;
    std::string& heard;
  };

  GuestQueue* queue = nullptr;
  std::vector<Guest*> guests;
  // The ears below refer to this text; declared after it, they are destroyed before it.
  std::string heard;
  std::vector<std::unique_ptr<Ear>> ears;
};

TEST_F(GuestQueues, LetNoMoreInThanThereAreSeats) {
  MakeQueue();
  for (size_t i : {0, 1}) {
    EXPECT_TRUE(queue->EnqueueHard(guests[i]->Object()));
    EXPECT_TRUE(queue->Enqueue(guests[i]->Object()));
  }
  // Ann hears both calls. Ben is let in too, but he stands behind her and is not next.
  EXPECT_EQ(Heard(), "ann comes in. ann is next. ben comes in. ");
  EXPECT_FALSE(queue->EnqueueHard(guests[2]->Object()));
  // Though she is refused, cleo's routine learns from this variable where to wait.
  EXPECT_EQ(guests[2]->RoutineBehavior()->Variables().Read<engine::Ref<engine::SceneObject>>("queueRoom")->Name(),
            "Hall");
  // One departure has two effects: ben becomes the first, and the seat that is now free lets cleo
  // in.
  queue->Release(guests[0]->Object());
  EXPECT_EQ(Heard(), "ben is next. cleo comes in. ");
  EXPECT_TRUE(queue->Enqueue(guests[2]->Object()));
  EXPECT_FALSE(queue->Enqueue(guests[0]->Object())) << "There is no third seat.";

  EventManager::Fire(Level_Reset{});
  EXPECT_TRUE(queue->IsEmpty());
}

TEST_F(GuestQueues, CallInOneForEachFreeSeat) {
  MakeQueue();
  for (size_t i : {0, 1}) queue->Enqueue(guests[i]->Object());
  for (size_t i : {2, 3}) queue->EnqueueHard(guests[i]->Object());
  queue->Release(guests[0]->Object());
  // Drops what the first release announced, so that the next reading holds the calls of the second
  // release alone.
  Heard();
  queue->Release(guests[1]->Object());
  // Cleo has been let in but has not enqueued, so both seats still count as free and she is called
  // again together with dora.
  EXPECT_EQ(Heard(), "cleo comes in. dora comes in. ") << "Nobody has had the time to sit down yet.";
}

TEST_F(GuestQueues, OnlyTheFirstOpenOrderCanBeServed) {
  MakeQueue();
  for (size_t i : {0, 1, 2}) {
    GiveOrder(i);
    queue->Enqueue(guests[i]->Object());
  }
  // Ben opens his order while ann's is not open yet, so he can be served ahead of her. As soon as
  // hers opens too, his is locked again.
  guests[1]->order->SetState(State::SERVABLE);
  EXPECT_TRUE(!Locked(1) && Locked(2)) << "While the first one is on its way.";
  for (size_t i : {0, 2}) guests[i]->order->SetState(State::SERVABLE);
  EXPECT_TRUE(!Locked(0) && Locked(1) && Locked(2));
  guests[0]->order->SetState(State::COMPLETE);
  // Completing ann's order unlocks ben's at once, but he is not told that he is next while she
  // still stands in the queue.
  EXPECT_TRUE(!Locked(1) && Locked(2)) << "Before the first one has left.";
  EXPECT_EQ(Heard(), "ann is next. ");
}

TEST_F(GuestQueues, LetThoseWhoGiveASuiteBackGoFirst) {
  File("suite.xml", "<object><Suite/></object>");
  MakeQueue("LeavingFirst='true'");
  for (size_t i : {0, 1}) queue->Enqueue(guests[i]->Object());
  // The suite is what makes cleo one of those who leave.
  guests[2]->SetSuite(engine->assets.Load<engine::Template>("suite")->Copy().Get<Suite>());
  EXPECT_TRUE(queue->EnqueueHard(guests[2]->Object())) << "Though all seats are taken.";
  // Cleo goes to the front although ann has already been told that she is next; ann moves back to
  // the second seat.
  queue->Enqueue(guests[2]->Object());
  EXPECT_EQ(Heard(), "ann is next. cleo comes in. cleo is next. ");
  EXPECT_EQ(queue->GetSeat(guests[0]->Object())->Name(), "Second");
  // The first argument is the one who goes ahead, the second the one who steps back. After both
  // calls the turns are ben, cleo, ann, as the releases below show.
  queue->LetPass(guests[0], guests[2]);
  queue->LetPass(guests[1], guests[0]);
  EXPECT_EQ(Heard(), "ann is next. cleo lets pass. ben is next. ann lets pass. ");
  // Turn and seat differ here: ben is next, yet cleo has the first seat.
  EXPECT_EQ(queue->GetSeat(guests[2]->Object())->Name(), "First") << "Still before those who only come.";
  queue->Release(guests[1]->Object());
  queue->Release(guests[2]->Object());
  EXPECT_EQ(Heard(), "cleo is next. ann is next. ");
}

TEST_F(GuestQueues, LetThoseWhoAreLatePassThoseWhoHaveTime) {
  File("suite.xml", "<object><Suite/></object>");
  MakeQueue("LeavingFirst='true' leavingSeats='Hall'");
  guests[0]->SetSuite(engine->assets.Load<engine::Template>("suite")->Copy().Get<Suite>());
  // This component marks who is late. Ben has neither it nor a suite, so he is the one to step
  // back.
  for (size_t i : {2, 3}) guests[i]->Object().Add<InAHurry>();
  for (size_t i : {0, 1, 2, 3}) queue->Enqueue(guests[i]->Object());
  // Ben steps back twice, once for cleo and once for dora. Ann, who has a suite, keeps the front.
  EXPECT_EQ(Heard(), "ann is next. ben lets pass. ben lets pass. ");
  for (const char* next : {"ann", "cleo", "dora", "ben"}) {
    // An assertion rather than an expectation: it ends the test before the wrong guest is
    // released.
    ASSERT_EQ(queue->Current()->Name(), next);
    queue->Release(*queue->Current());
  }
}

TEST_F(GuestQueues, LetNobodyStepBackWhereThoseWhoLeaveHavePlacesOfTheirOwn) {
  File("suite.xml", "<object><Suite/></object>");
  // Those who leave get a list of seats of their own, here just the room.
  MakeQueue("LeavingFirst='true' leavingSeats='Hall'");
  for (size_t i : {0, 1}) queue->Enqueue(guests[i]->Object());
  guests[2]->SetSuite(engine->assets.Load<engine::Template>("suite")->Copy().Get<Suite>());
  queue->Enqueue(guests[2]->Object());
  const auto seat = [&](size_t guest) { return queue->GetSeat(guests[guest]->Object())->Name(); };
  EXPECT_EQ(seat(0) + seat(1) + seat(2), "FirstSecondHall");
  // Cleo has the turn without anybody having moved: ann and ben keep the two ordinary seats.
  EXPECT_EQ(queue->Current(), &guests[2]->Object());
  queue->Release(guests[0]->Object());
  // Ben moves up on the ordinary seats, while cleo keeps her place on the other list.
  EXPECT_EQ(seat(1) + seat(2), "FirstHall");
}

TEST_F(GuestQueues, OfThoseWhoPayOnlyWhoStillWalksMovesUp) {
  File("suite.xml", "<object><Suite/></object>");
  MakeQueue("LeavingFirst='true' leavingSeats='First Second Hall'");
  for (size_t i : {0, 1, 2}) {
    guests[i]->SetSuite(engine->assets.Load<engine::Template>("suite")->Copy().Get<Suite>());
    GiveOrder(i);
    queue->Enqueue(guests[i]->Object());
  }
  // An open order tells that ben has reached his place; cleo's is not open, so she is still on her
  // way.
  guests[1]->order->SetState(State::SERVABLE);
  queue->Release(guests[0]->Object());
  // With ann gone the first seat is free. Ben stays on the second and cleo, who was behind him,
  // walks on to the first.
  EXPECT_EQ(queue->GetSeat(guests[1]->Object())->Name(), "Second");
  EXPECT_EQ(queue->GetSeat(guests[2]->Object())->Name(), "First");
}

TEST_F(GuestQueues, LetWhoeverIsNearerToTheDeskGoFurtherAlongIt) {
  File("suite.xml", "<object><Suite/></object>");
  MakeQueue("LeavingFirst='true' leavingSeats='First Second'");
  for (size_t i : {0, 1}) {
    guests[i]->SetSuite(engine->assets.Load<engine::Template>("suite")->Copy().Get<Suite>());
    GiveOrder(i);
    // Ann starts at 900 and ben at 300, and the template gives the desk no position.
    guests[i]->Object().SetPosition({i == 0 ? 900.0f : 300.0f, 0});
    queue->Enqueue(guests[i]->Object());
  }
  // Ann joined first and still gets the second seat, because ben is nearer. Neither order is open,
  // so both can still be sent elsewhere.
  EXPECT_EQ(queue->GetSeat(guests[0]->Object())->Name(), "Second");
  EXPECT_EQ(queue->GetSeat(guests[1]->Object())->Name(), "First");
}

TEST_F(GuestQueues, LetEverybodyKeepTheirPlaceUntilSomebodyHasLeft) {
  MakeQueue();
  for (size_t i : {0, 1, 2}) queue->Enqueue(guests[i]->Object());
  const auto seat = [&](size_t guest) { return queue->GetSeat(guests[guest]->Object())->Name(); };
  // Cleo gets ann's turn but not her seat, so nobody has to walk yet.
  queue->LetPass(guests[2], guests[0]);
  EXPECT_EQ(queue->Current(), &guests[2]->Object());
  EXPECT_EQ(seat(0) + seat(1) + seat(2), "FirstSecondHall");
  queue->Release(guests[0]->Object());
  // Seats are handed out anew after the departure: ben goes from the second to the first, cleo
  // from the room to the second.
  EXPECT_EQ(seat(1) + seat(2), "FirstSecond");
}

TEST_F(GuestQueues, LetTwoChatWhileNobodyElseDoes) {
  MakeQueue();
  for (size_t i : {0, 1, 2}) {
    GiveOrder(i);
    queue->Enqueue(guests[i]->Object());
    guests[i]->order->SetState(State::SERVABLE);
  }
  // Nobody stands ahead of ann, so there is nobody to chat with.
  EXPECT_FALSE(queue->ChatWithWhoIsAhead(guests[0]->Object()));
  EXPECT_EQ(queue->ChatWithWhoIsAhead(guests[2]->Object()).Get(), &guests[1]->Object());
  // Ann stands ahead of ben, but he is already taken up by the chat with cleo that began one line
  // above.
  EXPECT_FALSE(queue->ChatWithWhoIsAhead(guests[1]->Object()));
}

TEST_F(GuestQueues, GiveEachOneOutsideAPlaceAtTheDoor) {
  // Seats for those who wait outside, in this order. They are the same objects as other places of
  // this desk; the test just tells them apart by name.
  MakeQueue("doorSeats='Hall First'");
  for (size_t i : {0, 1}) queue->Enqueue(guests[i]->Object());
  for (size_t i : {2, 3}) queue->EnqueueHard(guests[i]->Object());
  const auto seat = [&](size_t guest) { return queue->GetSeat(guests[guest]->Object())->Name(); };
  EXPECT_EQ(seat(2) + seat(3), "HallFirst");
  queue->Release(guests[0]->Object());
  queue->Enqueue(guests[2]->Object());
  // Cleo has gone in to the second seat, which leaves the first place at the door to dora.
  EXPECT_EQ(seat(2) + seat(3), "SecondHall") << "They move up.";
}

TEST_F(GuestQueues, MayGoOnBeforeTheFirstHasLeft) {
  MakeQueue("ReadyOnFirstServed='true' IgnoreReset='true'");
  for (size_t i : {0, 1}) {
    GiveOrder(i);
    queue->Enqueue(guests[i]->Object());
  }
  guests[0]->order->SetState(State::COMPLETE);
  // Ben is told as soon as ann's order is complete, though she has not left.
  EXPECT_EQ(Heard(), "ann is next. ben is next. ");
  EXPECT_EQ(queue->Current(), &guests[1]->Object());
  queue->Release(guests[0]->Object());
  // He is told once more when she leaves, so whoever listens has to bear hearing it twice.
  EXPECT_EQ(Heard(), "ben is next. ");

  EventManager::Fire(Level_Reset{});
  // With IgnoreReset the event leaves the queue as it is; ForceReset empties it regardless.
  EXPECT_FALSE(queue->IsEmpty());
  queue->ForceReset();
  EXPECT_TRUE(queue->IsEmpty());
}

}  // namespace
}  // namespace Corvane
