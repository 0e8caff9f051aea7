/*
 * Plays out scenes between guests, the level's director and the stations they use, all driven by
 * behaviour trees that the tests write as files. Guests ask for directed orders, the director's
 * tree issues them, and two global variables count who and what is still unmatched. Direct gives
 * the running director a new tree, so it comes after Begin, while Invite and other content files
 * have to be there before it. Posing adds a scratch station with a queue of two seats and several
 * tallies for the finished pictures.
 */
#include <numeric>

#include "engine/tree/variable.h"
#include "level/flow/level_director.h"
#include "level/guests/guest_queue.h"
#include "level/hud/bonus.h"
#include "level/interactables/timed_interactable.h"
#include "level/level_test.h"
#include "level/orders/order_queue.h"
#include "level/orders/order_tally.h"

namespace Corvane {
namespace {

using State = Order::State;

/// Guests who order what the level's director has planned.
class Parties : public LevelTest {
 protected:
  // The filter refers to the variable by its exact name, so the two have to change together.
  // Waiting for 'x' at the end keeps the guest's tree running once it has its order.
  static constexpr const char* Waits = R"(<variable name="forbidenOrders" type="orders"/>
    <FilteredDirectedOrder filter="$forbidenOrders"/><WaitForEvent eventName="x"/>)";

  void Direct(const std::string& tasks) {
    // A new name for each plan, so that a later call in the same test loads its own tree and not
    // an earlier one.
    const std::string name = "plan" + std::to_string(++plans);
    File(name + ".xml",
         "<tree><variable name='juice' type='order' value='juice'/>"
         "<variable name='in' type='order' value='check-in'/>" +
             tasks + "</tree>");
    LevelDirector::Instance()->Behavior()->SetTree(engine->assets.Load<engine::TreeAsset>(name));
    LevelDirector::Instance()->Behavior()->Run();
    // Two frames suffice for tasks that finish at once. A plan with a wait in it needs more frames
    // from the caller.
    Frames(2);
  }
  /// So many guests come once the director hears the event. For before the level begins.
  void Invite(int guests, const std::string& kind, const std::string& event) {
    // A tree that only waits, so the invited guests stay around and order nothing.
    File("calm.xml", "<tree><WaitForEvent eventName='x'/></tree>");
    std::string spawners;
    for (int i = 0; i < guests; ++i) spawners += "<SpawnGuest guest='" + kind + "' behavior='calm'/>";
    File("idle.xml", "<tree><WaitForEvent eventName='" + event + "'/>" + spawners + "</tree>");
  }
  static std::string Waiting() {
    // The trees keep these numbers as global variables: guests still waiting for an order, and
    // orders that nobody has taken yet.
    engine::VariableTable& all = engine::GlobalVariables::Get().variables;
    return std::to_string(all.Read<int>("directedGuests")) + " guests " +
           std::to_string(all.Read<int>("directedOrders")) + " orders";
  }
  int plans = 0;
};

TEST_F(Parties, WhoeverWaitedLongestGetsTheNextOrder) {
  Begin(AnyGoal, "<OrderQueue/>");
  Guest &ann = Come(Waits), &ben = Come(Waits);
  for (Guest* guest : {&ann, &ben}) guest->SetSuite(&At<Suite>("Garden"));
  Frames(3);
  EXPECT_EQ(Waiting(), "2 guests 0 orders");
  // One order for two waiting guests: it goes to the one who asked first, and the plan succeeds
  // because somebody took it.
  Direct("<IssueOrder order='$juice'/>");
  EXPECT_TRUE(ann.order && !ben.order);
  EXPECT_EQ(LevelDirector::Instance()->Behavior()->Status(), engine::TaskStatus::Success);

  // Three orders are put up. Ben takes one, which leaves two and no guest.
  Direct("<FillOrderQueue totalCount='3' filler='juice' shuffle='false'/>");
  EXPECT_TRUE(ben.order);
  EXPECT_EQ(Waiting(), "0 guests 2 orders");
  // Nobody is left to take this order, so IssueOrder cannot finish and the short Wait wins the
  // race. The order has to be withdrawn with the aborted task, or the count would be 3.
  Direct("<Race><IssueOrder order='$juice'/><Wait seconds='0.01'/></Race>");
  Frames(3);
  EXPECT_EQ(Waiting(), "0 guests 2 orders") << "The last one was taken back.";
  Reset();
  EXPECT_EQ(Waiting(), "0 guests 0 orders");
}

TEST_F(Parties, NobodyTakesWhatTheyHaveHadEnoughOf) {
  // The surprise is an asset of its own but can only turn into juice. A filter that compared just
  // the asset itself would let it through to a guest who is barred from juice.
  File("surprise.xml", "<RandomOrder options='juice'/>");
  Begin(AnyGoal, "<OrderQueue/>");
  Guest& guest = Come(R"(<variable name="forbidenOrders" type="orders"/><FilterOrder order="juice"/>
    <FilteredDirectedOrder filter="$forbidenOrders"/>)");
  guest.SetSuite(&At<Suite>("Garden"));
  Frames(3);
  Direct("<variable name='surprise' type='order' value='surprise'/><IssueOrder order='$surprise'/>");
  EXPECT_EQ(Waiting(), "1 guests 1 orders");
}

TEST_F(Parties, AllGuestsHearWhatTheDirectorSays) {
  struct Ear : engine::Referable {
    void Cheer() { heard += "cheer "; }
    void Count(int number) { heard += std::to_string(number) + " "; }
    std::string heard;
  } ear;
  Begin();
  for (Guest* guest : {&Come("<WaitForEvent eventName='x'/>"), &Come("<WaitForEvent eventName='x'/>")}) {
    guest->LogicBehavior()->Listen("cheer", &ear, &Ear::Cheer);
    guest->LogicBehavior()->Listen("count", &ear, &Ear::Count);
  }
  // Each event reaches both guests before the next task runs, hence the pairs in the result. The
  // argument is text in the tree and arrives as an int.
  Direct("<SendEventToAllGuests eventName='cheer'/><SendEventToAllGuests eventName='count' argument1='3'/>");
  EXPECT_EQ(ear.heard, "cheer cheer 3 3 ");
}

/// Two of them, who stand in a corner and wait for their picture to be taken.
class Posing : public Parties {
 protected:
  void Pose(const std::string& station = "", const std::string& queue = "") {
    // The guest joins the queue, then the order is made servable at the start and again after each
    // "queue-updated". Only "scratched" ends this loop by winning the race; the order is then
    // complete and the seat is given back, which lets the next guest move up.
    File("pose.xml", R"(<tree><variable name="corner" type="object"/>
      <Call operation="GuestQueue.Enqueue" on="$corner" with="$self"/>
      <Race><Repeat><SetOrderState state="SERVABLE"/><WaitForEvent eventName="queue-updated"/></Repeat>
        <WaitForEvent eventName="scratched"/></Race><SetOrderState state="COMPLETE"/>
      <Call operation="GuestQueue.Release" on="$corner" with="$self"/></tree>)");
    File("photo.xml", "<CustomRoutineOrder config='20 20 20' rewardConfig='9 6 3' behaviorAsset='pose'/>");
    // `station` and `queue` are further attributes for the two components of the corner. The three
    // tallies watch the same photo orders with different layouts: one picture place, a place with
    // a next page, and prints that fly from beside the guest to their page.
    Begin(AnyGoal,
          "<object name='Corner'><ScratchStation operationTime='1' autoRelease='true' " + station +
              "/><GuestQueue seats='A B' " + queue +
              "/><object name='A'/><object name='B'/></object>"
              "<object name='Album'><OrderTally order='juice photo'/><object/></object>"
              "<object name='Pages'><OrderTally order='photo' page='1'/><object/><object name='Next'/></object>"
              "<object name='PageOne'><OrderTally order='photo' beside='0 90' wait='9' flight='1'/>"
              "<object position='700 0'/><object/></object>");
    corner = engine->scenes.FindObject("Corner");
    // The reference to the pointer matters, as the loop fills `guests` itself.
    for (Guest*& one : guests) {
      one = &Come(
          "<variable name='corner' type='object'/><variable name='photo' type='order' value='photo'/>"
          "<PerformOrder order='$photo'/><WaitForEvent eventName='x'/>");
      // The guest's tree declares `corner` without a value, so it is supplied here. The order's
      // own tree declares a variable of the same name and queues up there.
      one->LogicBehavior()->Variables().Set("corner", corner);
    }
    // From here on a test can rely on both guests standing in line with servable orders.
    ASSERT_TRUE(Until([&] { return Is(*guests[0], State::SERVABLE) && Is(*guests[1], State::SERVABLE); }));
  }

  engine::Ref<engine::SceneObject> corner;
  Guest* guests[2] = {};
};

TEST_F(Posing, EachHasAPicture) {
  Pose();
  // Only the head of the line is tied to the station. The other order is locked until the first
  // guest has released the seat, which is why the loop can serve them one after the other.
  EXPECT_EQ(guests[0]->order->Interactable(), corner->Get<Interactable>());
  EXPECT_TRUE(guests[1]->order->IsLocked());
  for (Guest* one : guests) {
    corner->Get<Interactable>()->Invoke();
    ASSERT_TRUE(Until([&] { return Is(*one, State::IN_SERVICE); }));
    corner->Get<TimedInteractable>()->Cancel();
    ASSERT_TRUE(Until([&] { return Is(*one, State::SERVABLE); }, 0.5f)) << "and waits again";
    corner->Get<Interactable>()->Invoke();
    ASSERT_TRUE(Until([&] { return Is(*one, State::IN_SERVICE); }));
    // The tree answers this event by asking for SERVABLE again. An order that is being served must
    // not fall back through that.
    one->RoutineBehavior()->SendEvent("queue-updated");
    Frames(2);
    EXPECT_TRUE(Is(*one, State::IN_SERVICE)) << "also when the line moves";
    ASSERT_TRUE(Until([&] { return Is(*one, State::COMPLETE); }));
    // Both are served well within the first stage of 20 seconds, so the first of the three rewards
    // applies, even after a cancelled attempt.
    EXPECT_EQ(one->order->Reward.Gold.Calculate(), 9);
  }
}

TEST_F(Posing, OnePictureDoesForAFamily) {
  // With Together both orders are open at the same time, and ServeAll lets one picture finish them
  // all.
  Pose("onScratched='ScratchStation.ServeAll'", "Together='true'");
  for (Guest* one : guests) one->order->SetInteractable(corner->Get<Interactable>());
  EXPECT_FALSE(guests[0]->order->IsLocked() || guests[1]->order->IsLocked());
  corner->Get<Interactable>()->Invoke();
  ASSERT_TRUE(Until([&] { return Is(*guests[0], State::IN_SERVICE); }));
  // 100 seconds are more than the 60 this guest would wait. The order survives and still pays the
  // full 9, since its patience no longer runs while the shared picture is being taken.
  guests[1]->order->Update(100);
  ASSERT_TRUE(Until([&] { return Is(*guests[0], State::COMPLETE); }));
  Frames(2);
  EXPECT_TRUE(Is(*guests[1], State::COMPLETE));
  EXPECT_EQ(guests[1]->order->Reward.Gold.Calculate(), 9);

  const auto pictures = [](const engine::SceneObject& album) {
    // The projection returns a reference so that the child behind the pointer is looked at and not
    // copied.
    return std::ranges::count_if(album.Children(), &engine::SceneObject::ActiveSelf,
                                 [](const auto& one) -> auto& { return *one; });
  };
  engine::SceneObject& album = *engine->scenes.FindObject("Album");
  EXPECT_EQ(pictures(album), 1);
  album.Get<OrderTally>()->Renew();
  EXPECT_EQ(pictures(album), 1) << "The copy is on the next page.";
  engine::SceneObject& pages = *engine->scenes.FindObject("Pages");
  pages.Get<OrderTally>()->Renew();
  EXPECT_TRUE(pages.Find("Next")->Active() && pictures(pages) == 1) << "Only the old page is gone.";
  engine::SceneObject& page = *engine->scenes.FindObject("PageOne");
  EXPECT_EQ(pictures(page), 2);
  const auto& print = page.Children()[0];
  // The print sets out 90 units beside its guest, as given by beside='0 90'.
  EXPECT_EQ(print->Position().Flat(), guests[0]->Object().Position().Flat() + engine::Vec2(0, 90));
  // Renewing in the middle of the flight has to put the print at its own place, 700 0, or it would
  // stay next to where the guest stood.
  page.Get<OrderTally>()->Renew();
  EXPECT_EQ(print->Position().Flat(), engine::Vec2(700, 0)) << "It had not landed yet.";
  // Switching the album off and on stands for a new try and must clear it.
  album.SetActive(false);
  album.SetActive(true);
  EXPECT_EQ(pictures(album), 0) << "in the next try";
}

TEST_F(Posing, AfterTheGoalAFamilyNeedsNobodyBehindTheCamera) {
  Pose("", "Together='true'");
  for (Guest* one : guests) one->order->SetInteractable(corner->Get<Interactable>());
  // An order that lacks company refuses to be served at once, and the call says so with false.
  // Once the flag is cleared, serving the first guest completes the second as well, as they belong
  // together.
  guests[0]->order->lacksCompany = true;
  EXPECT_FALSE(corner->Get<Interactable>()->ServeAtOnce(*guests[0]));
  guests[0]->order->lacksCompany = false;
  EXPECT_TRUE(corner->Get<Interactable>()->ServeAtOnce(*guests[0]));
  Frames(2);
  for (Guest* one : guests) EXPECT_TRUE(Is(*one, State::COMPLETE));
}

/// Both pay for the last success.
TEST_F(Parties, NoPrizeIsLostToTheBell) {
  // Links the hotel's shared content into the test's folder, so that the templates named below can
  // be found. This has to happen before Begin builds the level.
  for (const std::string shared : {"/hotel", "/barks"})
    std::filesystem::create_directory_symlink(HOTEL_CONTENT + shared, folder + shared);
  Begin(AnyGoal, R"(<object template="barks/barks"/><object template="hotels/Seaside/party/birthday"/>
    <object template="hotels/Seaside/press/press"/>)");
  TakeComplaints();  // The small hotel has no layers for sparks and confetti.
  const auto gold = [] { return ObjectivesController::ScoreObjective->GoldScore(); };
  // The pause gives the receiver's tree time to deal with an event before the next one is sent.
  const auto tell = [this](const char* who, const char* event) {
    engine::BehaviorTree::SendEventTo(*engine->scenes.FindObject(who), event);
    Wait(0.2f);
  };
  Wait(5);
  engine->scenes.FindObject("Press/Page/Bonus")->Get<Corvane::Bonus>()->Promise();
  tell("Press", "full");
  EXPECT_EQ(gold(), 0) << "It is printed first.";
  Wait(2);
  EXPECT_EQ(gold(), 100);
  // All seven wishes are granted, yet the gold waits for the song. The bell rings before that is
  // over, and the remaining 50 must still be paid: 100 from the press and 50 from the birthday
  // make 150.
  for (int candle = 0; candle < 7; ++candle) tell("Birthday", "wish-granted");
  EXPECT_EQ(gold(), 100) << "They sing first.";
  ObjectivesController::TimeObjective->EndNow();
  Wait(0.5f);
  EXPECT_EQ(gold(), 150);
}

TEST_F(Parties, BubblesAreMadeOnceForAllLevels) {
  // The event is not sent, so no guest comes. What is counted are the bubbles made ahead for the
  // six who might.
  Invite(6, "guests/anyone", "never");
  Begin();
  const auto made = [] {
    // Pooled objects at rest are inactive, so they have to be included or the count would miss
    // them.
    return StageUI::Instance()
        ->Object()
        .AllInChildren<engine::ObjectPool::PooledObject>(engine::Inactive::Include)
        .size();
  };
  const size_t before = made();
  Reset();
  Play();
  EXPECT_EQ(made(), before);
}

TEST_F(Parties, NeighboursWearDifferentHats) {
  Invite(4, "guests/sailors", "level-started");
  Begin();
  Wait(1);
  std::vector<std::string> hats;
  for (Guest* one : engine::AtWork<Guest>::All()) {
    const auto* figure = one->InChildren<engine::RigPlayer>();
    // at() throws if a skin has no word for its hat, so such a skin fails the test as well.
    hats.push_back(figure->Data()->FindSkin(figure->Skin())->words.at("hat"));
  }
  EXPECT_EQ(hats.size(), 4u);
  // Only guests next to each other are compared; the same hat may return further along the row.
  EXPECT_EQ(std::ranges::adjacent_find(hats), hats.end());
}

TEST_F(Parties, OrdersAreDealtToGuestsWhoAreMadeAhead) {
  for (int i = 0; i < 20; ++i) {
    // Four guests with 2 or 3 orders each reach 10 only as two twos and two threes, so both
    // numbers must occur. The dealing is repeated because its order may vary.
    std::vector<int> counts = LevelDirector::OrderCountDistribution::Distribute(4, 10, {2, 3});
    EXPECT_EQ(std::accumulate(counts.begin(), counts.end(), 0), 10);
    EXPECT_TRUE(std::ranges::count(counts, 2) && std::ranges::count(counts, 3));
  }
  File("calm.xml", "<tree><variable name='orders' type='int'/><WaitForEvent eventName='x'/></tree>");
  // The Repeat would go on spawning. It is directedGuestCount, set before Begin, that stops it at
  // three guests, who share the five orders among them.
  File("idle.xml", R"(<tree><WaitForEvent eventName="level-started"/>
    <Repeat><SpawnGuest guest="guests/anyone" behavior="calm" directedGuest="true"/></Repeat></tree>)");
  directorFields = "directedGuestCount='3' totalOrders='5'";
  Begin();
  for (int level : {1, 2}) {
    Wait(1);
    const std::vector<Guest*> guests = engine::AtWork<Guest>::All();
    EXPECT_EQ(guests.size(), 3) << "in level " << level;
    int orders = 0;
    // The number dealt to a guest arrives in the `orders` variable that calm.xml declares.
    for (Guest* one : guests) orders += one->LogicBehavior()->Variables().Read<int>("orders");
    EXPECT_EQ(orders, 5);
    Reset();
    // The old guests have to be gone before the next level starts, or they would be counted in the
    // second round.
    EXPECT_TRUE(Until([] { return engine::AtWork<Guest>::All().empty(); }));
    Play();
  }
}

}  // namespace
}  // namespace Corvane
