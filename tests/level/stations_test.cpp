/*
 * Runs the rarer stations from start to finish: levels are built mostly from inline XML, then the
 * bellboy, guests or fired events act on them and frames pass until the result shows. The common
 * path is Use, which invokes a station, waits for the bellboy to be idle and reports his load, so
 * a single string covers both fetching and delivering. The family tests add a photo corner and
 * must call Meet first, since parent and child are null before it. Objects are found by the names
 * in the markup, so markup and lookups have to change together.
 */
#include "engine/animation/rig_player.h"
#include "level/interactables/custom_interactable.h"
#include "level/items/item.h"
#include "level/items/item_keeper.h"
#include "level/level_test.h"
#include "level/rooms/seat_pool.h"
#include "level/staff/task_queue.h"
#include "level/stations/company.h"

namespace Corvane {
namespace {

/// Stations that few levels have.
class Stations : public LevelTest {
 protected:
  /// Has the bellboy use it, and tells what he carries then.
  std::string Use(const char* station) {
    // Invoke merely starts the errand. The load is read once the bellboy is idle, as a trip still
    // under way would give the items of a half-finished visit.
    Station(station).Invoke();
    EXPECT_TRUE(Until([this] { return !Bellboy().IsBusy(); }, 60)) << station;
    std::string hands;
    // Every key is followed by a blank, so two items read "juice linen " and empty hands give an
    // empty string. Expected values need that last blank.
    for (const ItemType& item : Bellboy().ItemsCarried()) hands += item.key + " ";
    return hands;
  }
};

// Juice goes in before linen, so the first visit returns juice and the second adds linen. The cake
// is neither named by the filter nor left a slot, and it does not come out again.
TEST_F(Stations, AKeeperGivesTheOldestThingBack) {
  Begin(AnyGoal, R"(<object name="Keeper" position="100 -100"><ItemKeeper itemSlots="A B" filter="juice linen"/>
    <object name="A"/><object name="B"/></object>)");
  ItemKeeper& keeper = Station<ItemKeeper>("Keeper");
  EXPECT_EQ(Use("Juice"), "juice ");
  // Empty hands mean that the keeper has taken the juice, since the same tap on a full keeper
  // gives something back.
  EXPECT_EQ(Use("Keeper"), "");
  EXPECT_TRUE(keeper.Object().Find("A")->Child(0).Active()) << "One sees what is kept.";
  keeper.StoreNew({"linen"});
  keeper.StoreNew({"cake"});
  EXPECT_TRUE(keeper.IsFull());
  EXPECT_EQ(Use("Keeper"), "juice ");
  EXPECT_EQ(Use("Keeper"), "juice linen ");
  EXPECT_TRUE(keeper.IsEmpty());
}

TEST_F(Stations, LuggageIsBroughtToTheSuite) {
  Begin(AnyGoal, R"(<object name="Chalet" position="500 200"><Suite type="garden"/>
    <object name="luggage" active="false"><ItemConsumer operationTime="0.5"/><object name="pos" position="50 0"/></object></object>)");
  Suite& chalet = Station<Suite>("Chalet");
  Guest& guest = Come("<WaitForEvent eventName='x'/>");
  guest.luggage = {"linen"};
  guest.SetSuite(&chalet);
  guest.RequestLuggage();
  TakeComplaints();  // Linen has no ghost.
  EXPECT_EQ(Use("Linen"), "linen ");
  EXPECT_EQ(Use("luggage"), "");
  // Counts the direct children of the chalet that carry an Item: 1 once the linen has been
  // delivered, 0 after the guest has lost the suite.
  const auto stands = [&] {
    return std::ranges::count_if(chalet.Object().Children(),
                                 [](const auto& one) { return one->template Get<Item>() != nullptr; });
  };
  EXPECT_EQ(stands(), 1);
  EXPECT_FALSE(chalet.Object().Find("luggage")->Active());
  guest.SetSuite(nullptr);
  Frames(1);
  EXPECT_EQ(stands(), 0);

  // The second request is not answered by a delivery. No frame passes between the loss of the
  // suite and the check, so the station has to go inactive within SetSuite itself.
  guest.SetSuite(&chalet);
  guest.RequestLuggage();
  TakeComplaints();
  guest.SetSuite(nullptr);
  EXPECT_FALSE(chalet.Object().Find("luggage")->Active()) << "Nobody waits for it any more.";
}

// Closed is active but unavailable and comes first for both selectors: FirstActive settles on it
// and fails, while StartUntilFirstSuccess goes on to Open. Of the sequences, one needs both
// successes and fails, the other is content with one.
TEST_F(Stations, SeveralStationsAnswerOneTap) {
  const std::string parts = R"(<object name="Open"><CustomInteractable operationTime="0.5"/></object>
    <object name="Closed"><CustomInteractable operationTime="0.5" isUnavailable="true"/></object>)";
  Begin(AnyGoal, R"(
    <object name="Only"><InteractableSelector options="../Closed ../Open" mode="FirstActive"/></object>
    <object name="Any"><InteractableSelector options="../Closed ../Open" mode="StartUntilFirstSuccess"/></object>
    <object name="Every"><InteractableSequence options="../Open ../Closed" successMode="OnAllSuccess"/></object>
    <object name="Some"><InteractableSequence options="../Open ../Closed" successMode="OnAnySuccess"/></object>)" +
                     parts);
  for (auto [name, works] : {std::pair("Only", false), {"Any", true}, {"Every", false}, {"Some", true}}) {
    // Starts as Failure, so a station that refuses to start counts as one that does not work.
    engine::TaskStatus status = engine::TaskStatus::Failure;
    Interactable& station = Station(name);
    // The test drives the station by hand in place of a task queue: start, update until it no
    // longer runs, then end. OnEnd is called even after a refused start.
    if (station.CanStart(&Bellboy(), &Interactable::HintBuffer).IsReadyToStart) {
      station.OnStart(Bellboy());
      ASSERT_TRUE(Until([&] { return (status = station.OnUpdate(Bellboy())) != engine::TaskStatus::Running; }));
    }
    station.OnEnd(&Bellboy(), status);
    EXPECT_EQ(status == engine::TaskStatus::Success, works) << name;
  }
}

TEST_F(Stations, ASeatIsFreeAgainOnceItsOwnerIsGone) {
  Begin(AnyGoal, "<object name='Beach'><SeatPool seats='Chair'/><object name='Chair'/></object>");
  SeatPool& beach = Station<SeatPool>("Beach");
  Guest &sunbather = Come("<WaitForEvent eventName='x'/>"), &next = Come("<WaitForEvent eventName='x'/>");
  EXPECT_TRUE(beach.TakeSeat(sunbather.Object()));
  // The refusal leaves a trace: whoever asked in vain is remembered and gets the chair as soon as
  // its owner is destroyed. That is why no seat counts as free later although this guest can take
  // one.
  EXPECT_FALSE(beach.TakeSeat(next.Object()));
  EXPECT_TRUE(beach.HasSeatFor(sunbather.Object()));
  EXPECT_FALSE(beach.HasSeatFor(next.Object()));
  sunbather.Object().Destroy();
  Frames(2);
  EXPECT_FALSE(beach.HasFreeSeats()) << "who has waited for it has it";
  EXPECT_TRUE(beach.TakeSeat(next.Object()));
}

TEST_F(Stations, TheBestSeatIsTakenFirst) {
  Begin(AnyGoal, R"(<object name="Table"><SeatPool seats="Window Middle Door" inOrder="true"/>
    <object name="Window"/><object name="Middle"/><object name="Door"/></object>)");
  SeatPool& table = Station<SeatPool>("Table");
  // Returns the guest's object along with the seat's name, because a seat is released by its
  // owner. The result of TakeSeat is dereferenced, so one of the three seats has to be free.
  const auto sit = [&] {
    Guest& guest = Come("<WaitForEvent eventName='x'/>");
    return std::pair(&guest.Object(), table.TakeSeat(guest.Object())->Name());
  };
  const auto first = sit();
  EXPECT_EQ(first.second + sit().second, "WindowMiddle");
  // Window and Door are both free now, and the next guest gets Window because it stands earlier in
  // the list.
  table.ReleaseSeat(*first.first);
  EXPECT_EQ(sit().second, "Window");
}

TEST_F(Stations, WhoeverIsThereStaysNearbyAndWhoeverComesGoesBehind) {
  Begin(AnyGoal, R"(<object name="Party"><SeatPool seats="Far Near Behind" nearest="true" behind="1"/>
    <object name="Far" position="400 0"/><object name="Near" position="100 0"/><object name="Behind"/></object>)");
  SeatPool& party = Station<SeatPool>("Party");
  Guest &there = Come("<WaitForEvent eventName='x'/>"), &comes = Come("<WaitForEvent eventName='x'/>");
  // Standing exactly on Near makes its distance 0, against 300 to Far, so the nearest seat is
  // known without relying on the order of the list.
  there.Object().SetPosition(engine::Vec3(party.Object().Find("Near")->Position()));
  EXPECT_EQ(party.TakeLastSeat(comes.Object())->Name(), "Behind");
  EXPECT_EQ(party.TakeSeat(there.Object())->Name(), "Near");
  // From here Behind is at distance 0 and Far at 400, and Near is taken. Getting Far shows that
  // TakeSeat leaves out the one place reserved by behind="1", however near it is.
  comes.Object().SetPosition(engine::Vec3(party.Object().Find("Behind")->Position()));
  party.ReleaseSeat(comes.Object());
  EXPECT_EQ(party.TakeSeat(comes.Object())->Name(), "Far") << "The place behind is for whoever comes next.";
}

TEST_F(Stations, NobodyComesToThePartyToStandBeforeASuitesGuest) {
  Begin(AnyGoal, R"(<object name="Party"><SeatPool seats="Free Garden"/>
    <object name="Free"/><object name="Garden" position="712 -84"/></object>
    <object name="Line"><GuestQueue party="../Party"/></object>)");
  // Garden is the last seat in the list, so TakeLastSeat would be expected to give it. An owner in
  // the suite behind that spot is what makes the answer Free.
  At<Suite>("Garden").SetOwner(&Come("<WaitForEvent eventName='x'/>"));
  EventManager::Fire(Level_Won{});
  EXPECT_EQ(Station<SeatPool>("Party").TakeLastSeat(Come("<WaitForEvent eventName='x'/>").Object())->Name(), "Free");
}

TEST_F(Stations, ALongWorkTakesSeveralVisits) {
  // The clip lifts a stage from y 0 to 50 within a second, so its height can be read as progress:
  // 0 is untouched and 50 is finished.
  const std::string grows =
      R"(<ClipPlayer><clips><Clip length="1"><track of="y" keys="0: 0; 1: 50"/></Clip></clips></ClipPlayer>)";
  Begin(AnyGoal,
        R"(<object name="Wall" position="300 -250"><PersistentProgressTask operationTime="1" stages="Low High"/>
    <object name="Low">)" +
            grows + R"(</object><object name="High">)" + grows + "</object></object>");
  auto& wall = Station<TimedInteractable>("Wall");
  const auto height = [&](const char* stage) { return wall.Object().Find(stage)->LocalPosition().y; };
  Use("Wall");
  EXPECT_EQ(height("Low"), 50) << "What is finished stays.";
  EXPECT_TRUE(wall.Enabled());

  // The second visit is broken off halfway. High has to fall back to 0, while Low, finished on the
  // first visit, keeps its 50.
  wall.Invoke();
  ASSERT_TRUE(Until([&] { return height("High") > 10; }));
  wall.Cancel();
  EXPECT_TRUE(Until([&] { return height("High") == 0; }, 1));
  EXPECT_EQ(height("Low"), 50);
  // The third visit finishes High. No stage is left then, and the wall disables itself.
  Use("Wall");
  EXPECT_FALSE(wall.Enabled());
}

TEST_F(Stations, NobodyStaysWhereThereIsNothingLeftToDo) {
  Begin(AnyGoal, R"(<object name="Bed" position="300 -250"><CustomInteractable operationTime="1"/>
    <IdlePositionHandler point="Aside"/><object name="Aside" position="-200 0"/></object>)");
  Station("Bed").Invoke();
  // The errand must have reached the bellboy before it is cancelled, or he would not have to step
  // aside at all.
  ASSERT_TRUE(Until([this] { return bool(Bellboy().CurrentTask); }));
  ASSERT_TRUE(TaskQueue::GetInstance(ServantRole::Bellboy)->Cancel(Station("Bed"), true));
  // Aside lies at (-200, 0) from the bed at (300, -250), which makes (100, -250) in the world.
  EXPECT_TRUE(Until([this] { return Bellboy().Object().Position() == engine::Vec3(100, -250); }));
}

TEST_F(Stations, AServantFollowsTheStationsBehaviour) {
  // The tree takes 2 seconds: after 1.5 it has to be running still, and within one more second the
  // bellboy has to be idle.
  File("polish.xml", "<tree><ServantPerformOperation operationTime='2'/></tree>");
  Begin(AnyGoal, R"(<object name="Piano" position="300 -250"><ServantRoutineStation routine="polish"/></object>)");
  const engine::BehaviorTree& routine = *Bellboy().RoutineBehavior();
  Station("Piano").Invoke();
  ASSERT_TRUE(Until([&] { return routine.Running(); }));
  Wait(1.5f);
  EXPECT_TRUE(routine.Running());
  ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }, 1));
  EXPECT_EQ(routine.Status(), engine::TaskStatus::Success);

  // A second run is interrupted by Reset, which has to stop the servant's routine and not just the
  // station.
  Station("Piano").Invoke();
  ASSERT_TRUE(Until([&] { return routine.Running(); }));
  Reset();
  EXPECT_FALSE(routine.Running());
}

TEST_F(Stations, AServantMayBeAGuestForAWhile) {
  File("rest.xml", "<tree><WaitForEvent eventName='x'/></tree>");
  File("turn.xml", "<tree><ConvertToGuest servant='Bellboy' behavior='rest'/></tree>");
  Begin();
  engine::BehaviorTree& scene = engine::SceneObject::Make("Scene").Add<engine::BehaviorTree>();
  // Runs the same conversion each time. The first call makes the bellboy a guest and the second
  // turns him back, so the calls have to come in pairs.
  const auto turn = [&] {
    scene.SetTree(engine->assets.Load<engine::TreeAsset>("turn"));
    scene.Restart();
    Frames(4);
  };
  Servant& bellboy = Bellboy();
  // Far from the juice, so that his errand is still under way when he is converted.
  bellboy.Object().SetPosition({-1500, 0});
  Tap("Juice");
  ASSERT_TRUE(Until([&] { return bool(bellboy.CurrentTask); }));
  turn();
  EXPECT_TRUE(bellboy.Get<Guest>());
  EXPECT_FALSE(bellboy.Enabled());
  EXPECT_EQ(bellboy.LogicBehavior()->TreePath(), "rest");
  turn();
  EXPECT_FALSE(bellboy.Get<Guest>());
  // The errand he was torn from must neither block him nor add a second juice.
  EXPECT_EQ(Use("Juice"), "juice ");
}

TEST_F(Stations, OnlyThoseWhoLookAlikeAreOneFamily) {
  Begin(AnyGoal, R"(<object name="Corner">
    <Company bonuses="0 20" apart="0" alike="sleeve" pictures="Picture"/>
    <object name="Picture" active="false">
      <WorthSign number="Number"/>
      <object name="Number"><Text/></object>
      <object name="Left"><RigPlayer rig="rigs/person" skin="anna"/></object>
      <object name="Right"><RigPlayer rig="rigs/person" skin="anna"/></object>
    </object>
  </object>)");
  Company& corner = Station<Company>("Corner");
  float place = 0;
  int paid = 0;
  // Serves a new guest and returns just what the corner added to the fast reward, while paid sums
  // the whole rewards. By the bonuses "0 20" the first of a family adds 0 and the second 20.
  const auto added = [&](const char* skin) {
    Guest& guest = Come(R"(<PerformOrder order="check-in"/>)");
    guest.InChildren<engine::RigPlayer>()->SetSkin(skin);
    EXPECT_TRUE(Until([&] { return bool(guest.order); }));
    // Each guest stands 100 further left than the one before, which later decides who is on which
    // side of the picture.
    guest.Object().SetPosition({place -= 100, 0});
    const int before = guest.order->rewardConfig.fast;
    EXPECT_TRUE(corner.Serve(guest.Object()));
    paid += guest.order->rewardConfig.fast;
    return guest.order->rewardConfig.fast - before;
  };
  corner.Begin();
  EXPECT_EQ(added("magnus"), 0);
  EXPECT_EQ(added("jule"), 20);
  // Taken before the stranger is served, because the number on the picture counts the family
  // alone.
  const int both = paid;
  EXPECT_EQ(added("zuri"), 0) << "She is somebody else's child.";
  EXPECT_TRUE(corner.Object().Find("Picture")->ActiveSelf());
  EXPECT_EQ(corner.Object().Find("Picture/Number")->Get<engine::Text>()->Shown(), std::to_string(both));
  // Jule was served second and stands at -200, Magnus at -100, so the picture follows their places
  // and not the order in which they were served.
  EXPECT_EQ(corner.Object().Find("Picture/Left")->Get<engine::RigPlayer>()->Skin(), "jule") << "She stands there.";
  EXPECT_EQ(corner.Object().Find("Picture/Right")->Get<engine::RigPlayer>()->Skin(), "magnus");
  corner.Begin();
  EXPECT_EQ(added("klara"), 0) << "The others are on an earlier picture.";
}

/// A family of two, of which the parent already wants their picture.
class Families : public Stations {
 protected:
  // Leaves the parent with an order that exists but cannot be served, since the child has not
  // asked for the picture. The director's fields have to be set before Begin.
  void Meet() {
    directorFields = "stations='photo-corner'";
    Begin(AnyGoal, "<object template='stations/photo-corner' position='0 -400'/>");
    parent = &Member("magnus", wantsPicture);
    child = &Member("jule", "<Repeat><Wait/></Repeat>");
    ASSERT_TRUE(Until([this] { return Is(*parent, Order::State::NON_SERVABLE); }));
  }
  // The souvenir is declared for every member, also for those whose plans do not mention it, so
  // that the corner can still call them when the level closes. The skin decides who belongs
  // together.
  Guest& Member(const char* skin, const std::string& plans) {
    Guest& guest = Come("<variable name='souvenir' type='order' value='orders/family-photo'/>" + plans);
    guest.InChildren<engine::RigPlayer>()->SetSkin(skin);
    return guest;
  }

  const std::string wantsPicture = "<PerformOrder order='orders/family-photo'/>";
  Guest *parent = nullptr, *child = nullptr;
};

TEST_F(Families, NobodyStandsAtTheCameraBeforeTheOthersCome) {
  Meet();
  // One second more than the whole patience of the order. If the clock ran while the parent waits
  // for the family, the order would have expired by then.
  const float patience = parent->order->config.Total() + 1;
  Wait(patience);
  EXPECT_TRUE(Is(*parent, Order::State::NON_SERVABLE));
  child->Evict();
  Guest& sister = Member("jule", "<Repeat><Wait/></Repeat>");
  Wait(patience);
  EXPECT_TRUE(Is(*parent, Order::State::NON_SERVABLE)) << "One has left, but another one is in the hotel.";
  sister.Evict();
  EXPECT_TRUE(Until([this] { return parent->IsReady(); }, 10)) << "Nobody else will come.";
}

TEST_F(Families, ATapWhileTheLastOneIsOnTheWayIsKept) {
  Meet();
  Guest& sister = Member("jule", wantsPicture);
  // One of the two may be servable while the other is still walking up. The tap falls in that gap
  // and has to lead to two completed orders without another one.
  ASSERT_TRUE(Until([&] { return parent->IsServable() || sister.IsServable(); }, 10));
  engine::PointerEvent tap;
  Station("Thing").OnPointerDown(tap);
  Frames(2);
  EXPECT_FALSE(Bellboy().IsBusy()) << "The camera has a self-timer.";
  EXPECT_TRUE(Until([&] { return Is(*parent, Order::State::COMPLETE) && Is(sister, Order::State::COMPLETE); }, 15));
}

TEST_F(Families, OneOfThemShowsTheWishForBoth) {
  Meet();
  Guest& sister = Member("jule", wantsPicture);
  ASSERT_TRUE(Until([&] { return sister.IsReady(); }, 10));
  // Comparing the two flags for inequality demands that exactly one wish is hidden behind the
  // other.
  EXPECT_NE(parent->order->isShownByOther, sister.order->isShownByOther);
}

TEST_F(Families, WhoeverIsCompleteFirstComesFirst) {
  Meet();
  // Two strangers complete their family while the parent still lacks one, so they get the place at
  // the camera. The parent's family becomes ready only after their picture has been taken.
  Guest &stranger = Member("zuri", wantsPicture), &hers = Member("zuri", wantsPicture);
  ASSERT_TRUE(Until([&] { return stranger.IsReady() && hers.IsReady(); }, 10)) << "The parent still waits.";
  Guest& sister = Member("jule", wantsPicture);
  Wait(3);
  EXPECT_FALSE(parent->IsServable() || sister.IsServable()) << "Others stand there.";
  Station("Thing").Invoke();
  EXPECT_TRUE(Until([&] { return parent->IsReady() && sister.IsReady(); }, 20));
}

TEST_F(Families, TheMissingOneComesForThePictureOnceTheLevelIsWon) {
  Meet();
  EventManager::Fire(Level_Closing{true});
  EXPECT_TRUE(Until([this] { return parent->IsReady() && child->IsReady(); }, 10));
  // The child never asked by itself, so its order can only stem from the closing of the level. It
  // has to be the same picture as the parent's.
  EXPECT_EQ(child->order->asset, parent->order->asset);
}

TEST_F(Families, AllComeOnceTheLevelIsWonEvenIfNobodyHasWaited) {
  Meet();
  // With the parent gone nobody has an order. Child and sister share a look and are called
  // together, while the stranger is the only one of hers.
  parent->Evict();
  Guest& sister = Member("jule", "<Repeat><Wait/></Repeat>");
  Guest& stranger = Member("zuri", "<Repeat><Wait/></Repeat>");
  EventManager::Fire(Level_Closing{true});
  EXPECT_TRUE(Until([&] { return child->IsReady() && sister.IsReady(); }, 10));
  EXPECT_FALSE(stranger.order) << "She has nobody to be on it with.";
}

TEST_F(Families, FindTheBeachThatWasPutAwayRolledUp) {
  Meet();
  for (Guest* one : {parent, child}) one->Evict();
  engine::SceneObject& corner = Station("Thing").Object();
  const auto isSeen = [&] { return corner.Find("Backdrop")->LocalScale().y > 0; };
  ObjectivesController::ScoreObjective->SetGoldScore(5000);
  ASSERT_TRUE(Until([&] { return !isSeen(); }));
  // The corner is switched off while its backdrop is rolled up and stays off during Reset.
  // Unrolling must therefore work when it is switched on again, too.
  corner.SetActive(false);
  Reset();
  corner.SetActive(true);
  EXPECT_TRUE(Until(isSeen, 1));
}

TEST_F(Families, GoHomeWithTheirPicturesEvenIfNobodyTakesThem) {
  Meet();
  Guest &stranger = Member("zuri", wantsPicture), &hers = Member("zuri", wantsPicture);
  ASSERT_TRUE(Until([&] { return stranger.IsReady() && hers.IsReady(); }, 10));
  ObjectivesController::ScoreObjective->SetGoldScore(5000);
  ASSERT_TRUE(Until([] { return !LevelController::Playing(); }, 30));
  // All four count, including the child that had no order and the family that was not at the
  // camera, and no tap is given.
  for (Guest* one : {&stranger, &hers, parent, child}) EXPECT_TRUE(Is(*one, Order::State::COMPLETE));
}

}  // namespace
}  // namespace Corvane
