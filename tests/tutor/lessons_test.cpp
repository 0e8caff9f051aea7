/*
 * Runs small behavior trees, written as XML in each test, against a level and watches what the
 * tutorial tasks do over time. Teach writes the tree and an object that carries it, then loads
 * that object; the tests go on to tap holes, let time pass and look at the finger, the rings, the
 * lock or the tree's status. Most durations are chosen to fall clearly before or after the end of
 * a Wait task in the tree.
 */
#include "level/hud/canvas_pin.h"
#include "level/level_test.h"
#include "level/staff/hint_controller.h"
#include "tutor/tutor_screen.h"

namespace Corvane {
namespace {

using engine::BehaviorTree;
using engine::TaskStatus;

/// A level with a tutorial, which holds on to whatever the test has in mind.
class Lessons : public LevelTest {
 protected:
  Lessons() {
    // The level test works in a folder of its own, so the real tutorial content is linked into it
    // before the screen is loaded from there.
    std::filesystem::create_directory_symlink(HOTEL_CONTENT "/tutor", folder + "/tutor");
    screen = engine->assets.Load<engine::Template>("tutor/tutor-screen")->CopyInactive().Get<TutorScreen>();
    TakeComplaints();  // There are no texts here.
  }
  // The variable `guest` is declared for each tree, so that tasks can hand a guest on as $guest.
  BehaviorTree& Teach(const std::string& tasks) {
    File("lessons.xml", "<tree><variable name='guest' type='object'/>" + tasks + "</tree>");
    File("teacher.xml", "<object name='Teacher'><BehaviorTree tree='lessons'/></object>");
    return *engine->assets.Load<engine::Template>("teacher")->Copy().Get<BehaviorTree>();
  }
  /// Taps the one hole that shows.
  void TapHole() {
    // Calls the hole's click handler directly, so neither the place of the hole nor the touch
    // input plays a part.
    engine::PointerEvent event;
    screen->InChildren<TutorScreen::ClickProxy>()->OnPointerClick(event);
  }
  bool Shows() {
    return Until([] { return TutorScreen::Shown(); }, 2);
  }
  bool Over() {
    return Until([] { return !TutorScreen::Shown(); }, 2);
  }

  TutorScreen* screen = nullptr;
};

TEST_F(Lessons, AreGivenUntilTheyWereLearned) {
  Begin();
  BehaviorTree& lessons = Teach(R"(<Lesson name="juice">
    <Tutor><targets><target target="/Level/Juice"/></targets></Tutor></Lesson>)");
  ASSERT_TRUE(Shows());
  // The tree is stopped before the hole is tapped, so the lesson does not count as learned and the
  // next run shows it again.
  lessons.Stop();
  ASSERT_TRUE(Over()) << "A tutorial that ends takes its step along.";
  EXPECT_EQ(engine->clock.Scale(), 1);

  lessons.Run();
  ASSERT_TRUE(Shows()) << "Nothing was learned yet.";
  TapHole();
  EXPECT_TRUE(At<Interactable>("Juice").isQueued);
  ASSERT_TRUE(Over());
  Wait(0.2f);
  EXPECT_EQ(lessons.Status(), TaskStatus::Success);

  // The third run finds the lesson learned: it succeeds without showing the screen.
  lessons.Run();
  EXPECT_FALSE(Shows());
  EXPECT_EQ(lessons.Status(), TaskStatus::Success);
}

TEST_F(Lessons, MayPressInTheMiddleOfAWideHole) {
  Begin();
  // The hole is 3 by 3 times as wide, and `press` moves the finger away from the middle by -40 and
  // -30.
  Teach(R"(<Tutor><targets><target target="/Level/Juice" holeSize="3 3" press="-40 -30"/></targets></Tutor>)");
  ASSERT_TRUE(Shows());
  engine::SceneObject& hole = *screen->InChildren<TutorScreen::ClickProxy>()->Object().Parent();
  const engine::Vec2 finger = hole.Find("finger")->InterfaceRectangle()->AnchoredPosition();
  EXPECT_NEAR(finger.x, -40, 0.1f);
  EXPECT_NEAR(finger.y, -30, 0.1f);
  TapHole();
  ASSERT_TRUE(Over());
  Wait(0.2f);
}

TEST_F(Lessons, MayPointAtThingsWhileTheGameGoesOn) {
  Begin();
  const auto points = [this] { return engine->scenes.FindObject("Fingers/TapHere") != nullptr; };
  // The race ends with its first finished task, here the Wait of three seconds. The finger is
  // still there after about 2.2 and gone after about 3.2.
  Teach(R"(<Race><PointAt target="/Level/Juice"/><Wait seconds="3"/></Race>)");
  ASSERT_TRUE(Until(points, 1));
  EXPECT_EQ(engine->clock.Scale(), 1);
  Wait(2.2f);
  EXPECT_TRUE(points()) << "One tap may not be enough.";
  Wait(1);
  EXPECT_FALSE(points());
}

TEST_F(Lessons, PointAtOneThingAfterTheOther) {
  Begin();
  const auto pointsAt = [this](const char* path) {
    const engine::SceneObject* finger = engine->scenes.FindObject("Fingers/TapHere");
    return finger && finger->Get<CanvasPin>()->pinnedTo.Get() == &At<Interactable>(path).MarkerPoint();
  };
  // Both tasks start together but share one finger, so the second has to wait for it: Juice at 0.5
  // seconds, Linen at 1.5, and nothing at 2.5.
  const BehaviorTree& lessons = Teach(R"(<Parallel>
    <PointAt target="/Level/Juice"><Wait seconds="1"/></PointAt>
    <PointAt target="/Level/Linen"><Wait seconds="1"/></PointAt></Parallel>)");
  Wait(0.5f);
  EXPECT_TRUE(pointsAt("Juice"));
  EXPECT_EQ(HintController::AskForTap(At<Interactable>("Desk").Object()), nullptr) << "There is one finger.";
  Wait(1);
  EXPECT_TRUE(pointsAt("Linen"));
  Wait(1);
  EXPECT_FALSE(HintController::IsAskingForTap());
  EXPECT_EQ(lessons.Status(), TaskStatus::Success);
}

TEST_F(Lessons, PointOutForWhomSomethingIsAsLongAsItTakes) {
  Begin();
  const auto rings = [this] { return engine->scenes.FindObject("Pings/Ping") != nullptr; };
  Teach(R"(<Race><PointAt target="/Level/Juice"/><PointOut target="/Level/Linen"/><Wait seconds="4"/></Race>)");
  // The ring pulses, so it is looked for over a short span and not at a single instant.
  ASSERT_TRUE(Until(rings, 1));
  EXPECT_TRUE(HintController::IsAskingForTap()) << "A finger may tap elsewhere.";
  Wait(2.5f);
  EXPECT_TRUE(Until(rings, 0.2f)) << "One pulse may not be enough.";
  Wait(1.5f);
  EXPECT_FALSE(rings());
}

TEST_F(Lessons, WaitForTheLevelAndTheGuest) {
  // The tree starts before the level does, so its first task has to wait for Begin. From then on
  // the lock holds until the order can be served, and the last task releases it.
  Teach(R"(<WaitForLevelStart tutorLockOnStart="true"/>
    <WaitForOrder state="SERVABLE" resultGuest="$guest"/><TutorFreezeOrder guest="$guest"/><TutorLock/>)");
  Frames(3);
  EXPECT_FALSE(screen->LockEnabled);
  Begin();
  EXPECT_TRUE(screen->LockEnabled);
  Guest& guest = Come("<PerformOrder order='check-in'/>");
  ASSERT_TRUE(Until([&] { return Is(guest, Order::State::SERVABLE); }));
  EXPECT_TRUE(guest.IsWaiting());
  ASSERT_TRUE(Until([&] { return !screen->LockEnabled; }, 1));
  const float left = guest.order->TimeBeforeExpired();
  Wait(2);
  // Exact equality is meant: a frozen order loses no time at all.
  EXPECT_EQ(guest.order->TimeBeforeExpired(), left);
  Tap("Desk");
  EXPECT_FALSE(guest.IsWaiting()) << "Somebody has been sent.";
}

}  // namespace
}  // namespace Corvane
