/*
 * Feeds made-up pointer and key input into the engine, one event to a frame, and compares what the
 * handlers wrote down with the expected order. Ear and Pulled write into one shared string, so the
 * order between different objects shows as well; Mouse keeps its own. Do adds an event and runs
 * the frame that delivers it, and Heard hands the string over and empties it for the next step.
 * Things are boxes 100 wide, and the one with the lower y is in front.
 */
#include "engine/input/event_system.h"

#include "engine/collision/collider.h"
#include "support/engine_test.h"

namespace engine {

/// Hears of everything, and writes it down by the object's name.
class Ear : public Component,
            public PointerDownHandler,
            public PointerUpHandler,
            public PointerClickHandler,
            public PointerEnterHandler,
            public PointerExitHandler {
 public:
  static void Describe(Type<Ear>&) {}
  // Shared by all ears, and so kept from one test to the next unless the fixture's constructor
  // clears it.
  static inline std::string heard;
  void Note(const char* what) { heard += Object().Name() + " " + what + ", "; }

  void OnPointerDown(PointerEvent&) override {
    // Written down first, because onDown may destroy the object whose name Note reads.
    Note("down");
    if (onDown) onDown();
  }
  void OnPointerUp(PointerEvent&) override { Note("up"); }
  void OnPointerClick(PointerEvent&) override { Note("click"); }
  void OnPointerEnter(PointerEvent&) override { Note("enter"); }
  void OnPointerExit(PointerEvent&) override { Note("exit"); }

  std::function<void()> onDown;
};

class Pulled : public Component, public DragHandler {
 public:
  static void Describe(Type<Pulled>&) {}
  void OnBeginDrag(PointerEvent&) override { Ear::heard += "begin, "; }
  // Adds up the deltas, so the sum shows which moves counted as part of the drag.
  void OnDrag(PointerEvent& event) override { way += event.delta; }
  void OnEndDrag(PointerEvent&) override { Ear::heard += "end, "; }
  Vec2 way;
};

class Mouse : public Component, public MouseMessageHandler {
 public:
  static void Describe(Type<Mouse>&) {}
  // The message's number picks its letter, so the letters must stay in the order of the enum's
  // values.
  void OnMouseMessage(MouseMessage message) override { heard += "PDCREOL"[int(message)]; }
  std::string heard;
};

class EventSystemTest : public EngineTest {
 protected:
  EventSystemTest() {
    SceneObject& eye = SceneObject::Make("Eye");
    // With the eye here, a place in the world and its place on the screen have the same numbers,
    // and tests use one for the other.
    eye.SetPosition({960, 540});
    eye.Add<Camera>();
    Ear::heard.clear();
  }

  /// A box of 100 × 100 units, which are pixels here.
  SceneObject& Thing(const char* name, Vec2 at, SceneObject* parent = nullptr) {
    SceneObject& thing = SceneObject::Make(name, parent);
    thing.SetPosition(Vec3(at));
    thing.Add<BoxCollider>();
    return thing;
  }
  void Do(InputEvent::Kind kind, Vec2 at, int pointer = PointerEvent::Mouse) {
    engine->input.Add({.kind = kind, .pointer = pointer, .position = at});
    Frames(1);
  }
  std::string Heard() { return std::exchange(Ear::heard, ""); }
  using Kind = InputEvent::Kind;
};

TEST_F(EventSystemTest, TheFrontOneIsTappedAndItsNearestHandlerHears) {
  SceneObject& back = Thing("Back", {500, 520});
  back.Add<Ear>();
  SceneObject& front = Thing("Front", {500, 500});
  front.Add<Ear>();
  SceneObject& hat = Thing("Hat", {500, 560}, &front);
  // Its circle covers the places tapped below, and its y of 400 puts it in front of the others. It
  // has no handler, so events pass it by.
  Thing("Passer", {500, 400}).Add<CircleCollider>().SetRadius(400);

  Do(Kind::Press, {500, 500}, 0);
  Do(Kind::Release, {500, 500}, 0);
  EXPECT_EQ(Heard(), "Front enter, Front down, Front up, Front click, Front exit, ");

  // What nobody hears of is no obstacle, and a part without handlers belongs to the one above it.
  ASSERT_EQ(engine->events.Raycast({500, 600}).object, &hat);
  hat.SetActive(false);
  // A disabled handler no longer counts, so the ray goes on to Back.
  front.Get<Ear>()->SetEnabled(false);
  EXPECT_EQ(engine->events.Raycast({500, 500}).object, &back);
  EXPECT_TRUE(engine->events.RaycastAll({1500, 500}).empty());
}

TEST_F(EventSystemTest, WhatIsAlsoInFrontIsNotBehind) {
  SceneObject &around = SceneObject::Make("Around"), &between = Thing("Between", {500, 500});
  around.Add<Ear>();
  between.Add<Ear>();
  Thing("Front", {500, 480}, &around);
  Thing("Back", {500, 520}, &around);
  Frames(1);
  // All three boxes contain y = 500, in the order Front, Between, Back. Front and Back both lead
  // to Around's handler. Behind Between there is only Back, whose handler is also in front, so the
  // second answer is null.
  EXPECT_EQ(engine->events.HandlerBehind<PointerDownHandler>(around, {500, 500}), &between);
  EXPECT_EQ(engine->events.HandlerBehind<PointerDownHandler>(between, {500, 500}), nullptr);
}

TEST_F(EventSystemTest, APressThatSlidesAwayIsNoClick) {
  Thing("A", {500, 500}).Add<Ear>();
  Do(Kind::Press, {500, 500}, 0);
  Do(Kind::Move, {900, 500}, 0);
  Do(Kind::Release, {900, 500}, 0);
  EXPECT_EQ(Heard(), "A enter, A down, A exit, A up, ");

  // Within the object too, once it was far enough to have moved the view.
  Do(Kind::Press, {460, 500}, 0);
  // 80 pixels on, yet still inside the box, which spans 450 to 550.
  Do(Kind::Move, {540, 500}, 0);
  Do(Kind::Release, {540, 500}, 0);
  EXPECT_EQ(Heard().find("click"), std::string::npos);
}

TEST_F(EventSystemTest, ADragGoesToWhoTakesDrags) {
  SceneObject& list = Thing("List", {500, 500});
  Pulled& pulled = list.Add<Pulled>();
  Thing("Row", {500, 500}, &list).Add<Ear>();
  Do(Kind::Press, {500, 500}, 0);
  // Five pixels are too few for a drag, so neither begin nor end is heard yet.
  Do(Kind::Move, {500, 505}, 0);
  EXPECT_EQ(Heard(), "Row enter, Row down, ");
  // Now 30 pixels from the press, the drag begins: Row gets its up first and no click, and List
  // takes over.
  Do(Kind::Move, {500, 530}, 0);
  Do(Kind::Move, {500, 540}, 0);
  Do(Kind::Release, {500, 540}, 0);
  EXPECT_EQ(Heard(), "Row up, begin, end, Row exit, ");
  // The five pixels before the drag are left out: 505 to 530 gives 25, and 530 to 540 gives 10
  // more.
  EXPECT_EQ(pulled.way, Vec2(0, 35));
}

TEST_F(EventSystemTest, TargetsMayDieOrTouchesGoOffBetweenDownAndClick) {
  SceneObject& one = Thing("One", {500, 500});
  // Destroys the object inside its own handler, while the event is still being delivered. Neither
  // up, click nor exit may reach it afterwards.
  one.Add<Ear>().onDown = [&] { one.DestroyNow(); };
  Do(Kind::Press, {500, 500});
  Do(Kind::Release, {500, 500});
  EXPECT_EQ(Heard(), "One enter, One down, ");

  Thing("Two", {500, 500}).Add<Ear>();
  Do(Kind::Press, {500, 500});
  // Switching events off ends the press in the next frame with up and exit, but without a click.
  // The later release finds no press to finish, and only the enter is new.
  engine->events.enabled = false;
  Frames(1);
  EXPECT_EQ(Heard(), "Two enter, Two down, Two up, Two exit, ");
  engine->events.enabled = true;
  Do(Kind::Release, {500, 500});
  EXPECT_EQ(Heard(), "Two enter, ");
}

TEST_F(EventSystemTest, CodeTapsLikeAFinger) {
  SceneObject& one = Thing("One", {500, 500});
  one.Add<Ear>();
  SceneObject& label = SceneObject::Make("Label", &one);
  PointerEvent event{.position = {1, 2}};
  // Send climbs from the label to the nearest object that handles the event and returns it, or
  // null if there is none. SendTo asks just the object it is given.
  EXPECT_EQ(EventSystem::Send(&label, &PointerDownHandler::OnPointerDown, event), &one);
  EXPECT_FALSE(EventSystem::SendTo(label, &PointerClickHandler::OnPointerClick, event));
  EXPECT_TRUE(EventSystem::SendTo(one, &PointerClickHandler::OnPointerClick, event));
  EXPECT_EQ(EventSystem::Send(&label, &ScrollHandler::OnScroll, event), nullptr);
  EXPECT_EQ(Heard(), "One down, One click, ");
}

TEST_F(EventSystemTest, ACollidersObjectHearsTheMouse) {
  Mouse& mouse = Thing("Blocker", {500, 500}).Add<Mouse>();
  // Spans y 480 to 580, so it lies under the pointer too, but further back than the blocker.
  SceneObject& behind = Thing("Behind", {500, 530});
  behind.Add<Ear>();
  Do(Kind::Move, {500, 500});
  Do(Kind::Press, {500, 500});
  Do(Kind::Move, {510, 500});
  Do(Kind::Release, {510, 500});
  Do(Kind::Move, {900, 500});
  // One piece for each call of Do: entering, pressing, moving while held, releasing and leaving.
  // The move of 10 pixels stays on the box, so the release still brings a C, before the R.
  EXPECT_EQ(mouse.heard,
            "EO"
            "PO"
            "DO"
            "CRO"
            "L");
  EXPECT_EQ(Heard(), "") << "It hides what lies behind it.";
}

TEST_F(EventSystemTest, FingersAndKeysOfOneFrame) {
  Input& input = engine->input;
  Do(Kind::Press, {10, 10}, 0);
  EXPECT_TRUE(input.Pressed(PointerButton::Left)) << "The first finger is the mouse too.";
  Do(Kind::Press, {50, 10}, 1);
  ASSERT_EQ(input.Touches().size(), 2u);
  // The first finger had no event in this frame.
  EXPECT_EQ(input.Touches()[0].phase, Touch::Phase::Stationary);
  EXPECT_EQ(input.Touches()[1].phase, Touch::Phase::Began);
  Do(Kind::Release, {10, 10}, 0);
  EXPECT_EQ(input.Touches()[0].phase, Touch::Phase::Ended);
  Do(Kind::Release, {50, 10}, 1);
  // A lifted finger stays listed as Ended for the frame of its release, so the list is empty one
  // frame later.
  Frames(1);
  EXPECT_TRUE(input.Touches().empty());

  input.multiTouch = false;
  Do(Kind::Press, {10, 10}, 0);
  Do(Kind::Press, {50, 10}, 1);
  Do(Kind::Release, {10, 10}, 0);
  // The second finger came down while the first held the single place. It is not taken up later,
  // even though the first has left.
  Do(Kind::Move, {60, 10}, 1);
  EXPECT_TRUE(input.Touches().empty()) << "It came while only one counted.";

  input.Add({.kind = Kind::KeyDown, .key = Key::Escape});
  Frames(1);
  EXPECT_TRUE(input.Pressed(Key::Escape) && input.Held(Key::Escape));
  input.ReleaseAll();
  Frames(1);
  EXPECT_TRUE(input.Released(Key::Escape) && !input.Held(Key::Escape));
}

}  // namespace engine
