/*
 * Lets a speaker talk through the shipped bubble templates and checks when the words appear, where
 * they stand and what makes them go. Speeches start either directly at the controller or from
 * behaviour trees written as XML, and both share the same bubbles and the same turn to speak. A
 * bubble can be active and still unseen while it waits for its turn or for a free place, so the
 * tests ask for both. Other characters and the orders of guests take up room that the words have
 * to avoid.
 */
#include <map>
#include <string>
#include <vector>

#include "engine/scene/template.h"
#include "engine/tree/behavior_tree.h"
#include "engine/tree/tree_asset.h"
#include "engine/ui/canvas.h"
#include "engine/walking/walk_shape.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "game_types.h"
#include "hotel/comments/bark_bubble.h"
#include "hotel/comments/bark_controller.h"
#include "hotel/comments/clear_view.h"
#include "hotel/people/person_walker.h"
#include "save/game_state.h"
#include "support/engine_test.h"
#include "support/keep_picture.h"
#include "windows/pause_controller.h"

namespace Corvane {
namespace {

using engine::SceneObject;
using engine::Vec2;
using HideAction = BarkController::HideAction;

/// Somebody who stands in the middle of the hotel, and may speak there.
class Barks : public engine::EngineTest {
 protected:
  // The links come first because the localization and the templates are read through them. The
  // types have to be registered before a template that uses them is loaded.
  Barks() : state({{"pause", [](GameState& owner) { return std::make_shared<PauseController>(owner); }}}) {
    for (std::string shared : {"/barks", "/ui", "/terms", "/sounds"})
      std::filesystem::create_directory_symlink(HOTEL_CONTENT + shared, folder + shared);
    engine->localization.Load();
    RegisterGameTypes(engine->types);
    state.Reload();
    SceneObject& eye = SceneObject::Make("MainCamera");
    eye.tag = "MainCamera";
    eye.Add<engine::Camera>();
    barks = engine->assets.Load<engine::Template>("barks/barks")->Copy().Get<BarkController>();
    barks->Object().Add<ClearView>();
    hint = barks->Object().Find("TapHint");
    Frames(2);
  }
  // `until` is a moment on the engine's clock and not a duration; the default of −1 sets no end.
  // Bubbles are used again, so a reference kept from an earlier call may later belong to other
  // words.
  BarkBubble& Say(HideAction action, bool pause = false, float until = -1) {
    return barks->Play(speaker, "Tutorials/TapToContinue", pause, action, false, until);
  }
  // Press and release arrive in the same frame. The 30 frames after them give a bubble time to
  // close.
  void Tap(Vec2 point) {
    engine->input.Add({.kind = engine::InputEvent::Kind::Press, .position = point});
    engine->input.Add({.kind = engine::InputEvent::Kind::Release, .position = point});
    Frames(30);
  }

  /// The speaker, on a floor as wide as the screen.
  PersonWalker& Stroller() {
    // The floor is made inactive and switched on once it has its corners, so that it does not
    // start as an empty area.
    SceneObject& floor = SceneObject::Make("Floor", nullptr, false);
    floor.Add<engine::WalkArea>().points = {{-900, -100}, {900, -100}, {900, 100}, {-900, 100}};
    floor.SetActive(true);
    auto& walker = speaker.Add<PersonWalker>();
    walker.SetSpeed(100);
    return walker;
  }

  GameState state;
  SceneObject& speaker = SceneObject::Make("Speaker");
  BarkController* barks = nullptr;
  SceneObject* hint = nullptr;
};

TEST_F(Barks, EachTapClosesTheOneThatHasWaitedLongest) {
  BarkBubble* said[] = {&Say(HideAction::TapScreen), &Say(HideAction::TapScreen), &Say(HideAction::TapScreen)};
  // Draws the three bubbles in the order in which they were said: `x` for an active one, `.` for
  // one that has gone.
  const auto up = [&] {
    std::string shown;
    for (BarkBubble* bubble : said) shown += bubble->Object().Active() ? 'x' : '.';
    return shown;
  };
  Frames(30);
  EXPECT_EQ(up(), "xxx");
  EXPECT_TRUE(hint->Active());
  Tap({5, 5});
  EXPECT_EQ(up(), ".xx");
  // One that went by itself waits for no tap any more, also when its bubble speaks again.
  said[1]->Hide();
  Frames(30);
  EXPECT_EQ(up(), "..x");
  // The bubble closed by the first tap speaks again, now without waiting for a tap. The next tap
  // must therefore pass it over and close the third, though it comes first in the row.
  EXPECT_EQ(&Say(HideAction::None), said[0]);
  Tap({5, 5});
  EXPECT_EQ(up(), "x..");
  EXPECT_FALSE(hint->Active());
  // With no one waiting, nothing may be left on the screen that would catch a tap meant for the
  // game.
  EXPECT_FALSE(engine->events.Raycast({5, 5}));
}

TEST_F(Barks, ItsTimeEndsAlsoWhileItStopsTheGame) {
  const auto until = float(engine->clock.Time()) + 1;
  // Both have the same end, but the second one stops the game. It must go on time all the same, or
  // the pause would never be lifted.
  BarkBubble &plain = Say(HideAction::TapBark, false, until), &pausing = Say(HideAction::TapBark, true, until);
  Frames(30);
  EXPECT_TRUE(PauseController::Instance()->IsPaused());
  EXPECT_TRUE(pausing.Object().Active());
  Frames(60);
  EXPECT_FALSE(pausing.Object().Active());
  EXPECT_FALSE(PauseController::Instance()->IsPaused());
  // The pause held up the plain one's time, so it is given longer.
  Frames(80);
  EXPECT_FALSE(plain.Object().Active());
}

TEST_F(Barks, StaysOnTheScreen) {
  const engine::Rect screen = barks->Object().InterfaceRectangle()->WorldBounds();
  const SceneObject& frame = *Say(HideAction::None).Object().Find("Speech/Frame");
  // Four places far outside the screen and one near its left edge, where part of the words would
  // stick out.
  for (Vec2 corner : {Vec2{-2000, -2000}, {2000, -2000}, {-2000, 2000}, {2000, 2000}, {-860, 0}}) {
    speaker.SetPosition(engine::Vec3(corner));
    Frames(40);
    const engine::Rect seen = frame.InterfaceRectangle()->WorldBounds();
    EXPECT_GE(seen.Min().x, screen.Min().x - 0.1f);
    EXPECT_GE(seen.Min().y, screen.Min().y - 0.1f);
    EXPECT_LE(seen.Max().x, screen.Max().x + 0.1f);
    EXPECT_LE(seen.Max().y, screen.Max().y + 0.1f);
  }
  engine::KeepPicture(engine->renderer.Shot(), "bark");
}

TEST_F(Barks, MakesRoomForWhatHangsOverOthers) {
  // The fixture's controller goes first, so that the one with the orders is the only one.
  barks->Object().DestroyNow();
  File("orders.xml", R"(<object template="barks/barks"><ClearView wishes="Orders"/>
    <object name="Orders" rect="fill"><object name="Order" rect="center 150 100 148 174"><object name="Wish" rect="fill"><Image/></object></object></object></object>)");
  barks = engine->assets.Load<engine::Template>("orders")->Copy().Get<BarkController>();
  SceneObject& order = *barks->Object().Find("Orders/Order");
  SceneObject& bubble = Say(HideAction::None).Object();
  const SceneObject& frame = *bubble.Find("Speech/Frame");
  // Waits before it compares, since the words need time to appear or to change sides.
  const auto covered = [&] {
    Frames(90);
    return frame.InterfaceRectangle()->WorldBounds().Overlaps(order.InterfaceRectangle()->WorldBounds());
  };
  EXPECT_FALSE(covered());
  order.InterfaceRectangle()->SetAnchoredPosition({-150, 100});
  EXPECT_FALSE(covered()) << "It came to the other side.";
  // An hourglass over the speaker is too wide to pass, so the next words come beside the face.
  order.InterfaceRectangle()->SetAnchoredPosition({0, 50});
  order.InterfaceRectangle()->SetSizeDelta({300, 96});
  Frames(30);
  EXPECT_FALSE(bubble.Active());
  // The bubble that gave way is taken again for the new words, so `bubble` and `frame` stay valid
  // for the checks below.
  EXPECT_EQ(&Say(HideAction::None).Object(), &bubble);
  EXPECT_FALSE(covered());
  EXPECT_TRUE(bubble.Get<BarkBubble>()->IsSeen());
  // Orders all around leave no room, so the words go, and nothing more is said until one of those has gone.
  order.InterfaceRectangle()->SetAnchoredPosition({});
  order.InterfaceRectangle()->SetSizeDelta({1500, 400});
  Frames(30);
  EXPECT_FALSE(bubble.Active());
  BarkBubble& advice = Say(HideAction::None);
  // Even words that may jump the queue do not appear over an order.
  advice.comesAtOnce = true;
  Frames(90);
  EXPECT_FALSE(advice.IsSeen());
  // The order keeps its place and size and only its picture goes, so it is the picture that
  // counts.
  order.Find("Wish")->SetActive(false);
  Frames(30);
  EXPECT_TRUE(advice.IsSeen()) << "What is not drawn hides nothing.";
}

TEST_F(Barks, OneSpeaksAtATime) {
  BarkBubble &first = Say(HideAction::None), &second = Say(HideAction::None);
  Frames(60);
  EXPECT_TRUE(first.IsSeen());
  EXPECT_FALSE(second.IsSeen());
  first.Hide();
  // Eight frames are too few for the first one to fade out, and the turn passes on only after
  // that.
  Frames(8);
  EXPECT_FALSE(second.IsSeen()) << "The other has not quite gone.";
  Frames(52);
  EXPECT_TRUE(second.IsSeen()) << "It waited.";
  const BarkBubble& late = Say(HideAction::None);
  BarkBubble& advice = Say(HideAction::None);
  // Set after the call but before the next frame, so it counts when the next speaker is chosen.
  advice.comesAtOnce = true;
  Frames(60);
  EXPECT_TRUE(second.IsSeen()) << "Nobody is cut short.";
  second.Hide();
  Frames(60);
  EXPECT_TRUE(advice.IsSeen()) << "It matters more than who came before.";
  EXPECT_FALSE(late.IsSeen());
  // `late` has now waited for 240 frames in all, through the end of `second` and the whole of
  // `advice`, and is given up without having been seen.
  Frames(120);
  EXPECT_TRUE(advice.IsSeen());
  EXPECT_FALSE(late.Object().Active()) << "Nobody would know any more what it is about.";
  EventManager::Fire(Level_End{});
  Frames(60);
  EXPECT_FALSE(advice.Object().Active()) << "It would hang on in the menu.";
}

TEST_F(Barks, WhatIsTakenBackBeforeItIsReadGoes) {
  BarkBubble &before = Say(HideAction::None), &bubble = Say(HideAction::None);
  Frames(30);
  // Hidden while it still waits for its turn. Three frames later the turn becomes free, and it
  // must not take it: a bubble that is on its way out and speaks at the same time would block all
  // others.
  bubble.Hide();
  Frames(3);
  before.Object().SetActive(false);
  Frames(60);
  EXPECT_FALSE(bubble.Object().Active()) << "Nobody else could ever speak again.";
}

TEST_F(Barks, NothingComesBetweenAQuestionAndItsAnswer) {
  File("joke.xml", R"(<tree><Bark locale="Tutorials/Clean" time="0.1" pause="false" asks="true"/>
    <Bark locale="Tutorials/Bring" time="0.1" pause="false" answers="true"/></tree>)");
  auto& tree = speaker.Add<engine::BehaviorTree>();
  tree.SetTree(engine->assets.Load<engine::TreeAsset>("joke"));
  tree.Run();
  std::map<std::string, int> frames;
  std::vector<std::string> heard;
  for (int frame = 0; frame < 300; ++frame) {
    // Comes in the middle of the question and asks to go first. It still has to wait until the
    // answer is over, so its term is expected last.
    if (frame == 30) Say(HideAction::None).comesAtOnce = true;
    Frames(1);
    for (const auto& one : barks->Object().Children()) {
      const auto* bubble = one->Active() ? one->Get<BarkBubble>() : nullptr;
      // Counts the frames in which each text can be seen and notes the text the first time, which
      // gives both the order and the duration.
      if (bubble && bubble->IsSeen() && frames[bubble->Term()]++ == 0) heard.push_back(bubble->Term());
    }
  }
  EXPECT_EQ(heard, (std::vector<std::string>{"Tutorials/Clean", "Tutorials/Bring", "Tutorials/TapToContinue"}));
  // The tree asks for a time of 0.1, but words stay up long enough to be read.
  EXPECT_GT(frames["Tutorials/Clean"], 60) << "Nobody reads that fast.";
}

TEST_F(Barks, HidesNoFaceThatItCanSpare) {
  File("neighbour.xml", R"(<object><Character bubblePin="Pin"/><object name="Pin"/></object>)");
  SceneObject& neighbour = engine->assets.Load<engine::Template>("neighbour")->Copy();
  for (float side : {130.0f, -130.0f}) {
    neighbour.SetPosition({side, 200, 0});
    SceneObject& bubble = Say(HideAction::None).Object();
    Frames(30);
    const float aside = bubble.Find("Speech/Frame")->Position().x - bubble.Position().x;
    // Tests the side and hardly the distance: with the neighbour at 130 the product falls below
    // −50 as soon as the frame lies 0.4 to the left.
    EXPECT_LT(aside * side, -50) << "It begins or ends over the head, away from the neighbour.";
    // Frees the turn for the next round, which speaks with the neighbour on the other side.
    bubble.SetActive(false);
  }
  neighbour.SetPosition({900, 160, 0});
  BarkBubble& advice = Say(HideAction::None);
  advice.comesAtOnce = true;
  const auto aside = [&] { return advice.Object().Find("Speech/Frame")->Position().x - advice.Object().Position().x; };
  Frames(60);
  // With the neighbour far away the words stand straight above the speaker.
  EXPECT_NEAR(aside(), 0, 1);
  neighbour.SetPosition({100, 145, 0});
  Frames(60);
  EXPECT_LT(aside(), -50) << "Somebody came right under it.";
}

TEST_F(Barks, NotEvenAdviceIsWorthAFace) {
  File("neighbour.xml", R"(<object><Character bubblePin="Pin"/><object name="Pin"/></object>)");
  // Sixteen columns in two rows make 32 faces, which leave no free place around the speaker.
  for (float x = -600; x <= 600; x += 80)
    for (float y : {40.0f, 160.0f}) engine->assets.Load<engine::Template>("neighbour")->Copy().SetPosition({x, y, 0});
  BarkBubble& advice = Say(HideAction::None);
  advice.comesAtOnce = true;
  // Long enough for the words to be given up without having been seen once.
  Frames(170);
  EXPECT_FALSE(advice.WasSeen());
  EXPECT_FALSE(advice.Object().Active()) << "By now it comes too late.";
}

TEST_F(Barks, WordsThatComeToHideFacesGoOnceTheyAreRead) {
  File("neighbour.xml", R"(<object><Character bubblePin="Pin"/><object name="Pin"/></object>)");
  File("speech.xml", R"(<tree><Bark locale="Tutorials/TapToContinue" pause="false" time="9"/></tree>)");
  auto& tree = speaker.Add<engine::BehaviorTree>();
  tree.SetTree(engine->assets.Load<engine::TreeAsset>("speech"));
  tree.Run();
  // By now the words have been up long enough to be read. The time of 9 is far from over, so it is
  // the faces that end them.
  Frames(120);
  EXPECT_TRUE(barks->IsSomebodySpeaking());
  for (float x = -600; x <= 600; x += 80)
    for (float y : {40.0f, 160.0f}) engine->assets.Load<engine::Template>("neighbour")->Copy().SetPosition({x, y, 0});
  Frames(30);
  EXPECT_FALSE(barks->IsSomebodySpeaking());
}

TEST_F(Barks, StaysWithWhoeverSpeaks) {
  File("behind.xml", R"(<object><Character bubblePin="Pin"/><object name="Pin"/></object>)");
  // Stands right above the speaker's head, where the words would otherwise go.
  engine->assets.Load<engine::Template>("behind")->Copy().SetPosition({0, 180, 0});
  SceneObject& bubble = Say(HideAction::None).Object();
  Frames(30);
  const engine::Rect frame = bubble.Get<BarkBubble>()->Frame();
  const SceneObject& tip = *bubble.Find("Speech/Tip");
  const Vec2 head = bubble.Position().Flat();
  // So the words move to the right of the face, with their left edge between 45 and 110 away from
  // it and their tip turned towards it.
  EXPECT_LT(frame.Max().y, head.y) << "Above somebody who stands behind they would seem to be theirs.";
  EXPECT_GT(frame.x, head.x + 45);
  EXPECT_LT(frame.x, head.x + 110);
  EXPECT_TRUE(frame.Contains(tip.Position().Flat()));
  EXPECT_EQ(tip.LocalRotation(), -90) << "It points at the face.";
  speaker.SetActive(false);
  Frames(30);
  EXPECT_FALSE(bubble.Active()) << "Nobody is left who says it.";
}

TEST_F(Barks, NobodyChatsWhileOthersSpeak) {
  File("chat.xml", R"(<tree><variable name="said" type="int"/><Bark locale="Tutorials/Clean" time="1" pause="false"/>
    <Set variable="$said" to="1"/><Bark locale="Tutorials/Bring" time="1" pause="false" advises="true"/></tree>)");
  BarkBubble& first = Say(HideAction::None);
  Frames(30);
  auto& tree = speaker.Add<engine::BehaviorTree>();
  tree.SetTree(engine->assets.Load<engine::TreeAsset>("chat"));
  tree.Run();
  Frames(10);
  // The first bark is skipped because somebody else is speaking: its time of 1 cannot have passed
  // in ten frames. The second one advises and so waits for its turn.
  EXPECT_EQ(tree.Variables().Read<int>("said"), 1) << "Life goes on without it.";
  first.Hide();
  Frames(60);
  EXPECT_TRUE(barks->IsSomebodySpeaking()) << "Advice has waited.";
}

TEST_F(Barks, UnreadWordsGoToTheOtherSideOfTheFace) {
  File("neighbour.xml", R"(<object><Character bubblePin="Pin"/><object name="Pin"/></object>)");
  const auto comes = [&](Vec2 to) {
    engine->assets.Load<engine::Template>("neighbour")->Copy().SetPosition(engine::Vec3(to));
  };
  comes({0, 180});
  const BarkBubble& bubble = Say(HideAction::None);
  Frames(10);
  const engine::Rect before = bubble.Frame();
  // Puts the second neighbour where the words are now. The first one still blocks the place above
  // the head, so the other side is what remains.
  comes(before.Center() - bubble.Object().Position().Flat() + Vec2{0, 75});
  Frames(10);
  // They move without going away first, because nobody has had time to read them yet.
  EXPECT_TRUE(bubble.IsSeen());
  EXPECT_FALSE(bubble.Frame().Overlaps(before));
}

TEST_F(Barks, NobodyWalksIntoTheirOwnWords) {
  File("behind.xml", R"(<object><Character bubblePin="Pin"/><object name="Pin"/></object>)");
  SceneObject& behind = engine->assets.Load<engine::Template>("behind")->Copy();
  PersonWalker& walker = Stroller();
  for (float side : {1.0f, -1.0f}) {
    walker.SetDestination(engine::Vec3(side * 800, 0), nullptr);
    Frames(20);
    // Keeps the place above the head taken, so that the words have to choose a side.
    behind.SetPosition(speaker.Position() + engine::Vec3(0, 180));
    BarkBubble& bubble = Say(HideAction::None);
    Frames(30);
    // The sign of `side` is the direction of the walk. The product is negative when the words
    // trail behind, whichever way the speaker goes.
    EXPECT_LT((bubble.Frame().Center().x - bubble.Object().Position().x) * side, -45);
    bubble.Object().SetActive(false);
  }
}

TEST_F(Barks, WhoeverRunsSpeaksOnceThere) {
  PersonWalker& runner = Stroller();
  runner.SetSpeed(400);
  runner.SetDestination(engine::Vec3(600, 0), nullptr);
  Frames(20);
  const BarkBubble& bubble = Say(HideAction::None);
  // After 50 frames the runner is still on the way: 600 at a speed of 400 takes 1.5 of the clock's
  // units. The words stay active but unseen until the arrival.
  Frames(30);
  EXPECT_FALSE(bubble.WasSeen()) << "Nobody could read it.";
  Frames(90);
  EXPECT_TRUE(bubble.IsSeen());
}

TEST_F(Barks, WhoWalksTakesWordsAlongBelowOtherFaces) {
  File("neighbour.xml", R"(<object><Character bubblePin="Pin"/><object name="Pin"/></object>)");
  Stroller().SetDestination(engine::Vec3(800, 0), nullptr);
  Frames(20);
  BarkBubble& advice = Say(HideAction::None);
  advice.comesAtOnce = true;
  Frames(20);
  // Compares the lower edge of the frame with the point at which the bubble is pinned.
  const auto isOverHead = [&] { return advice.Frame().y > advice.Object().Position().y; };
  EXPECT_TRUE(isOverHead());
  // Eleven faces in a single row above the speaker. Unlike two rows they leave the place below
  // free, so the words move there instead of going.
  for (float x = -400; x <= 400; x += 80)
    engine->assets.Load<engine::Template>("neighbour")->Copy().SetPosition(speaker.Position() + engine::Vec3(x, 160));
  Frames(60);
  EXPECT_FALSE(isOverHead());
  // Below the faces they also keep behind the walker, who goes to the right.
  EXPECT_LT(advice.Frame().Max().x, advice.Object().Position().x);
  EXPECT_TRUE(advice.IsSeen());
}

TEST_F(Barks, ABehaviourLetsSomebodyElseSpeak) {
  File("person.xml", R"(<object><Character bubblePin="Mouth"/><BehaviorTree name="Logic" runsByItself="false"/>
    <object name="Mouth" position="300 200"/></object>)");
  File("asks.xml", R"(<tree><variable name="other" type="object"/>
    <DirectedBark character="$other" locale="Tutorials/TapToContinue" pause="false" time="1"/></tree>)");
  SceneObject& other = engine->assets.Load<engine::Template>("person")->Copy();
  auto& tree = speaker.Add<engine::BehaviorTree>();
  tree.SetTree(engine->assets.Load<engine::TreeAsset>("asks"));
  // The variable comes with the tree, so it can be filled only after `SetTree`, and it has to be
  // filled before `Run`, as the bark asks for it.
  tree.Variables().Set("other", other);
  tree.Run();
  Frames(30);
  const auto* said = barks->Object().InChildren<BarkBubble>();
  ASSERT_TRUE(said);
  // The words hang at the pin of the character who was named and not at the speaker who runs the
  // tree.
  EXPECT_EQ(said->Object().Position(), engine::Camera::Main()->WorldToScreen(other.Find("Mouth")->Position()));
  // Somebody who leaves takes nobody's time.
  other.Destroy();
  Frames(60);
  EXPECT_EQ(tree.Status(), engine::TaskStatus::Success);
}

TEST_F(Barks, ABehaviourWaitsForItsBarkToEnd) {
  File("speech.xml", R"(<tree><variable name="said" type="int"/>
    <Bark locale="Tutorials/TapToContinue" time="1"/> <Set variable="$said" to="1"/>
    <Bark locale="Tutorials/TapToContinue"/> <Set variable="$said" to="2"/></tree>)");
  auto& tree = speaker.Add<engine::BehaviorTree>();
  tree.SetTree(engine->assets.Load<engine::TreeAsset>("speech"));
  tree.Run();
  Frames(50);
  // The variable shows how far the tree has come: while the first bark is up, the step after it
  // has not run.
  EXPECT_EQ(tree.Variables().Read<int>("said"), 0);
  Frames(60);
  EXPECT_EQ(tree.Variables().Read<int>("said"), 1);
  Frames(120);
  // The second bark has no time of its own, so waiting does not end it; the tap below does.
  EXPECT_EQ(tree.Variables().Read<int>("said"), 1);
  Tap({5, 5});
  EXPECT_EQ(tree.Variables().Read<int>("said"), 2);
}

TEST_F(Barks, TheBellOfAWonLevelEndsAllSpeeches) {
  File("toast.xml", R"(<tree><variable name="said" type="int"/>
    <Bark locale="Tutorials/TapToContinue" time="9" pause="false"/>
    <Bark locale="Tutorials/TapToContinue" time="9" pause="false"/> <Set variable="$said" to="1"/></tree>)");
  auto& tree = speaker.Add<engine::BehaviorTree>();
  tree.SetTree(engine->assets.Load<engine::TreeAsset>("toast"));
  tree.Run();
  Frames(30);
  EXPECT_TRUE(barks->IsSomebodySpeaking());
  // Both barks ask for a time of 9, so neither can end by itself within this test.
  EventManager::Fire(Level_Closing{true});
  Frames(60);
  EXPECT_FALSE(barks->IsSomebodySpeaking()) << "Neither does the next one begin.";
  // The second bark is passed over instead of holding up the tree, which runs on to its last step.
  EXPECT_EQ(tree.Variables().Read<int>("said"), 1) << "Whoever was speaking goes on with life.";
}

}  // namespace
}  // namespace Corvane
