/*
 * Plays small levels up to their end and checks who wins, what is paid and what may still happen
 * on the way. A test states the goals as XML, brings in guests whose behaviour is XML too, and
 * then lets time pass until a condition holds. Once the goal is reached, it is celebrated, double
 * pay runs until no last orders are left, and then Level_End is fired, which the fixture writes
 * down in one string. Objectives and the level controller are reached through static members, so a
 * test with several levels has to reset between them.
 */
#include "level/flow/level_controller.h"

#include <array>

#include "engine/animation/animator.h"
#include "engine/animation/rig_player.h"
#include "hotel/people/person_walker.h"
#include "level/flow/last_orders.h"
#include "level/flow/level_director.h"
#include "level/flow/level_intro_controller.h"
#include "level/guests/guest_queue.h"
#include "level/hud/bonus.h"
#include "level/hud/guest_bubble.h"
#include "level/hud/score_obj_widget.h"
#include "level/hud/score_script.h"
#include "level/hud/served_in_a_row.h"
#include "level/hud/stage_timer.h"
#include "level/hud/wish_net.h"
#include "level/level_test.h"
#include "level/rooms/reception_desk.h"
#include "level/staff/hint_controller.h"
#include "level/staff/servant_tasks.h"

namespace Corvane {
namespace {

/// How levels end.
class LevelEnds : public LevelTest {
 protected:
  // The event manager is given this object itself, so the destructor has to drop it again.
  LevelEnds() { EventManager::Subscribe(this, &LevelEnds::OnEnd); }
  ~LevelEnds() override { EventManager::Drop(this); }
  // Appends instead of overwriting, so a level that ended twice would read "won won " or "won lost
  // ".
  void OnEnd(const Level_End& event) { told += event.Win ? "won " : "lost "; }
  // Adds gold the way the reward of an order does, whereas SetGoldScore replaces the score.
  static void Earn(float gold) { ObjectivesController::ScoreObjective->ApplyOrderReward({gold, 0, 0, 0, 0}); }
  /// It has landed in the bar already.
  static void ReachGoal() {
    // The bar is set before the score, so no coins are still flying when the goal is noticed. The
    // 10 fits levels that ask for 10 gold.
    engine::Scenes::Get().First<ScoreObjWidget>()->SetCurrentScore(10);
    ObjectivesController::ScoreObjective->SetGoldScore(10);
  }
  void BeginDoublePay() {
    ReachGoal();
    // Reaching the goal is not enough, since the last orders begin only after a short while.
    // Whoever calls this needs a level with a goal of 10 gold.
    EXPECT_TRUE(Until([] { return LevelController::LastOrdersLeft() > 0; }, 3));
  }
  /// Both wait for a suite by then.
  std::array<Guest*, 2> LineUpForDoublePay() {
    // A braced list is evaluated from left to right, so line[0] came first and stands in front.
    // Tests about places in the line rely on that.
    const std::array line{&Come(CheckIn), &Come(CheckIn)};
    for (const Guest* one : line) EXPECT_TRUE(Until([&] { return Is(*one, Order::State::SERVABLE); }));
    BeginDoublePay();
    return line;
  }
  // Reports one guest as done without there being one. In a level with a number of guests the last
  // such report closes it.
  static void Goes() { EventManager::Fire(Objective_GuestServed{}); }
  /// Somebody in the garden suite who can be served juice now, and goes on like that afterwards.
  Guest& Thirsty(const std::string& afterwards = {}) {
    // Whatever comes afterwards keeps the guest in the hotel once the juice is served. Without it
    // their behaviour ends with the order.
    Guest& guest =
        Come("<variable name='juice' type='order' value='juice'/><PerformOrder order='$juice'/>" + afterwards);
    // The suite is given directly, so no check-in at the desk and no staff are needed.
    guest.SetSuite(&At<Suite>("Garden"));
    EXPECT_TRUE(Until([&] { return Is(guest, Order::State::SERVABLE); }));
    return guest;
  }
  /// From the garden suite, and is still far from the desk.
  Guest& SetsOutToPay() {
    Guest& leaving = Come(
        "<WaitForEvent eventName='leave'/><variable name='out' type='order' value='check-out'/>"
        "<PerformOrder order='$out'/>");
    leaving.SetSuite(&At<Suite>("Garden"));
    // So far away that the guest is still walking when the goal is reached.
    leaving.Object().SetPosition({1500, 0});
    // Lets the behaviour get as far as its WaitForEvent before the event is sent.
    Wait(0.2f);
    leaving.LogicBehavior()->SendEvent("leave");
    return leaving;
  }
  /// Somebody comes, and has waited for so long.
  void ServeAfter(float seconds) {
    Guest& guest = Thirsty();
    Wait(seconds);
    // The order is completed without the staff, so the seconds before it are time in which nobody
    // worked. Vacating frees the garden suite for the next call.
    guest.order->SetState(Order::State::COMPLETE);
    guest.ForceVacate();
  }
  static constexpr const char* CheckIn =
      "<variable name='in' type='order' value='check-in'/><PerformOrder order='$in'/>";
  std::string told;
};

TEST_F(LevelEnds, ALevelIsWonOnce) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit><guests>2</guests>");
  const int livesLeft = Lives().Lives(), coins = Balance().Coins();
  const LevelId level = Progress().LevelId();
  // Gives the bellboy something to do, so that it can be seen whether the end stops him.
  Tap("Juice");
  Earn(12);
  Goes();
  EXPECT_EQ(told, "") << "The last payment is on its way.";
  ASSERT_TRUE(Until([this] { return !told.empty(); }, 6));
  // The level has ended already, so neither another guest nor a refused second chance may end it
  // again. Otherwise more than one word would be told.
  Goes();
  EventManager::Fire(Game_SecondChanceRejected{});
  EXPECT_EQ(told, "won ");
  EXPECT_FALSE(Bellboy().IsBusy());
  EXPECT_FALSE(LevelDirector::Instance()->Behavior()->Running()) << "Nobody comes any more.";
  EXPECT_TRUE(Object("Directors/L01").Active()) << "Whoever was there for the level stays for its end.";
  EXPECT_NE(Progress().LevelId(), level);
  // All 12 coins are paid out, not just the 10 that the goal asked for.
  EXPECT_EQ(Balance().Coins(), coins + 12);
  EXPECT_EQ(Lives().Lives(), livesLeft);
  Tap("Juice");
  EXPECT_FALSE(Bellboy().IsBusy()) << "The level is over.";
  // The director outlasts the end of the level and is put away only by the reset.
  EventManager::Fire(Level_Reset{});
  EXPECT_FALSE(Object("Directors/L01").Active());
}

TEST_F(LevelEnds, AnEarlyWinPaysForTheSecondsThatAreLeft) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  LevelController::Instance()->coinsForSecondLeft = 3;
  // Time() is what has passed, so this leaves the clock at 20.5 of 60 seconds. Of the 39.5 seconds
  // left 39 full ones are paid, at 3 coins each: 117 on top of the 10 earned.
  ObjectivesController::TimeObjective->AddTime(ObjectivesController::TimeObjective->Time() - 20.5f);
  ObjectivesController::ScoreObjective->SetGoldScore(10);
  const int coins = Balance().Coins();
  LevelController::Instance()->GameEnd(true);
  EXPECT_EQ(Balance().Coins(), coins + 10 + 3 * 39);
}

TEST_F(LevelEnds, AStoryCanFollowTheGoal) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  // 6 of 10 is less than the part asked for. 7 of 10 is exactly that part and counts as reached.
  ObjectivesController::ScoreObjective->SetGoldScore(6);
  EXPECT_FALSE(LevelController::Instance()->IsPartReached(0.7f));
  ObjectivesController::ScoreObjective->SetGoldScore(7);
  EXPECT_TRUE(LevelController::Instance()->IsPartReached(0.7f));
}

TEST_F(LevelEnds, ALostLevelMayGoOnAndIsLostOnce) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit><guests>1</guests>");
  const int coins = Balance().Coins();
  // 7 of 10 gold with the only guest gone leaves nothing that could bring the goal, so the level
  // closes but is not lost yet.
  Earn(7);
  Goes();
  EXPECT_TRUE(LevelController::Closing());
  Tap("Juice");
  EXPECT_FALSE(Bellboy().IsBusy()) << "after the bell";
  // Buying the chance opens the level again, so the staff takes tasks once more and no end has
  // been told.
  EventManager::Fire(Game_SecondChanceUsed{});
  EXPECT_FALSE(LevelController::Closing());
  Tap("Juice");
  EXPECT_TRUE(Bellboy().IsBusy());
  EXPECT_EQ(told, "");
  Goes();
  EventManager::Fire(Game_SecondChanceRejected{});
  // The second refusal must change nothing: one "lost ", one failure, and the coins paid once.
  EventManager::Fire(Game_SecondChanceRejected{});
  EXPECT_EQ(told, "lost ");
  // Half of 7 is 3.5, and it is rounded up in the player's favour.
  EXPECT_EQ(Balance().Coins(), coins + 4) << "half of what was earned";
  EXPECT_EQ(Progress().FailCount(), 1);
}

TEST_F(LevelEnds, WhoIsServedInTheLastMomentStillPays) {
  Begin("<score><gold>9</gold></score><time_limit>60</time_limit>");
  Thirsty();
  // Lets the time run out at the very moment the bellboy finishes serving, before the guest has
  // paid.
  struct LastMoment {
    LastMoment() {
      EventManager::Subscribe(this, &LastMoment::OnWork);
      EventManager::Subscribe(this, &LastMoment::OnClosing);
    }
    ~LastMoment() { EventManager::Drop(this); }
    void OnWork(const Interact::StateChange& event) {
      // Other work ends too, such as fetching the juice. Reacting to that would stop the clock
      // before the guest is served at all.
      if (!event.end || event.interactable != service) return;
      ObjectivesController::TimeObjective->EndNow();
      ObjectivesController::TimeObjective->Update();
      // Makes sure that the time really was over before any coin was counted.
      EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 0);
    }
    void OnClosing(const Level_Closing& event) { isCelebrated = event.Won; }
    engine::Ref<Interactable> service;
    bool isCelebrated = false;
  } moment;
  // Before this is set the listener matches no service, so it has to happen before the first tap.
  moment.service = At<Interactable>("Garden/Service");
  Tap("Juice");
  Tap("Garden/Service");
  EXPECT_TRUE(Until([this] { return !told.empty(); }));
  EXPECT_EQ(told, "won ");
  EXPECT_TRUE(moment.isCelebrated) << "It does not end with the bell of a lost level.";
}

TEST_F(LevelEnds, WhoIsServedAfterTheGoalPaysDouble) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  Guest& guest = Thirsty("<WaitForEvent eventName='never'/>");
  // Makes the order 45 seconds older without the level's clock moving, which is enough to make it
  // slow.
  guest.order->Update(45);
  EXPECT_EQ(guest.order->GetSpeed(), Order::Speed::SLOW);
  ReachGoal();
  Wait(2.5f);
  EXPECT_EQ(guest.order->GetSpeed(), Order::Speed::FAST) << "Long waits are forgotten.";
  Tap("Juice");
  Tap("Garden/Service");
  ASSERT_TRUE(Until([&] { return Is(guest, Order::State::COMPLETE); }, 6));
  const int paid = int(guest.order->Reward.Gold.Calculate());
  EXPECT_GT(paid, 0);
  // The reward itself keeps its single price, and the doubling happens when it is added to the
  // score. A reward of 6 would bring the score from 10 to 22.
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 10 + 2 * paid);
  EXPECT_TRUE(guest.order->isPaidTwice);
  ASSERT_TRUE(Until([this] { return !told.empty(); }, 15));
  Reset();
  // Doubling is asked for statically, so it would reach into the next level if the reset did not
  // end it.
  EXPECT_FALSE(IScoreObjective::IsGoldDoubled());
}

TEST_F(LevelEnds, WhoeverPaysRightAfterTheWinningDeedIsSeenToOnceTheGoalIsCelebrated) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  Guest& guest = Thirsty("<WaitForEvent eventName='never'/>");
  ReachGoal();
  // Two frames are enough for the goal to be noticed but not for its celebration to be over.
  Frames(2);
  guest.order->SetState(Order::State::COMPLETE);
  const auto areCoinsSeen = [this] { return engine->scenes.First<ScoreScript_Gold>() != nullptr; };
  // This Until is meant to run out. It watches all of the 0.4 seconds and would return early at
  // the first coin.
  EXPECT_FALSE(Until(areCoinsSeen, 0.4f));
  ASSERT_TRUE(Until([] { return LevelController::IsDoublePayTold(); }, 3));
  // Coins are still held back in the moment double pay is announced, and follow within the next
  // two seconds.
  EXPECT_FALSE(areCoinsSeen());
  EXPECT_TRUE(Until(areCoinsSeen, 2));
}

TEST_F(LevelEnds, WhoeverLeavesAfterTheGoalStaysForTheLastPicture) {
  // There is one place in the picture for the two who leave after the goal, so one of them finds
  // none.
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>",
        "<object name='Picture' position='300 -300'><Waypoint tag='last-picture'/><SeatPool seats='Place'/>"
        "<object name='Place'/></object>");
  // ForceSuccess lets the guest go on to Destroy even when the routine fails. That is what happens
  // on an ordinary day, when nobody gathers for a picture.
  const char* leaves =
      "<WaitForEvent eventName='go'/><EvictGuest/>"
      "<ForceSuccess><Routine behaviorAsset='stays/last-picture'/></ForceSuccess><Destroy/>";
  // These references turn empty when their guest is destroyed, so they can be asked afterwards. A
  // plain reference would dangle.
  const engine::Ref<Guest> early = Come(leaves), late = Come(leaves), last = Come(leaves);
  late->InChildren<engine::RigPlayer>()->SetSkin("ben");  // Nobody is on it twice.
  Frames(2);
  early->LogicBehavior()->SendEvent("go");
  EXPECT_TRUE(Until([&] { return !early; }, 1)) << "The day goes on.";
  ReachGoal();
  // The goal has to be noticed before anybody sets out, or they would leave as early as the first
  // one did.
  Frames(5);
  late->LogicBehavior()->SendEvent("go");
  Frames(5);
  last->LogicBehavior()->SendEvent("go");
  // Again an Until that should run out: the last guest must still be there after a whole second
  // without a place.
  EXPECT_FALSE(Until([&] { return !last; }, 1)) << "Who finds no place is on it all the same.";
  const engine::Vec3 place = engine->scenes.FindObject("Picture")->Position();
  EXPECT_TRUE(Until([&] { return late && (late->Object().Position() - place).Flat().Length() < 5; }, 5));
  ASSERT_TRUE(Until([this] { return !told.empty(); }, 15));
  EXPECT_TRUE(late) << "also when the window comes";
}

TEST_F(LevelEnds, WhomAllIsAboutHasAPlaceOfTheirOwnInTheLastPicture) {
  // The personal seat is kept for whoever has the skin it is named after, while the other picture
  // takes anybody.
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>",
        "<object name='Picture' position='300 -300'><Waypoint tag='front-of-picture'/>"
        "<SeatPool seats='ben' personal='true'/><object name='ben'/></object>"
        "<object name='Corner' position='600 -300'><Waypoint tag='last-picture'/><SeatPool seats='Place'/>"
        "<object name='Place'/></object>");
  const engine::Ref<Guest> thirsty = Thirsty();
  const char* comes = "<WaitForEvent eventName='go'/><EvictGuest/><Routine behaviorAsset='stays/last-picture'/>";
  const engine::Ref<Guest> visitor = Come(comes), bride = Come(comes);
  visitor->InChildren<engine::RigPlayer>()->SetSkin("magnus");
  bride->InChildren<engine::RigPlayer>()->SetSkin("ben");
  ReachGoal();
  Frames(5);
  // The visitor is sent first and still must not take the seat meant for "ben".
  for (const auto& one : {visitor, bride}) one->LogicBehavior()->SendEvent("go");
  const auto isAt = [this](const engine::Ref<Guest>& guest, const char* place) {
    return (guest->Object().Position() - engine->scenes.FindObject(place)->Position()).Flat().Length() < 5;
  };
  EXPECT_TRUE(Until([&] { return isAt(bride, "Picture") && isAt(visitor, "Corner"); }, 5));
  // The gathering takes nobody away whose wish is still open.
  EXPECT_TRUE(thirsty->IsWaiting());
}

TEST_F(LevelEnds, WhoeverIsNotTappedByThenComesToTheLastPicture) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>",
        "<object name='Picture' position='300 -300'><Waypoint tag='last-picture'/><SeatPool seats='Place'/>"
        "<object name='Place'/></object>");
  // Nobody taps this guest or brings the juice. The order has to end by itself with double pay
  // before the behaviour can go on to the picture.
  const engine::Ref<Guest> thirsty = Thirsty("<Routine behaviorAsset='stays/last-picture'/>");
  ReachGoal();
  const engine::Vec3 place = engine->scenes.FindObject("Picture")->Position();
  EXPECT_TRUE(Until([&] { return (thirsty->Object().Position() - place).Flat().Length() < 5; }, 20));
  EXPECT_TRUE(told.empty()) << "before the window comes";
}

TEST_F(LevelEnds, DuringDoublePayWhoeverIsTappedHasTheirWishAtOnce) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  const Guest& thirsty = Thirsty("<WaitForEvent eventName='never'/>");
  const Guest& leaving = Come("<variable name='out' type='order' value='check-out'/><PerformOrder order='$out'/>");
  const Guest& tired = Come(CheckIn);
  ASSERT_TRUE(Until([&] { return tired.IsWaiting() && leaving.IsWaiting(); }));
  const auto tapWishes = [this] {
    engine::PointerEvent tap;
    // Closed bubbles are passed over, so only wishes that are shown are tapped.
    for (GuestBubble* wish : engine->scenes.All<GuestBubble>())
      if (wish->IsOpen()) wish->OnPointerDown(tap);
    Frames(2);
  };
  tapWishes();
  EXPECT_FALSE(Is(thirsty, Order::State::COMPLETE)) << "Before that the staff has to come.";
  BeginDoublePay();
  tapWishes();
  // The three stand for the three kinds of order: juice in a suite, paying at the desk and
  // checking in. The same taps did not complete the juice before the goal.
  for (const Guest* one : {&thirsty, &leaving, &tired}) EXPECT_TRUE(Is(*one, Order::State::COMPLETE));
  EXPECT_TRUE(tired.GetSuite());
}

TEST_F(LevelEnds, DuringDoublePayATapBesideSomebodyCountsToo) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  const Guest& thirsty = Thirsty("<WaitForEvent eventName='never'/>");
  BeginDoublePay();
  Frames(2);
  // The tap 600 away is too far to count and the one at 150 is near enough. The assertion at the
  // start of the second round is what checks the first tap.
  for (const float away : {600.0f, 150.0f}) {
    ASSERT_FALSE(Is(thirsty, Order::State::COMPLETE));
    const engine::Vec3 place = thirsty.Object().Position() + engine::Vec3(away, 100);
    // The net takes screen positions, so the place beside the guest has to be converted from the
    // world first.
    engine::PointerEvent tap{.position = engine::Camera::Main()->WorldToScreen(place).Flat()};
    engine->scenes.First<WishNet>()->OnPointerDown(tap);
    Frames(2);
  }
  EXPECT_TRUE(Is(thirsty, Order::State::COMPLETE));
}

TEST_F(LevelEnds, DuringDoublePayWhoeverIsTappedInLineGetsTheRoom) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  const std::array<Guest*, 2> line = LineUpForDoublePay();
  // The one at the back is tapped and gets the room, so it goes by the tap and not by the place in
  // line.
  At<ReceptionDesk>("Desk").OnTapped(line[1]);
  EXPECT_TRUE(line[1]->GetSuite());
  EXPECT_FALSE(line[0]->GetSuite());
}

TEST_F(LevelEnds, DuringDoublePayNobodyMovesUpInLineAndWhoeverComesFillsTheGap) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  const std::array<Guest*, 2> line = LineUpForDoublePay();
  const GuestQueue& queue = At<GuestQueue>("Desk");
  // Compares addresses, because what matters is whether this very guest stands in the line.
  const auto stands = [&](const Guest& guest) {
    return queue.FindFirst([&](const Guest& one) { return &one == &guest; });
  };
  At<ReceptionDesk>("Desk").OnTapped(line[0]);
  ASSERT_TRUE(Until([&] { return !stands(*line[0]); }, 1));
  // The gap in front stays open during double pay, so nobody slides away from under the player's
  // finger. The next to arrive takes the place "First".
  EXPECT_EQ(queue.GetSeat(line[1]->Object())->Name(), "Second");
  Guest& late = Come(CheckIn);
  ASSERT_TRUE(Until([&] { return stands(late); }, 1));
  EXPECT_EQ(queue.GetSeat(late.Object())->Name(), "First");
}

TEST_F(LevelEnds, DuringDoublePayWhoeverIsInTheHallIsServedAlsoWithoutASuite) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  // Every suite is taken, so a check-in can only be served here without a room.
  for (Suite* suite : engine::AtWork<Suite>::All()) Come("<WaitForEvent eventName='never'/>").SetSuite(suite);
  const Guest& waiting = Come(CheckIn);
  ASSERT_TRUE(Until([&] { return waiting.IsWaiting(); }));
  BeginDoublePay();
  Guest& late = Come(CheckIn);
  ASSERT_TRUE(Until([&] { return late.IsWaiting(); }, 5));
  Frames(2);
  for (const GuestBubble* wish : engine->scenes.All<GuestBubble>())
    if (wish->IsOpen()) EXPECT_TRUE(wish->Get<engine::Animator>()->GetBool("AtOnce"));
  At<ReceptionDesk>("Desk").ServeAtOnce(late);
  Frames(2);
  EXPECT_TRUE(Is(late, Order::State::COMPLETE));
  EXPECT_EQ(late.order->Reward.Gold.Calculate(), 10) << "as much as for a suite";
  // Serving one guest without a suite must not serve the whole line.
  EXPECT_FALSE(Is(waiting, Order::State::COMPLETE));
}

TEST_F(LevelEnds, DuringDoublePayAStationServesWhoeverWaitsForWhatItHas) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  const Guest& thirsty = Thirsty("<WaitForEvent eventName='never'/>");
  BeginDoublePay();
  // The station itself serves the one who wants its juice, so the bellboy must not set out as he
  // would on an ordinary day.
  Tap("Juice");
  Frames(2);
  EXPECT_TRUE(Is(thirsty, Order::State::COMPLETE));
  EXPECT_FALSE(Bellboy().IsBusy());
}

TEST_F(LevelEnds, DoublePayBeginsWithEmptyHandsAndAsksForATap) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  const std::string never = "<WaitForEvent eventName='never'/>";
  const Guest& first = Thirsty(never);
  Guest& second = Come("<variable name='juice' type='order' value='juice'/><PerformOrder order='$juice'/>" + never);
  // The second one wants juice as well, so it has to be decided who gets the only one.
  second.SetSuite(&At<Suite>("Sea"));
  Tap("Juice");
  // He must have finished fetching before the goal comes, so that the juice is in his hand and not
  // still a task.
  ASSERT_TRUE(Until([&] { return Bellboy().HasItem("juice") && !Bellboy().IsBusy() && second.IsWaiting(); }));
  BeginDoublePay();
  Frames(2);
  EXPECT_FALSE(Bellboy().HasItem("juice"));
  // True only if exactly one of the two was served. Both or neither would make the sides equal.
  EXPECT_NE(Is(first, Order::State::COMPLETE), Is(second, Order::State::COMPLETE)) << "It was one juice.";
  // One guest is left with an open wish, so there is still something that can be asked for.
  EXPECT_TRUE(Until(&HintController::IsAskingForTap, 4));
}

TEST_F(LevelEnds, WhatIsCarriedForSeveralWhenTheGoalIsReachedIsHandedOutOneByOne) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  const std::string never = "<WaitForEvent eventName='never'/>";
  const Guest& first = Thirsty(never);
  Guest& second = Come("<variable name='juice' type='order' value='juice'/><PerformOrder order='$juice'/>" + never);
  second.SetSuite(&At<Suite>("Sea"));
  for (int cups = 1; cups <= 2; ++cups) {
    Tap("Juice");
    // Waits after each tap, so that the second cup is fetched only once the first is in his hand.
    ASSERT_TRUE(Until([&] { return Bellboy().ItemsCarriedCount() == cups && !Bellboy().IsBusy(); }));
  }
  ASSERT_TRUE(Until([&] { return first.IsWaiting() && second.IsWaiting(); }));
  ReachGoal();
  const auto served = [&] { return int(Is(first, Order::State::COMPLETE)) + int(Is(second, Order::State::COMPLETE)); };
  // Stops in the first frame in which somebody is served, so serving both in the same frame would
  // show as 2.
  ASSERT_TRUE(Until([&] { return served() > 0; }, 3));
  EXPECT_EQ(served(), 1) << "Some stations count them.";
  // The second cup follows within three frames, so the deliveries are apart but not slow.
  Frames(3);
  EXPECT_EQ(served(), 2);
}

TEST_F(LevelEnds, DuringDoublePayAHandHelpsWhoeverHesitates) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  const std::array<Guest*, 2> line = LineUpForDoublePay();
  Wait(1);
  EXPECT_FALSE(HintController::IsAskingForTap()) << "First one reads what to do.";
  EXPECT_TRUE(Until(&HintController::IsAskingForTap, 2));
  // A tap takes the hand away and starts the waiting anew. The other guest in line is why it comes
  // back.
  At<ReceptionDesk>("Desk").OnTapped(line[0]);
  Frames(2);
  EXPECT_FALSE(HintController::IsAskingForTap());
  EXPECT_TRUE(Until(&HintController::IsAskingForTap, 2));
}

TEST_F(LevelEnds, DuringDoublePayEachTapOnAFreeRoomBringsSomebodyIn) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  const Guest &first = Come(CheckIn), &second = Come(CheckIn);
  ASSERT_TRUE(Until([&] { return first.IsWaiting() && second.IsWaiting(); }));
  BeginDoublePay();
  for (int taps = 0; taps < 2; ++taps) {
    engine::PointerEvent tap;
    // The first tap fills one suite, so the choice falls on the one that is still free. The tap
    // names no guest: whoever waits is brought in.
    At<Suite>(At<Suite>("Garden").IsFree() ? "Garden" : "Sea").OnPointerDown(tap);
    Frames(2);
  }
  EXPECT_TRUE(first.GetSuite() && second.GetSuite());
}

TEST_F(LevelEnds, DoublePayRunsOutEvenlyFromTheFirstTapOn) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  const Guest& guest = Thirsty("<WaitForEvent eventName='never'/>");
  BeginDoublePay();
  Wait(3);
  // Three seconds without a tap cost nothing, so the full time is still left.
  EXPECT_EQ(LevelController::LastOrdersLeft(), LastOrdersLast());
  engine::PointerEvent tap;
  engine->scenes.First<GuestBubble>()->OnPointerDown(tap);
  // Somebody else has to want something, or double pay would be cut short after the first guest,
  // as it is at the end of this test.
  Guest& other = Come(CheckIn);
  Wait(2);
  EXPECT_TRUE(Is(guest, Order::State::COMPLETE));
  // Two seconds have passed since the tap and two are gone, with a tenth allowed for the length of
  // the frames.
  EXPECT_NEAR(LevelController::LastOrdersLeft(), LastOrdersLast() - 2, 0.1f);
  // Serves the last open wish, after which the time left drops to nothing long before it would
  // have run out.
  At<ReceptionDesk>("Desk").ServeAtOnce(other);
  Wait(2.2f);
  EXPECT_EQ(LevelController::LastOrdersLeft(), 0) << "Nobody is left who wants anything.";
}

TEST_F(LevelEnds, DuringDoublePayTheBarCountsOn) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  const Guest& guest = Thirsty("<WaitForEvent eventName='never'/>");
  BeginDoublePay();
  const auto& bar = *engine->scenes.First<ScoreObjWidget>();
  // Read after double pay has begun. The bar must go on from there and not start again at zero.
  const int before = bar.CurrentScore();
  EXPECT_GT(before, 0) << "Nobody thinks to have lost their coins.";
  engine::PointerEvent tap;
  engine->scenes.First<GuestBubble>()->OnPointerDown(tap);
  const int paid = int(guest.order->Reward.Gold.Calculate());
  // The coins need a moment to arrive, so the bar is given three seconds. It rises by twice the
  // price on the order.
  EXPECT_TRUE(Until([&] { return bar.CurrentScore() == before + 2 * paid; }, 3));
}

TEST_F(LevelEnds, AGoldenWishPaysDoubleFromTheStart) {
  // The goal is far out of reach, so double pay cannot begin and the doubling comes from the
  // golden wish alone.
  Begin("<score><gold>100</gold></score><time_limit>60</time_limit>");
  Guest& guest = Thirsty();
  guest.order->MakeGolden();
  Tap("Juice");
  Tap("Garden/Service");
  ASSERT_TRUE(Until([&] { return Is(guest, Order::State::COMPLETE); }));
  const int paid = int(guest.order->Reward.Gold.Calculate());
  EXPECT_GT(paid, 0);
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 2 * paid);
}

TEST_F(LevelEnds, AllWishesThatAreSeenWhenDoublePayEndsAreGranted) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  const std::string checkOut = "<variable name='out' type='order' value='check-out'/><PerformOrder order='$out'/>";
  const Guest& tapped = Come(checkOut);
  const Guest& slow = Come(checkOut);
  // Asks to leave only once the last orders are over, and must neither show a wish nor pay.
  const Guest& late = Come("<WaitForEvent eventName='leave'/>" + checkOut);
  ASSERT_TRUE(Until([&] { return tapped.IsWaiting() && slow.IsWaiting(); }));
  BeginDoublePay();
  // Goes through the order because the guest is held by a const reference here and the desk wants
  // one it may change.
  At<ReceptionDesk>("Desk").ServeAtOnce(*tapped.order->guest);
  Wait(1);
  ASSERT_TRUE(Until([] { return LevelController::LastOrdersLeft() <= 0; }, 12));
  late.LogicBehavior()->SendEvent("leave");
  Wait(0.5f);
  EXPECT_TRUE(std::ranges::none_of(engine->scenes.All<GuestBubble>(), &GuestBubble::IsOpen))
      << "Nobody asks for anything any more.";
  ASSERT_TRUE(Until([this] { return !told.empty(); }, 15));
  // Checking out pays 6. The tapped guest pays 12, the slow one is granted the wish at the end for
  // 6, and the late one pays nothing: 28 in all.
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 10 + 2 * 6 + 6) << "Who was tapped pays double.";
}

TEST_F(LevelEnds, DuringDoublePayTheBellboyHidesNobodyWhomHeHasServed) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  // Taken before any tap, while he still stands where he starts.
  const engine::Vec3 post = Bellboy().Object().Position();
  const auto isAtPost = [&] { return (Bellboy().Object().Position() - post).Flat().Length() < 5; };
  const Guest& guest = Thirsty("<WaitForEvent eventName='never'/>");
  Tap("Juice");
  Tap("Garden/Service");
  ASSERT_TRUE(Until([&] { return Is(guest, Order::State::COMPLETE); }));
  // After serving he stays in the suite, so the way back to his post is really brought about by
  // double pay.
  EXPECT_FALSE(isAtPost());
  Come(CheckIn);
  BeginDoublePay();
  EXPECT_TRUE(Until(isAtPost, 5));
}

TEST_F(LevelEnds, DuringDoublePayNobodyHasToArriveBeforeTheyAreTapped) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  Come("<WaitForEvent eventName='never'/>");
  BeginDoublePay();
  const Guest& guest = Come(CheckIn);
  // Long enough for the wish to open, short enough that the guest is still walking.
  Wait(0.3f);
  EXPECT_TRUE(guest.IsReady()) << "Their wish is seen on the way.";
  // Aims 100 above the guest's feet, so the tap meets the person and not a bubble or the desk.
  Touch(guest.Object().Position().Flat() + engine::Vec2(0, 100));
  Frames(2);
  EXPECT_TRUE(guest.order->IsOver()) << "A tap on them is enough.";
}

TEST_F(LevelEnds, DuringDoublePayNoWishSlidesOverAnother) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  // Stands right on the way from the door to the desk, where a newcomer has to pass.
  Thirsty().Object().SetPosition({20, 50});
  BeginDoublePay();
  const Guest& late = Come(CheckIn);
  ASSERT_TRUE(Until([&] { return late.IsReady(); }, 3));
  // The wish may only open once the newcomer is more than 70 past the one at 20, so that the two
  // can be told apart and tapped.
  EXPECT_GT(late.Object().Position().x, 90) << "Their way leads past somebody who waits.";
}

TEST_F(LevelEnds, ARowOfGuestsEndsWhenTheStaffStandsAbout) {
  // Goal and time are far off, so the level cannot end while the row is being counted.
  Begin("<score><gold>1000</gold></score><time_limit>600</time_limit>");
  const ServedInARow& row = *engine->scenes.First<ServedInARow>();
  for (int i = 0; i < 4; ++i) ServeAfter(1);
  // Twenty seconds without any guest must not end the row, because nobody was kept waiting.
  Wait(20);
  ServeAfter(1);
  EXPECT_EQ(row.Length(), 5) << "An empty hall is nobody's fault.";
  // A task in hand excuses the wait of eight seconds. It is set directly, so he does not really
  // walk.
  Bellboy().CurrentTask = &At<Interactable>("Juice");
  ServeAfter(8);
  Bellboy().CurrentTask = nullptr;
  EXPECT_EQ(row.Length(), 6) << "He was on his way.";
  // The room is dirty and somebody wants to check in, so the next eight seconds are not idle
  // either.
  At<Suite>("Sea").SetClean(false);
  Come(CheckIn);
  Wait(8);
  ServeAfter(1);
  EXPECT_EQ(row.Length(), 7) << "The room was not ready.";
  // The same eight seconds, but this time the bellboy has no task. The row starts again with the
  // guest just served, hence 1 and not 0.
  ServeAfter(8);
  EXPECT_EQ(row.Length(), 1) << "He stood about.";
}

TEST_F(LevelEnds, WhatTheStaffIsAboutToDoWhenTheGoalIsReachedIsStillPaid) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  Guest& thirsty = Come("<variable name='juice' type='order' value='juice'/><PerformOrder order='$juice'/>");
  thirsty.SetSuite(&At<Suite>("Garden"));
  Guest& tired = Come(CheckIn);
  ASSERT_TRUE(Until([&] { return Is(thirsty, Order::State::SERVABLE) && Is(tired, Order::State::SERVABLE); }));
  // Shares the orders, so their states can still be read after the guests have moved on.
  const std::shared_ptr<Order> juice = thirsty.order, suite = tired.order;
  Tap("Juice");
  ASSERT_TRUE(Until([&] { return Bellboy().HasItem("juice") && !Bellboy().IsBusy(); }));
  // The desk has been tapped but no suite chosen, so the check-in is half done when the goal is
  // reached.
  Tap("Desk");
  BeginDoublePay();
  ASSERT_TRUE(Until([] { return LevelController::LastOrdersLeft() <= 0; }, 12));
  Wait(0.3f);
  EXPECT_EQ(juice->GetState(), Order::State::COMPLETE) << "It is in the bellboy's hand, and nobody waits for his way.";
  EXPECT_EQ(suite->GetState(), Order::State::COMPLETE) << "The hostess chooses it herself.";
  ASSERT_TRUE(Until([this] { return !told.empty(); }, 15));
  EXPECT_EQ(told, "won ");
  // The garden suite belongs to the thirsty guest, which leaves only this one to be given.
  EXPECT_EQ(tired.GetSuite(), &At<Suite>("Sea"));
}

TEST_F(LevelEnds, WhoeverIsOnTheWayToPayWhenTheGoalIsReachedNeedsNoTap) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  Guest& leaving = SetsOutToPay();
  BeginDoublePay();
  // The order is over as soon as double pay begins, although the guest has not come near the desk.
  EXPECT_TRUE(leaving.order->IsOver());
}

TEST_F(LevelEnds, WhoeverPaysOnTheWayHasASmileToGive) {
  // The goal is a smile, so paying has to show one for the level to be won.
  Begin("<score><smiles>1</smiles></score><time_limit>60</time_limit>");
  Guest& leaving = SetsOutToPay();
  Wait(0.1f);
  At<ReceptionDesk>("Desk").OnTapped(&leaving);
  const auto hasSmile = [](const GuestBubble* one) { return one->Smile(); };
  // The time is too short to walk to the desk, so the smile must appear where the guest is.
  EXPECT_TRUE(Until([&] { return std::ranges::any_of(engine->scenes.All<GuestBubble>(), hasSmile); }, 0.2f));
}

TEST_F(LevelEnds, WhoeverHasASuiteKeptWhenTheGoalIsReachedHasTheirKeyAtOnce) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  At<Suite>("Sea").MakeDirty();
  const Guest &booked = Come(CheckIn), &other = Come(CheckIn);
  ASSERT_TRUE(Until([&] { return booked.IsWaiting() && other.IsWaiting(); }));
  // Keeps the suite for the first in line although it is still dirty. The assertion after it makes
  // sure that it is the booked guest and not the other.
  At<Suite>("Sea").booking.KeepForNext();
  ASSERT_EQ(At<Suite>("Sea").KeptFor(), &booked);
  BeginDoublePay();
  // The kept suite is handed over without a tap, while the other guest still has to be tapped.
  EXPECT_TRUE(booked.order->IsOver());
  EXPECT_FALSE(other.order->IsOver());
}

TEST_F(LevelEnds, WhoeverIsTappedInLineDuringDoublePayGetsTheirRoomOrAnyOtherAndItsBedMakesItself) {
  // First the dirty suite is free and is given as it is. Then a neighbour lives in it, and the
  // guest gets the garden suite instead.
  for (const bool isFree : {true, false}) {
    Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
    Guest& neighbour = Come("<WaitForEvent eventName='never'/>");
    At<Suite>("Sea").SetClean(false);
    if (!isFree) neighbour.SetSuite(&At<Suite>("Sea"));
    Guest& tired = Come(CheckIn);
    ASSERT_TRUE(Until([&] { return Is(tired, Order::State::SERVABLE); }));
    BeginDoublePay();
    Wait(1.2f);
    At<ReceptionDesk>("Desk").OnTapped(&tired);
    EXPECT_EQ(tired.GetSuite(), &At<Suite>(isFree ? "Sea" : "Garden")) << "By now any other will do.";
    ASSERT_TRUE(Until([this] { return !told.empty(); }, 15));
    told.clear();
    Reset();
    // Begin sets up a hotel in each round, so guests and hotel of the last one must be gone. The
    // frame lets the destruction happen before that.
    for (Guest* guest : {&tired, &neighbour}) guest->Object().Destroy();
    hotel->Destroy();
    Frames(1);
  }
}

TEST_F(LevelEnds, TheGoalIsWithinReachOnceEnoughCouldBringIt) {
  Begin("<score><match_keys>2</match_keys></score><time_limit>60</time_limit>");
  const auto comes = [this] {
    const Guest& guest = Come(CheckIn);
    // A guest counts towards the goal only once there is an order, so asking right after the
    // arrival would be too early.
    EXPECT_TRUE(Until([&] { return guest.order != nullptr; }));
    return ObjectivesController::GuestsObjective->IsGoalWithinReach();
  };
  // Each check-in can bring one key. One guest makes 1 of 2, the second makes it 2 of 2.
  EXPECT_FALSE(comes());
  EXPECT_TRUE(comes());
}

TEST_F(LevelEnds, TheClockWaitsForAWhileForTheLastGuestWhoseRoomIsFree) {
  // Puts second chances out of reach, so that a lost level is told as lost without one being
  // offered first.
  ConfsController::Instance()->locks[LockNames::SecondChance].level = LevelId(0, 0, 9);
  // The cases are a goal that is met in the extra time, one that is let slip, and one that is
  // hopeless when the time runs out.
  struct Case {
    bool isRoomFree, isServed;
    const char* end;
  };
  for (const auto& [isRoomFree, isServed, end] :
       {Case{true, true, "won "}, {true, false, "lost "}, {false, false, "lost "}}) {
    Begin("<score><match_keys>1</match_keys></score><time_limit>60</time_limit>");
    Guest& neighbour = Come("<WaitForEvent eventName='never'/>");
    if (!isRoomFree) neighbour.SetSuite(&At<Suite>("Sea"));
    Guest& guest = Come(CheckIn);
    ASSERT_TRUE(Until([&] { return Is(guest, Order::State::SERVABLE); }));
    ObjectivesController::TimeObjective->EndNow();
    Wait(1);
    EXPECT_EQ(LevelController::Undecided(), isRoomFree);
    const float patience = guest.order->PatienceLeft();
    // The room of the guest's dreams is taken during the extra time. In the second round this
    // spoils the goal, but the time that was granted goes on.
    if (!isServed) neighbour.SetSuite(&At<Suite>("Sea"));
    Wait(1);
    EXPECT_EQ(LevelController::Undecided(), isRoomFree) << "Extra time is not taken back.";
    // Compared exactly, since the order must not lose even a fraction of a second here.
    EXPECT_EQ(guest.order->PatienceLeft(), patience) << "Nobody leaves while the clock waits for them.";
    if (isServed) {
      Tap("Desk");
      ASSERT_TRUE(Until([&] { return At<Suite>("Sea").Selector()->IsSelectable(); }));
      Choose("Sea");
    }
    // The extra time has an end of its own, so a guest whom nobody serves cannot hold the level
    // open for good.
    EXPECT_TRUE(Until([] { return !LevelController::Undecided(); }, 16));
    EXPECT_TRUE(Until([this] { return !told.empty(); }, 20));
    EXPECT_EQ(told, end);
    told.clear();
    Reset();
    for (Guest* one : {&guest, &neighbour}) one->Object().Destroy();
    hotel->Destroy();
    Frames(1);
  }
}

TEST_F(LevelEnds, GuestsHurryOnlyInTheLastSeconds) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  const Guest& guest = Come("<WaitForEvent eventName='never'/>");
  const auto speed = [&] { return guest.Get<PersonWalker>()->speed; };
  const float usual = speed();
  // Leaves about 15 of the 60 seconds, which is not late enough for anybody to hurry. Five seconds
  // less is.
  ObjectivesController::TimeObjective->AddTime(-45);
  Wait(1);
  EXPECT_EQ(speed(), usual);
  ObjectivesController::TimeObjective->AddTime(-5);
  Wait(0.2f);
  EXPECT_GT(speed(), usual);
}

TEST_F(LevelEnds, TheClockWaitsForWhoeverPaysEnoughAndForNobodyElse) {
  for (const bool isEnough : {true, false}) {
    Begin("<score><gold>9</gold></score><time_limit>60</time_limit>");
    Guest& guest = Come("<variable name='out' type='order' value='check-out'/><PerformOrder order='$out'/>");
    ASSERT_TRUE(Until([&] { return Is(guest, Order::State::SERVABLE); }));
    // With 3 earned, the 6 that are owed make exactly the 9 asked for. With 2 they make 8, and
    // waiting would be of no use.
    Earn(isEnough ? 3 : 2);
    ObjectivesController::TimeObjective->EndNow();
    Wait(0.5f);
    EXPECT_EQ(LevelController::Undecided(), isEnough) << "There are 6 coins to come.";
    if (isEnough) {
      Tap("Desk");
      EXPECT_TRUE(Until([this] { return told == "won "; }, 20));
    }
    told.clear();
    Reset();
    guest.Object().Destroy();
    hotel->Destroy();
    Frames(1);
  }
}

TEST_F(LevelEnds, TheClockWaitsForWhoeverHasATipToGiveThatBringsTheGoal) {
  // The prizes differ in one thing each: the first belongs to no order, the small one is worth too
  // little, and the tip would do but is not active yet.
  Begin("<score><gold>90</gold></score><time_limit>60</time_limit>", R"(<Bonus coins="90"/>
      <object name="Small"><Bonus coins="9" order="juice"/></object>
      <object name="Tip" active="false"><Bonus coins="90" order="juice"/></object>)");
  Guest& guest = Thirsty();
  // None of the prizes counts so far, although one of 90 coins is there.
  EXPECT_FALSE(ObjectivesController::GuestsObjective->IsGoalWithinReach());
  // The word "class" makes sure that the type is meant, even where something else by that name
  // would hide it.
  class Bonus& tip = Station<class Bonus>("Tip");
  tip.Object().SetActive(true);
  ObjectivesController::TimeObjective->EndNow();
  Wait(0.5f);
  EXPECT_TRUE(LevelController::Undecided());
  guest.order->SetState(Order::State::COMPLETE);
  // The order alone does not bring 90 gold, so the level can be won only with the tip that the
  // clock waited for.
  tip.Pay();
  EXPECT_TRUE(Until([this] { return told == "won "; }, 20));
}

TEST_F(LevelEnds, TheGoalIsCelebratedOnceALastPrizeHasBeenRead) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>", "<object name='Late'><Bonus coins='4'/></object>");
  const auto isCelebrated = [this] { return engine->scenes.FindObject("GoalReached") != nullptr; };
  // The card of the prize appears before the goal is reached, and the celebration must not cover
  // it.
  Station<class Bonus>("Late").Pay();
  ReachGoal();
  Wait(0.6f);
  EXPECT_FALSE(isCelebrated());
  EXPECT_TRUE(Until(isCelebrated, 2));
}

TEST_F(LevelEnds, WhoQuitsWhileEverybodyCheersHasWon) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>", "<object name='Late'><Bonus coins='4'/></object>");
  const LevelId level = Progress().LevelId();
  const int coins = Balance().Coins(), lives = Lives().Lives();
  ObjectivesController::ScoreObjective->SetGoldScore(10);
  // The goal is noticed by now but the end has not been told, so the player quits in the middle of
  // the cheering.
  Wait(0.5f);
  EXPECT_EQ(told, "");
  // A promise that is still open when the player quits has to be paid too: 10 earned and 4
  // promised make the 14 further down.
  Station<class Bonus>("Late").Promise();
  engine->scenes.TellQuit();
  EXPECT_EQ(told, "won ");
  // Reads the saved state again, so the checks below show that the win was written down and not
  // only held in memory.
  state->Reload();
  TakeComplaints();  // The configuration is a small one.
  EXPECT_NE(Progress().LevelId(), level);
  EXPECT_EQ(Balance().Coins(), coins + 14);
  EXPECT_EQ(Lives().Lives(), lives);
}

TEST_F(LevelEnds, WhatIsMissingIsOnlyToldWhileItCanBeFetched) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  struct Listener {
    Listener() { EventManager::Subscribe(this, &Listener::OnHint); }
    ~Listener() { EventManager::Drop(this); }
    void OnHint(const Game_HintShown&) { ++hints; }
    int hints = 0;
  } listener;
  // Shows that the listener does count hints, without which the second check would prove nothing.
  HintController::Show("juice", nullptr);
  EXPECT_EQ(listener.hints, 1);
  ReachGoal();
  // Looks for the stretch in which the level is still being played but the staff takes no more
  // tasks. A hint would send the player after something that cannot be done.
  ASSERT_TRUE(Until([] { return !LevelController::TakesTasks(); }));
  ASSERT_TRUE(LevelController::Playing());
  HintController::Show("juice", nullptr);
  EXPECT_EQ(listener.hints, 1);
}

TEST_F(LevelEnds, APromisedPrizeIsPaidOnceAndBeforeTheEnd) {
  Begin("<score><gold>20</gold></score><time_limit>60</time_limit>",
        "<object name='Late'><Bonus coins='4'/></object><object name='Later'><Bonus coins='5'/></object>");
  auto &late = Station<class Bonus>("Late"), &later = Station<class Bonus>("Later");
  late.Promise();
  // A promise pays nothing yet. It is kept when the level closes, half a second later at the
  // latest.
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 0);
  ObjectivesController::TimeObjective->EndNow();
  // The update is what notices that the time is over and closes the level.
  ObjectivesController::TimeObjective->Update();
  Wait(0.5f);
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 4);
  EventManager::Fire(Game_SecondChanceUsed{});
  // The promise was kept when the level closed, so keeping it again adds nothing.
  late.KeepPromise();
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 4) << "not again in a second chance";
  // The time is still over after the second chance was used, so this closes the level again. The
  // prize promised after that is paid at once: 4 and 5 make 9.
  ObjectivesController::TimeObjective->Update();
  later.Promise();
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 9) << "What is earned after the bell cannot wait.";
}

TEST_F(LevelEnds, NoPromiseIsForgottenInTheRushAfterTheGoal) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>", "<object name='Late'><Bonus coins='4'/></object>");
  ReachGoal();
  ASSERT_TRUE(Until(&LevelController::IsDoublePayTold));
  auto& late = Station<class Bonus>("Late");
  // Three promises of the same prize are counted and not merged into one.
  for (int i = 0; i < 3; ++i) late.Promise();
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 10);
  // Pays a single promise. The other two have to be paid before the level ends, so the score goes
  // 10, 14, 22.
  late.KeepPromise();
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 14) << "One after the other.";
  ASSERT_TRUE(Until([this] { return told == "won "; }, 20));
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 22);
}

TEST_F(LevelEnds, APrizeIsWorthWhatItsCardSaysThoughGuestsPayDouble) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>", "<object name='Late'><Bonus coins='4'/></object>");
  ReachGoal();
  // Doubling must be in force before the prize is paid, or the 4 coins would prove nothing.
  ASSERT_TRUE(Until(&IScoreObjective::IsGoldDoubled));
  Station<class Bonus>("Late").Pay();
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 14);
}

TEST_F(LevelEnds, APrizeWhoseCardSaysSoIsWorthTwiceAsMuchWhileGuestsPayDouble) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>",
        "<object name='Late'><Bonus coins='4' doubles='true' sum='Sum'/><object name='Sum'><Text/></object></object>");
  auto& late = Station<class Bonus>("Late");
  const auto* sum = engine->scenes.FindObject("Late/Sum")->Get<engine::Text>();
  // Writes the sum on the card, and with it what a promise is worth until the card is written
  // anew.
  late.TellSum();
  EXPECT_EQ(sum->Shown(), "+4");
  ReachGoal();
  ASSERT_TRUE(Until(&IScoreObjective::IsGoldDoubled));
  // Promised when gold is doubled already, but the card still says 4. That sum is what gets paid
  // later, which makes 14.
  late.Promise();
  ASSERT_TRUE(Until(&LevelController::IsDoublePayTold));
  late.KeepPromise();
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 14) << "It was earned while the card said 4.";
  // The card is written anew during double pay and says 8, so the next payment brings 14 to 22.
  late.TellSum();
  EXPECT_EQ(sum->Shown(), "+8");
  late.Pay();
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 22);
}

TEST_F(LevelEnds, MoreTimeIsSoldWhileSomebodyCanPay) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit><guests>1</guests>");
  const auto isSold = [] {
    ITimeObjective& time = *ObjectivesController::TimeObjective;
    time.EndNow();
    const bool offered = SecondChanceController::Instance()->IsSecondChanceAvailable();
    // Gives back a minute, so that the level goes on and the next question starts from a running
    // clock.
    time.AddTime(60);
    return offered;
  };
  EXPECT_TRUE(isSold()) << "somebody is still to come";
  // When the order fails the Selector goes on to the Wait, so an angry guest stays two more
  // seconds before the eviction. In that gap the guest is still there but can no longer pay.
  Guest& guest = Come(R"(<variable name="in" type="order" value="check-in"/><Call operation="Guest.Arrive"/>
    <Selector><PerformOrder order="$in" returnSuccess="false"/><Wait seconds="2"/></Selector>
    <EvictGuest/><WaitForEvent eventName="x"/>)");
  ASSERT_TRUE(Until([&] { return Is(guest, Order::State::SERVABLE); }));
  EXPECT_TRUE(isSold());
  IScoreObjective& score = *ObjectivesController::ScoreObjective;
  // A check-in pays 10, which would bring the score only to 9 from here. From 0 it brings exactly
  // the goal.
  score.SetGoldScore(-1);
  EXPECT_FALSE(isSold()) << "half a minute would not be enough";
  score.SetGoldScore(0);
  guest.order->Expire();
  EXPECT_FALSE(isSold()) << "angry, and on the way out";
  ASSERT_TRUE(Until([&] { return guest.IsEvicted(); }));
  EXPECT_EQ(guest.LeaveReason(), "check-in EXPIRED");
}

TEST_F(LevelEnds, WhoeverForgivesIsPatientAgain) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  Guest& guest = Come(R"(<variable name="in" type="order" value="check-in"/><Call operation="Guest.Arrive"/>
    <PerformOrder order="$in"/>)");
  ASSERT_TRUE(Until([&] { return Is(guest, Order::State::SERVABLE); }));
  // Leaves a tenth of a second of patience, so the guest is about to go.
  guest.order->Update(guest.order->GetRemainingTime() - 0.1f);
  ASSERT_EQ(guest.order->GetSpeed(), Order::Speed::SLOW);
  ForgiveMistakesAction().Execute();
  EXPECT_EQ(guest.order->GetSpeed(), Order::Speed::FAST) << "The next one would leave right after a chance was bought.";
}

TEST_F(LevelEnds, AChanceIsOnlySoldWhileItCanHelp) {
  const AddGuestsAction twoMore(2);
  const ForgiveMistakesAction forgiven;
  IScoreObjective& score = *ObjectivesController::ScoreObjective;
  IGuestObjective& guests = *ObjectivesController::GuestsObjective;
  Begin("<score><gold>100</gold></score><time_limit>60</time_limit><guests>8</guests>");
  EXPECT_TRUE(forgiven.IsAvailable());
  // All eight have come, so any gold still lacking has to be brought by the two that would be
  // added.
  guests.SetGuestsSpawned(8);
  // Two more guests are counted on for up to 50 gold. With 49 earned there are 51 lacking, with 50
  // just enough can be brought.
  for (const auto& [gold, helps] : {std::pair(49, false), {50, true}}) {
    score.SetGoldScore(gold);
    EXPECT_EQ(twoMore.IsAvailable(), helps) << gold;
  }
  // All eight are still to come, so forgiving mistakes is worth something again.
  guests.SetGuestsSpawned(0);
  EXPECT_TRUE(forgiven.IsAvailable());
  // About two seconds are left, in which nobody new could be served.
  ObjectivesController::TimeObjective->AddTime(-58);
  EXPECT_FALSE(twoMore.IsAvailable()) << "they would come too late";
  EXPECT_FALSE(forgiven.IsAvailable());

  Reset();
  Play("<score><smiles>4</smiles></score><time_limit>60</time_limit><guests>8</guests>");
  // One of the eight is still to come, which makes three with the two added. They can give three
  // smiles, so of the four asked for one must be there already.
  guests.SetGuestsSpawned(7);
  for (const auto& [smiles, helps] : {std::pair(0, false), {1, true}}) {
    score.SetSmileScore(smiles);
    EXPECT_EQ(twoMore.IsAvailable(), helps) << smiles;
  }

  Reset();
  Play("<score><match_keys>4</match_keys></score><time_limit>60</time_limit><guests>8</guests>");
  // Only one key is lacking, and still two more guests cannot bring it.
  score.SetMatchKeysScore(3);
  EXPECT_FALSE(twoMore.IsAvailable()) << "they dream of no room";
}

TEST_F(LevelEnds, ALevelEndsSoonWhenTooFewGuestsAreLeftForItsGoal) {
  // Two come, of whom one has to get the room of its dreams, or to leave with a smile.
  const auto goal = [](const char* kind) {
    // Both tags are filled with the same name, so the one helper serves for goals of either kind.
    return fmt::format("<score><{0}>1</{0}></score><time_limit>600</time_limit><guests>2</guests>", kind);
  };
  const char* stay = R"(<variable name="in" type="order" value="check-in"/><Call operation="Guest.Arrive"/>
    <PerformOrder order="$in"/><WaitForEvent eventName="x"/>)";
  const auto checkIn = [&](const char* suite) -> Guest& {
    Guest& guest = Come(stay);
    EXPECT_TRUE(Until([&] { return Is(guest, Order::State::SERVABLE); }));
    Tap("Desk");
    EXPECT_TRUE(Until([&] { return At<Suite>(suite).Selector()->IsSelectable(); }));
    Choose(suite);
    Wait(1.5f);  // The guest asks whether it is to be another room than it dreams of, and lets the player read that.
    Choose(suite);
    EXPECT_TRUE(Until([&] { return Is(guest, Order::State::COMPLETE); }));
    return guest;
  };
  const AddTimeAction moreTime(600);

  Begin(goal("match_keys"));
  Guest& first = checkIn("Garden");
  // The garden suite is not the room this guest dreamed of, so no key was earned. The level stays
  // open only because of the guest still to come.
  EXPECT_FALSE(LevelController::Closing()) << "the other one may still dream of a free room";
  EXPECT_TRUE(moreTime.IsAvailable());
  first.ForceVacate();
  // Counts both guests as having come, so nobody is left who could bring the key.
  ObjectivesController::GuestsObjective->SetGuestsSpawned(2);
  EXPECT_TRUE(LevelController::Closing()) << "the first one will not check in again";
  EXPECT_FALSE(moreTime.IsAvailable());
  // More time would not help either, so the failure is shown without a second chance before it.
  EXPECT_TRUE(Until([] { return WindowManager::Instance().IsPrevWindow(WindowType::LevelFailedWindow); }, 4));
  EXPECT_TRUE(Until([this] { return !told.empty(); }, 10));
  EXPECT_EQ(told, "lost ");

  Reset();
  Play(goal("smiles"));
  Guest& second = Come(stay);
  ASSERT_TRUE(Until([&] { return Is(second, Order::State::SERVABLE); }));
  ObjectivesController::GuestsObjective->SetGuestsSpawned(2);
  EXPECT_FALSE(LevelController::Closing());
  second.isSmiling = false;
  // Changing the smile tells nobody. Setting the same number once more makes the objective look at
  // its guests again.
  ObjectivesController::GuestsObjective->SetGuestsSpawned(2);
  EXPECT_TRUE(LevelController::Closing());
}

TEST_F(LevelEnds, GuestsOfASecondChanceComeOneByOneUntilTheLevelIsLeft) {
  Begin();
  const auto guests = [] { return engine::AtWork<Guest>::All().size(); };
  ObjectivesController::GuestsObjective->AddGuests(3);
  Wait(1.5f);
  // Three were added but only two are there after a second and a half, so they come at intervals
  // and not all at once.
  EXPECT_EQ(guests(), 2);
  Level().ForceEndGame();
  Reset();
  // Long enough for the third to have come, had leaving the level not called it off.
  Wait(3);
  EXPECT_EQ(guests(), 0);
  TakeComplaints();  // The small hotel has no place where one complains.
}

TEST_F(LevelEnds, TheClockRunsInALevelWhileNobodyHoldsIt) {
  Begin();
  // A reference, so each check below reads the clock as it is at that moment.
  const bool& runs = ObjectivesController::TimeObjective->TimerStarted;
  StageTimer& clock = *StageTimer::Current();
  engine::Component& tutor = engine::SceneObject::Make("Tutor").Add<engine::Canvas>();
  engine::Component& bark = engine::SceneObject::Make("Bark").Add<engine::Canvas>();
  clock.PauseBy(tutor);
  clock.PauseBy(bark);
  // The bark still holds the clock, so it takes more than one letting go to start it.
  clock.UnpauseBy(tutor);
  EXPECT_FALSE(runs);
  bark.Object().DestroyNow();
  // The tutor holds nothing any more. The call makes the clock look again at who still holds it,
  // and the bark no longer exists.
  clock.UnpauseBy(tutor);
  EXPECT_TRUE(runs) << "who is gone cannot hold it any more";

  clock.PauseBy(tutor);
  ObjectivesController::ScoreObjective->SetGoldScore(ObjectivesController::ScoreObjective->CurrentGoal());
  ASSERT_TRUE(LevelController::Closing());
  // Nobody holds the clock now, but the level is closing, and that alone keeps it standing.
  clock.UnpauseBy(tutor);
  EXPECT_FALSE(runs) << "no second is lost once the goal is reached";

  clock.PauseBy(tutor);
  Reset();
  // The clock must still be found when its part of the screen is hidden, or whoever holds it could
  // never let go.
  StageUI::Instance()->Object().SetActive(false);
  ASSERT_EQ(StageTimer::Current(), &clock) << "who holds it can let it go after the level, too";
  clock.UnpauseBy(tutor);
  EXPECT_FALSE(runs) << "no level has begun";
}

TEST_F(LevelEnds, ALevelBeginsAlsoWhenItsGoalsCannotBeTold) {
  Begin(AnyGoal, "<LevelIntroController/>");
  Reset();
  // Without the windows the one that tells the goals cannot be opened, and the level must not wait
  // for it to close.
  std::filesystem::remove(folder + "/windows");  // Only the link to them.
  LevelIntroController::Instance()->StartScene();
  EXPECT_TRUE(Until([] { return LevelController::Playing(); }, 3));
  EXPECT_NE(TakeComplaints().find("ObjectivesWindow"), std::string::npos);
}

TEST_F(LevelEnds, WhoLeavesHasNeitherWonNorLost) {
  Begin("<score><gold>10</gold></score><time_limit>60</time_limit>");
  // More than the goal asks for, so the level would be won if it were not left right after.
  Earn(20);
  Level().ForceEndGame();
  // Runs past the time limit of 60 seconds, so neither the goal nor the clock may still bring an
  // end.
  Wait(61);
  EXPECT_EQ(told, "");
  Reset();
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 0);
  EXPECT_EQ(Progress().FailCount(), 0);

  Play("<score><gold>10</gold></score><time_limit>60</time_limit>");
  // One second before the time is over. The gold comes just in time, and the end that follows the
  // bell must still be a win.
  Wait(59);
  EXPECT_TRUE(Level().IsPlaying());
  Earn(10);
  EXPECT_TRUE(Until([this] { return !told.empty(); }, 10));
  EXPECT_EQ(told, "won ") << "The goal is reached when the time is over.";
}

}  // namespace
}  // namespace Corvane
