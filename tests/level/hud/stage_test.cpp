/*
 * Plays levels on the game's real display without a hotel around it: bubbles with wishes, coins
 * and likes that fly to the score, the clock, the rules and the window with the goals. A test
 * describes a level with Goal, starts it with Prepare, lets guests want something with Ask, passes
 * time with Wait or Frames and settles orders with Pay. A payment reaches the objective at once
 * and the widget when the coins have landed, so the two are checked apart. What is on view is
 * mostly found by its path in the scene, which finds nothing while the object is hidden.
 */
#include <algorithm>
#include <array>

#include "configuration/confs_controller.h"
#include "engine/draw/renderer.h"
#include "engine/scene/template.h"
#include "engine/sound/audio_source.h"
#include "engine/ui/canvas.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "game_types.h"
#include "level/guests/guest.h"
#include "level/hud/bonus.h"
#include "level/hud/canvas_pin.h"
#include "level/hud/guest_bubble.h"
#include "level/hud/score_obj_widget.h"
#include "level/hud/score_script.h"
#include "level/hud/stage_timer.h"
#include "level/hud/stage_ui.h"
#include "level/hud/timer.h"
#include "level/objectives/objectives_controller.h"
#include "level/orders/move_in_order.h"
#include "level/orders/order_asset.h"
#include "level/stations/item_consumer.h"
#include "level/windows/objectives_window.h"
#include "save/game_state.h"
#include "support/engine_test.h"
#include "support/keep_picture.h"
#include "support/texts_fit.h"
#include "values/game_answers.h"
#include "windows/pause_controller.h"
#include "windows/window_manager.h"

namespace Corvane {
namespace {

using engine::Inactive;

/// The game's own display over a bare floor.
class Stage : public engine::EngineTest {
 protected:
  Stage()
      : EngineTest(HOTEL_CONTENT),
        state({{"confs", [](GameState& owner) { return std::make_shared<ConfsController>(owner); }},
               {"pause", [](GameState& owner) { return std::make_shared<PauseController>(owner); }},
               {"objectives", [](GameState& owner) { return std::make_shared<ObjectivesController>(owner); }}}) {
    RegisterGameTypes(engine->types);
    state.Reload();
    ConfsController::Instance()->locks.Remove("ObjectiveTypeLikes");
    engine::SceneObject& eye = engine::SceneObject::Make("MainCamera");
    eye.tag = "MainCamera";
    eye.Add<engine::Camera>().background = {0.85f, 0.65f, 0.45f, 1};
    engine::Camera& camera = engine::SceneObject::Make("UICamera").Add<engine::Camera>();
    // The second camera draws over the picture of the first, which would be wiped out if it
    // cleared.
    camera.clears = false;
    // Copied inactive, so that canvas and display have their camera before they wake up.
    engine::SceneObject& display = engine->assets.Load<engine::Template>("hud/stage")->CopyInactive();
    display.Get<engine::Canvas>()->worldCamera = camera;
    display.Get<StageUI>()->UICamera = camera;
    engine::SceneObject::Make("UICanvas").Add<engine::Canvas>().sortingOrder = 10;
  }
  // The answers outlive the test, so they are put back to their defaults for the next one.
  ~Stage() override { GameAnswers::Get() = GameAnswers(); }

  // Overwrites the settings of the current level, then reloads the objectives so that they take up
  // the new goal, and then shows the display and announces the level. A test may call it again to
  // go on to another level.
  void Prepare(const LevelInfo& level) {
    *ConfsController::Instance()->FindLevelInfo(LevelId()) = level;
    ObjectivesController::Reload();
    StageUI::Instance()->Show(true);
    EventManager::Fire(Level_Prepare{});
    Frames(2);
  }
  /// To the side, when their guest walks away.
  float HowFarCoinsFollow(const Guest& guest) {
    // The coins have to be on view before their place can be measured. A result near 0 means that
    // they stay where they are while the guest goes to -300.
    Frames(10);
    const engine::SceneObject& sum = Only<ScoreScript_Gold>().Object();
    const float before = sum.Position().x;
    guest.Object().SetPosition({-300, 0});
    Frames(10);
    return sum.Position().x - before;
  }
  // The kind of goal is a pointer to a member, so one helper serves coins, likes, smiles and keys.
  // The limit of 110 seconds is what the clock shows as 1:50.
  static LevelInfo Goal(int LevelInfo::IScores::* kind, int goal) {
    LevelInfo level;
    level.scores.*kind = goal;
    level.timeLimit = 110;
    return level;
  }

  /// Someone who wants something.
  template <class Wish = Order>
  std::shared_ptr<Order> Ask(float x, const Order::TimeConfig& patience = {4, 4, 4}) {
    // By default each of the three stages of patience lasts four seconds, so a wish turns at 4 and
    // 8 and expires at 12.
    engine::SceneObject& person = engine::SceneObject::Make("Guest");
    person.SetPosition({x, -200});
    engine::SceneObject::Make("Body", &person).Add<engine::Animator>();
    auto order = std::make_shared<Wish>();
    order->Initialize(person.Add<Guest>(), patience, {}, {}, engine::Sprites::Get().Find("items/drink"),
                      ServantRole::Bellboy);
    order->SetState(Order::State::SERVABLE);
    GuestBubble::Take(order->servant)->Display(order);
    return order;
  }
  // Orders and display advance by the same 0.05 seconds. An order that is not passed in keeps its
  // patience while the display goes on, so guests can be brought to different stages.
  void Wait(const std::vector<std::shared_ptr<Order>>& orders, float seconds) {
    for (; seconds > 0; seconds -= 0.05f) {
      for (const auto& order : orders) order->Update(0.05f);
      Frames(1, 0.05);
    }
  }
  static void Pay(Order& order, int gold, int likes) {
    // The same reward for all three stages, so the sum does not depend on how long the guest has
    // waited.
    order.rewardConfig = {gold, gold, gold};
    order.likesRewardConfig = {likes, likes, likes};
    order.SetState(Order::State::COMPLETE);
  }
  template <class T>
  T& Only() {
    // Also finds what is switched off, but there has to be one: the result is dereferenced
    // unchecked.
    return *engine->scenes.First<T>(Inactive::Include);
  }
  std::string TextAt(const char* path) { return engine->scenes.FindObject(path)->Get<engine::Text>()->Shown(); }

  GameState state;
};

TEST_F(Stage, GuestsShowTheirPatienceAndPayOnce) {
  Prepare(Goal(&LevelInfo::IScores::likesGoal, 10));
  Only<ScoreObjWidget>().ShowIcon();
  const auto calm = Ask(-500), restless = Ask(0), lost = Ask(500);
  // With stages of four seconds, 5 seconds bring one guest into the second stage and 10.5 the
  // other into the third, while the first stays calm.
  Wait({restless}, 5);
  Wait({lost}, 10.5f);
  engine::KeepPicture(engine->renderer.Shot(), "bubbles");

  Pay(*calm, 12, 3);
  EXPECT_EQ(ObjectivesController::ScoreObjective->LikesScore(), 3) << "paid before anything flies";
  // The widget still shows 0, as the likes are on their way to it.
  EXPECT_EQ(Only<ScoreObjWidget>().CurrentScore(), 0);
  // A completed order refuses to be locked: it complains and does not pay a second time.
  calm->SetLocked(true);
  EXPECT_EQ(TakeComplaints(), "Order already has been compleeted \n");
  EXPECT_EQ(ObjectivesController::ScoreObjective->LikesScore(), 3);
  Wait({lost}, 0.6f);
  engine::KeepPicture(engine->renderer.Shot(), "paying");
  Wait({lost}, 2);
  EXPECT_EQ(Only<ScoreObjWidget>().CurrentScore(), 3) << "gold does not count for this goal";
  // 10.5 + 0.6 + 2 seconds are more than the 12 it had.
  EXPECT_EQ(lost->GetState(), Order::State::EXPIRED);

  Pay(*restless, 0, 7);
  Frames(180);
  // 3 from the first guest and 7 from this one reach the goal of 10, which brings up the check
  // mark.
  EXPECT_EQ(TextAt("Score/Numbers/Score"), "10");
  EXPECT_NE(engine->scenes.FindObject("Score/Check"), nullptr);
  // Unlike Only, this looks past what is switched off, so null means that none is on view.
  EXPECT_EQ(engine->scenes.First<GuestBubble>(), nullptr) << "all are back in their pool";
  EXPECT_EQ(engine->scenes.First<ScoreScript>(), nullptr);
}

TEST_F(Stage, ASmileIsLostWhenTheRingTurnsRed) {
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  const auto order = Ask(0);
  const auto* ring = engine->scenes.FindObject("Body/Big/fill")->Get<engine::Image>();
  // The stages change at 4 and 8 seconds: green at 3.5, yellow at 4.5 and red at 8.5.
  Wait({order}, 3.5f);
  EXPECT_EQ(ring->Sprite(), engine::Sprites::Get().Find("hud/ring-green"));
  Wait({order}, 1);
  EXPECT_EQ(ring->Sprite(), engine::Sprites::Get().Find("hud/ring-yellow"));
  EXPECT_FALSE(order->CostsSmile());
  Wait({order}, 4);
  EXPECT_EQ(ring->Sprite(), engine::Sprites::Get().Find("hud/ring-red"));
  EXPECT_TRUE(order->CostsSmile());
  order->Renew();
  Wait({order}, 0.2f);
  EXPECT_FALSE(order->CostsSmile()) << "Who is comforted gets it back.";
}

TEST_F(Stage, ATipForGoingFirstIsReadInLine) {
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  Guest& guest = *Ask(0)->guest;
  auto& tip = engine::SceneObject::Make("Tip", &guest.Object()).Add<Bonus>();
  tip.coins = 60;
  Frames(2);
  // The tip is there from the start, but the bubble shows it just for an order such as the
  // check-in below.
  EXPECT_FALSE(engine->scenes.FindObject("Body/Tip")) << "It is not for a drink.";
  guest.order = engine->assets.Load<OrderAsset>("orders/check-in-calm-sea")->CreateOrder(guest);
  guest.order->SetState(Order::State::SERVABLE);
  GuestBubble::Take(guest.order->servant)->Display(guest.order);
  Frames(2);
  EXPECT_EQ(TextAt("Body/Tip/Coins"), "+60");
  // Switching the tip off counts as losing it: the bubble first marks the coin as lost and later
  // drops the line.
  tip.Object().SetActive(false);
  Frames(2);
  EXPECT_TRUE(engine->scenes.FindObject("Body/Tip/Coin/Lost"));
  Frames(100);
  EXPECT_FALSE(engine->scenes.FindObject("Body/Tip"));
}

TEST_F(Stage, ARingsColourTellsHowFullItIs) {
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  // Stages of uneven length, so that a colour bound to the stage rather than to the filling of the
  // ring would show up as a difference.
  const std::vector orders = {Ask(-300, {5, 8, 14}), Ask(0, {40, 20, 20}), Ask(300, {8, 6, 8, true})};
  const auto bubbles = engine->scenes.All<GuestBubble>();
  ASSERT_EQ(bubbles.size(), orders.size());
  const auto colourAt = [](float fill) {
    return fill > 0.67f ? "hud/ring-green" : fill > 0.34f ? "hud/ring-yellow" : "hud/ring-red";
  };
  // 26 times 0.9 are 23.4 seconds. That takes the first order into its last stage after 13 and
  // outlasts the 22 of the third, while the second stays in its first stage of 40.
  for (int i = 0; i < 26; ++i) {
    Wait(orders, 0.9f);
    for (const auto* bubble : bubbles) {
      // Searched below its own bubble, since three rings share the same path in the scene.
      const auto* ring = bubble->Object().Find("Body/Big/fill")->Get<engine::Image>();
      EXPECT_EQ(ring->Sprite(), engine::Sprites::Get().Find(colourAt(ring->FillAmount()))) << ring->FillAmount();
    }
  }
}

TEST_F(Stage, WishesOfNeighboursPartUntilOneIsGranted) {
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  const std::vector orders = {Ask(0, {40, 20, 20}), Ask(0, {40, 20, 20}), Ask(600, {40, 20, 20})};
  const auto bubbles = engine->scenes.All<GuestBubble>();
  ASSERT_EQ(bubbles.size(), orders.size());
  // How far the bubble stands to the side of the place it is pinned to; 0 means right over it.
  const auto aside = [](const GuestBubble* bubble) {
    return bubble->Object().Position().x - bubble->Get<CanvasPin>()->Target().x;
  };
  const auto way = [&](size_t number) { return aside(bubbles[number]); };
  const float width = bubbles[0]->Object().InterfaceRectangle()->WorldBounds().width;
  Wait(orders, 1);
  std::vector ways = {way(0), way(1), way(2)};
  // Sorted, so that it does not matter which of the two neighbours went left and which went right.
  std::ranges::sort(ways);
  // A quarter of the width to each side parts the two by at least half a bubble.
  EXPECT_LT(ways[0], -width / 4);
  EXPECT_NEAR(ways[1], 0, width / 100) << "Nobody is near the third one.";
  EXPECT_GT(ways[2], width / 4);
  Pay(*orders[0], 10, 0);
  Wait({orders[1], orders[2]}, 1);
  // The bubble that was paid may still be closing, so just the open ones are measured.
  for (const GuestBubble* open : engine->scenes.All<GuestBubble>())
    if (open->IsOpen()) EXPECT_NEAR(aside(open), 0, width / 100) << "Nothing hides it any more.";
}

TEST_F(Stage, SumsPaidAtOnceStandClearOfEachOther) {
  Prepare(Goal(&LevelInfo::IScores::likesGoal, 10));
  // The guests stand 80 apart, less than the 140 a sum needs beside another one, so the sums have
  // to make room.
  for (const auto& order : {Ask(-80), Ask(0), Ask(80)}) Pay(*order, 24, 0);
  Frames(20);
  const auto sums = engine->scenes.All<ScoreScript_Gold>();
  ASSERT_EQ(sums.size(), 3u);
  for (const auto* one : sums)
    for (const auto* other : sums) {
      const engine::Vec3 apart = one->Object().LocalPosition() - other->Object().LocalPosition();
      // Two sums are clear of each other if they are far enough apart in one direction, sideways
      // or in height. Comparing a sum with itself is let through.
      EXPECT_TRUE(one == other || std::abs(apart.x) > 140 || std::abs(apart.y) > 50) << apart.x << " " << apart.y;
    }
}

TEST_F(Stage, ASumStaysWhereItWasEarnedWhenItsCoinHasLanded) {
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  Pay(*Ask(0), 24, 0);
  Frames(5);
  // Measured early, while the coin is still on its way, to compare with the place after it has
  // landed.
  const engine::Vec3 earned = Only<ScoreScript_Gold>().Object().Position();
  Frames(25);
  EXPECT_EQ(Only<ScoreObjWidget>().CurrentScore(), 24);
  const auto* sum = engine->scenes.First<ScoreScript_Gold>();
  ASSERT_TRUE(sum);
  EXPECT_EQ(sum->amountLabel->Shown(), "+24");
  // The widget has counted the coins by now, and the label still stands within 10 of where it
  // appeared.
  EXPECT_LT((sum->Object().Position() - earned).Flat().Length(), 10);
}

TEST_F(Stage, ATipIsSeenBesideTheCoinsWhereItCounts) {
  Prepare(Goal(&LevelInfo::IScores::likesGoal, 50));
  Pay(*Ask(0), 24, 3);
  Frames(30);
  const auto* tip = engine->scenes.First<ScoreScript_Likes>();
  ASSERT_TRUE(tip);
  const engine::Vec3 sum = Only<ScoreScript_Gold>().Object().Position();
  EXPECT_GT((tip->Object().Find("Body/Icon")->Position() - sum).Flat().Length(), 70);
  // Lets the first payment vanish, or its likes would still be found after the next level has
  // begun.
  Frames(120);

  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  Pay(*Ask(0), 24, 3);
  Frames(30);
  // Where coins are the goal, the same payment shows no likes at all.
  EXPECT_EQ(engine->scenes.First<ScoreScript_Likes>(), nullptr);
}

TEST_F(Stage, CoinsMakeRoomForTheFaceOfWhoeverPassesBy) {
  Prepare(Goal(&LevelInfo::IScores::likesGoal, 10));
  Pay(*Ask(0), 24, 0);
  Frames(10);
  const engine::SceneObject& sum = Only<ScoreScript_Gold>().Object();
  const float before = sum.Position().x;
  engine::SceneObject& passer = engine::SceneObject::Make("Passer");
  engine::SceneObject& crown = engine::SceneObject::Make("Crown", &passer);
  // The pin of the passer's bubble tells where the face is; 75 above the sum, the coins would
  // cover it.
  crown.SetPosition(sum.Position() + engine::Vec3(0, 75));
  passer.Add<Character>().bubblePin = crown;
  Frames(20);
  EXPECT_GT(std::abs(sum.Position().x - before), 75) << "They lie on the face.";
}

TEST_F(Stage, CoinsStayWhereSomebodyHasPaidOnTheWayHome) {
  Prepare(Goal(&LevelInfo::IScores::likesGoal, 10));
  const auto order = Ask(0);
  // The flag alone decides here: the guest walks away as in the other tests, but the coins do not
  // go along.
  order->guest->hasCheckedOut = true;
  Pay(*order, 24, 0);
  EXPECT_NEAR(HowFarCoinsFollow(*order->guest), 0, 1);
}

TEST_F(Stage, DoubledCoinsForAKeyStayWhereItWasWanted) {
  struct KeyWish : MoveInOrder {
    // The order needs an asset. This one is a member of the order itself, so it lives as long as
    // the order does.
    KeyWish() { asset = &anySuite; }
    MoveInAsset anySuite;
  };
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  const auto order = Ask<KeyWish>(0);
  order->MakeGolden();
  Pay(*order, 24, 0);
  EXPECT_NEAR(HowFarCoinsFollow(*order->guest), 0, 1);
}

TEST_F(Stage, InACrowdCoinsLieOnTheGiversChest) {
  Prepare(Goal(&LevelInfo::IScores::likesGoal, 10));
  const auto order = Ask(0);
  order->guest->Object().SetPosition({});
  // Ten neighbours in two rows of five take up the room above and beside the guest, so the coins
  // have to go down.
  for (float x = -200; x <= 200; x += 100)
    for (const float y : {40.0f, 140.0f}) {
      engine::SceneObject& neighbour = engine::SceneObject::Make("Neighbour");
      neighbour.SetPosition({x, y});
      neighbour.Add<Character>().bubblePin = neighbour;
    }
  Pay(*order, 24, 0);
  Frames(20);
  EXPECT_LT(Only<ScoreScript_Gold>().Object().Position().y, -100);
}

TEST_F(Stage, WhatIsGivenAtTheEdgeIsSeenWhole) {
  Prepare(Goal(&LevelInfo::IScores::likesGoal, 10));
  const engine::Rect display = StageUI::Instance()->Object().InterfaceRectangle()->WorldBounds();
  // The guests stand right on the borders of the display, so half of a centred sum would be cut
  // off.
  const auto left = Ask(display.Min().x), right = Ask(display.Max().x);
  for (const auto& order : {left, right}) Pay(*order, 24, 0);
  Frames(20);
  const auto sums = engine->scenes.All<ScoreScript_Gold>();
  ASSERT_EQ(sums.size(), 2u);
  constexpr float halfSum = 75;
  // The distance from the middle plus half a sum must stay below half the display, so the outer
  // end of the sum is inside as well.
  for (const auto* sum : sums)
    EXPECT_LT(std::abs(sum->Object().Position().x - display.Center().x) + halfSum, display.width / 2);
}

TEST_F(Stage, ABonusIsSeenWhereItIsEarnedWhoeverHasPaidBefore) {
  Prepare(Goal(&LevelInfo::IScores::likesGoal, 10));
  Pay(*Ask(400), 24, 0);
  // Waits until the payment at 400 is over. A place remembered from it would make the next sum
  // appear on the wrong side.
  Frames(180);
  auto& bonus = engine::SceneObject::Make("Prize").Add<Bonus>();
  bonus.Object().SetPosition({-400, -100});
  bonus.coins = 25;
  bonus.Pay();
  Frames(1);
  EXPECT_NEAR(Only<ScoreScript_Gold>().Object().Position().x, -400, 1);
}

TEST_F(Stage, ABonusCountsForTheGoalAndFliesIntoTheBar) {
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  Only<ScoreObjWidget>().ShowIcon();
  auto& bonus = engine::SceneObject::Make("Prize").Add<Bonus>();
  bonus.Object().SetPosition({-400, -100});
  bonus.coins = 25;
  bonus.Pay();
  // Counted as soon as it is paid, before anything is drawn.
  EXPECT_EQ(ObjectivesController::ScoreObjective->GoldScore(), 25);
  Frames(1);
  ASSERT_TRUE(engine->scenes.First<ScoreScript_Gold>());
  EXPECT_NEAR(engine->scenes.First<ScoreScript_Gold>()->Object().Position().x, -400, 1) << "it pops up over the prize";
  Frames(180);
  EXPECT_EQ(Only<ScoreObjWidget>().CurrentScore(), 25);
}

TEST_F(Stage, WhoeverHelpsThemselvesOrAsksAtThePartyIsSeenToPay) {
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 300));
  engine::SceneObject& person = engine::SceneObject::Make("Guest");
  engine::SceneObject::Make("Body", &person).Add<engine::Animator>();
  const auto order = std::make_shared<Order>();
  order->Initialize(person.Add<Guest>(), {4, 4, 4}, {}, {}, nullptr, ServantRole::Bellboy);
  // This order was never open and has no bubble, so the coins have to start without one.
  Pay(*order, 16, 0);
  Wait({}, 3);
  EXPECT_EQ(Only<ScoreObjWidget>().CurrentScore(), 16);
  const auto late = std::make_shared<Order>();
  late->Initialize(*order->guest, {4, 4, 4}, {}, {}, nullptr, ServantRole::Bellboy);
  // The second order is open but is not displayed in a bubble either; 16 + 12 = 28 arrive in the
  // end.
  late->SetState(Order::State::SERVABLE);
  Pay(*late, 12, 0);
  Wait({}, 3);
  EXPECT_EQ(Only<ScoreObjWidget>().CurrentScore(), 28);
}

TEST_F(Stage, CoinsLandAsTheyWerePaidThoughPayHasChangedMeanwhile) {
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  Only<ScoreObjWidget>().ShowIcon();
  const auto order = Ask(0);
  Pay(*order, 12, 0);
  EXPECT_FALSE(order->isPaidTwice);
  order->isPaidTwice = true;
  Frames(240);
  EXPECT_EQ(Only<ScoreObjWidget>().CurrentScore(), 24);
}

TEST_F(Stage, NothingOfALevelHauntsTheNextOne) {
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  const auto order = Ask(0);
  // This wish is still open when the level ends, so its bubble has to be cleared away with the
  // level.
  Ask(200);
  Pay(*order, 30, 0);
  Frames(70);
  EventManager::Fire(Level_LastOrders{});
  Frames(60);
  // After hiding, it takes some frames until the display is switched off.
  StageUI::Instance()->Hide(false, false);
  Frames(60);
  EXPECT_FALSE(StageUI::Instance()->Object().Active());
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  Frames(60);
  EXPECT_EQ(engine->scenes.First<GuestBubble>(), nullptr);
  Only<ScoreObjWidget>().ShowIcon();
  // The 30 coins of the level before must not be carried over.
  EXPECT_EQ(TextAt("Score/Numbers/Score"), "0");
}

TEST_F(Stage, HandsComeWithALevelAndGoOnceItIsWon) {
  const auto shown = [&] { return engine->scenes.FindObject("Hands/Carrying/Ledge/Slots") != nullptr; };
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  EXPECT_TRUE(shown());
  EventManager::Fire(Level_Complete{});
  Frames(2);
  EXPECT_FALSE(shown());
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  EXPECT_TRUE(shown());
}

TEST_F(Stage, ThePauseButtonIsThereWhileALevelMayGoOn) {
  const auto shown = [&] { return engine->scenes.FindObject("Top/PauseButton") != nullptr; };
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  EventManager::Fire(Level_Closing{false});
  // The flag of the event tells whether the level is won. When it is not, the button stays.
  EXPECT_TRUE(shown()) << "A second chance may follow.";
  EventManager::Fire(Level_Closing{true});
  EXPECT_FALSE(shown());
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  EXPECT_TRUE(shown());
}

TEST_F(Stage, OnceALevelIsWonItsClockAndRulesAreGone) {
  const auto shown = [&] {
    // Counts how many of the two signs are on view: 2 means both, 0 neither.
    return std::ranges::count_if(std::array{"Left/Clock", "Right/NoExpired"},
                                 [&](const char* sign) { return engine->scenes.FindObject(sign) != nullptr; });
  };
  LevelInfo level = Goal(&LevelInfo::IScores::goldGoal, 50);
  level.noExpire = true;
  Prepare(level);
  EventManager::Fire(Level_Closing{false});
  EXPECT_EQ(shown(), 2) << "time was up";
  EventManager::Fire(Level_Closing{true});
  EXPECT_EQ(shown(), 0);
  Prepare(level);
  EXPECT_EQ(shown(), 2);
}

TEST_F(Stage, TheClockTellsWhatIsLeft) {
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  StageTimer& clock = Only<StageTimer>();
  // The comma first sets the clock and then returns the text it shows.
  const auto reads = [&](float seconds) { return clock.SetTimer(seconds), TextAt("Clock/Text"); };
  EXPECT_EQ(TextAt("Clock/Text"), "1:50");
  // Parts of a second are cut off, not rounded: 9.7 reads as 9.
  EXPECT_EQ(reads(9.7f), "0:09");
  EXPECT_FALSE(clock.Get<engine::AudioSource>()->IsPlaying());
  EXPECT_EQ(reads(4.9f), "0:04");
  EXPECT_TRUE(clock.Get<engine::AudioSource>()->IsPlaying()) << "the last seconds are heard";
  EXPECT_EQ(reads(600), "10:00");
  // A negative time changes nothing, so the text of the call before is still there.
  EXPECT_EQ(reads(-1), "10:00");
}

TEST_F(Stage, TheClockRunsOnceMoreInExtraTime) {
  LevelInfo level = Goal(&LevelInfo::IScores::goldGoal, 50);
  level.isGentle = true;
  Prepare(level);
  ITimeObjective& time = *ObjectivesController::TimeObjective;
  const auto& ring = *Only<StageTimer>().Object().Find("Ring")->Get<engine::Image>();
  time.Start();
  // The regular time ends here, but in a gentle level the next update starts extra time instead of
  // closing.
  time.EndNow();
  time.Update();
  EXPECT_EQ(TextAt("Clock/Text"), "0:14");
  // The ring starts again from nearly empty and fills with the part of the extra time that has
  // been waited.
  EXPECT_LT(ring.FillAmount(), 0.1f);
  while (time.PartWaited() < 0.5f) time.Update();
  // No frame passes in the loop above: the updates alone move the time on, and the ring follows
  // them.
  EXPECT_NEAR(ring.FillAmount(), 0.5f, 0.02f);
  ObjectivesController::ScoreObjective->SetGoldScore(5);
  time.Update();
  // Half of the fourteen and some seconds was gone, so about seven were left; the payment raises
  // them to ten.
  EXPECT_EQ(TextAt("Clock/Text"), "0:10") << "Who pays brings seconds.";
}

TEST_F(Stage, TellsHowManyGuestsAreStillToCome) {
  LevelInfo level = Goal(&LevelInfo::IScores::smilesGoal, 2);
  level.guests = 3;
  Prepare(level);
  ObjectivesController::GuestsObjective->SetGuestsSpawned(1);
  Frames(30);
  // The objective already counts the guest as spawned, but the display follows later: 3 - 1 = 2 is
  // read after some more frames.
  EXPECT_EQ(TextAt("Guests/Text"), "3") << "the first one is still in the door";
  Frames(90);
  EXPECT_EQ(TextAt("Guests/Text"), "2");
}

TEST_F(Stage, AHintIsNoGoldenWish) {
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  const auto golden = Ask(0);
  const auto frame = [] { return engine::Scenes::Get().FindObject("goldFrame"); };
  golden->MakeGolden();
  golden->SetLocked(true);
  Frames(1);
  ASSERT_TRUE(frame());
  golden->Cancel();
  Frames(60);
  Interactable& shelf = engine::SceneObject::Make("Shelf").Add<ItemConsumer>();
  // Should the hint be shown in the bubble that held the golden wish, no golden frame may be left
  // on it.
  GuestBubble::Take(ServantRole::Bellboy)->ShowHint(shelf, engine::Sprites::Get().Find("items/drink"));
  Frames(1);
  EXPECT_FALSE(frame());
}

TEST_F(Stage, ATapGoesThroughAWishThatIsBeingGranted) {
  struct Ear : engine::Component, engine::PointerDownHandler {
    void OnPointerDown(engine::PointerEvent&) override { ++taps; }
    int taps = 0;
  };
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  Interactable& shelf = engine::SceneObject::Make("Shelf").Add<ItemConsumer>();
  Interactable& fire = engine::SceneObject::Make("Fire").Add<ItemConsumer>();
  const Ear& heard = shelf.Object().Add<Ear>();
  // Neither object is given a position, so both hints open over the same spot and the one for the
  // fire can cover the shelf.
  for (Interactable* one : {&shelf, &fire})
    GuestBubble::Take(ServantRole::Bellboy)->ShowHint(*one, engine::Sprites::Get().Find("items/drink"));
  Frames(30);
  const auto tap = [&] {
    // Press and release come in separate frames. The count is never reset, so a result of 1 means
    // one tap since the start.
    for (auto kind : {engine::InputEvent::Kind::Press, engine::InputEvent::Kind::Release}) {
      engine->input.Add({.kind = kind, .position = {960, 640}});
      Frames(1);
    }
    return heard.taps;
  };
  EXPECT_EQ(tap(), 0);
  // Switching the fire off grants its wish: its bubble closes, and the tap reaches the shelf even
  // while it does.
  fire.SetEnabled(false);
  EXPECT_EQ(tap(), 1);
}

TEST_F(Stage, TimersFollowTheirPlaceAndCloseByThemselves) {
  Prepare(Goal(&LevelInfo::IScores::goldGoal, 50));
  engine::SceneObject& desk = engine::SceneObject::Make("Desk");
  desk.SetPosition({300, 100});
  Timer& timer = *Timer::Show(desk, 3);
  Frames(90);
  // 90 frames are 1.5 of the 3 seconds, so the ring is half full.
  EXPECT_NEAR(timer.InChildren<engine::Image>()->Object().Parent()->Find("Ring")->Get<engine::Image>()->FillAmount(),
              0.5f, 0.02f);
  engine::Camera& eye = *engine::Camera::Main();
  eye.Object().SetPosition({100, 0});
  // The eye now sees a smaller part of the scene, which makes everything twice as large on the
  // display: (300 - 100) * 2 = 400 to the side and 100 * 2 = 200 up.
  eye.orthographicSize = 270;
  Frames(1);
  EXPECT_NEAR(timer.Object().Position().x, 400, 0.1f);
  EXPECT_NEAR(timer.Object().Position().y, 200, 0.1f);
  Frames(110);
  // With 201 frames its 180 are over, and the timer has switched itself off.
  EXPECT_FALSE(timer.Object().ActiveSelf());
}

TEST_F(Stage, FitsEveryLanguageAndWindow) {
  LevelInfo level = Goal(&LevelInfo::IScores::matchKeyGoal, 12);
  // Goal, rules, guests and a custom goal at once, so that as many texts as possible are on view
  // while they are measured.
  level.noTrash = level.noExpire = level.noBanished = true;
  level.guests = 12;
  level.custom = {"Build", 3};
  Prepare(level);
  for (auto* widget : engine->scenes.All<ObjWidget>()) widget->ShowIcon();
  WindowManager::ShowWindow<ObjectivesWindow>([](ObjectivesWindow& window) { window.Show({}); });
  Frames(60);
  engine::ExpectTextsFit(
      *engine, [&](const std::string& name) { engine::KeepPicture(engine->renderer.Shot(), "stage-" + name); });
}

TEST_F(Stage, GoalsFlyFromTheirWindowToTheDisplay) {
  LevelInfo level = Goal(&LevelInfo::IScores::goldGoal, 280);
  const auto show = [&](const char* picture) {
    Prepare(level);
    // Shared with the callback, which belongs to the window and may be kept longer than this call
    // lasts.
    auto closed = std::make_shared<bool>();
    WindowManager::ShowWindow<ObjectivesWindow>(
        [closed](ObjectivesWindow& window) { window.Show([closed] { *closed = true; }); });
    Frames(30);
    engine::KeepPicture(engine->renderer.Shot(), picture);
    // Starts at half a second because 30 frames have already passed. The limit of ten ends the
    // loop should the window never close.
    float seconds = 0.5f;
    for (; !*closed && seconds < 10; seconds += 1 / 60.0f) Frames(1);
    Frames(2);
    EXPECT_EQ(WindowManager::Instance().CurrentWindow(), nullptr);
    return seconds;
  };
  level.noTrash = level.noExpire = true;
  level.guests = 6;
  const float withLimits = show("goals");
  EXPECT_NE(engine->scenes.FindObject("NoTrash/Icon"), nullptr);
  // This rule was not set, so it has no icon, unlike the one above.
  EXPECT_EQ(engine->scenes.FindObject("NoBanished/Icon"), nullptr);
  EXPECT_EQ(TextAt("Score/Numbers/Goal"), "280");

  level.noTrash = level.noExpire = false;
  const float alone = show("goal-alone");
  // Two rules less make the window close 0.9 seconds earlier, 0.45 for each.
  EXPECT_NEAR(withLimits - alone, 0.9f, 0.05f) << "there is less to read";
  EXPECT_EQ(engine->scenes.FindObject("NoTrash/Icon"), nullptr);
  ConfsController::Instance()->locks.Remove("PlayWindow");
  EXPECT_LT(show("goal-again"), alone - 0.5f) << "the play window has told it";
}

}  // namespace
}  // namespace Corvane
