/*
 * Plays tutorial steps over a running level and checks how their taps mix with the player's own.
 * The screen is played directly, without a behavior tree. The tests look at the servants' task
 * queue, at whether a station is queued, and at the level's clock. Frame counts matter, since a
 * step treats early taps differently from late ones.
 */
#include "engine/collision/collider.h"
#include "level/level_test.h"
#include "level/objectives/objectives_controller.h"
#include "level/staff/task_queue.h"
#include "tutor/tutor_screen.h"
#include "windows/pause_controller.h"

namespace Corvane {
namespace {

class TutorInLevel : public LevelTest {
 protected:
  TutorInLevel() {
    std::filesystem::create_directory_symlink(std::string(HOTEL_CONTENT) + "/tutor", folder + "/tutor");
    Begin();
    screen = engine->assets.Load<engine::Template>("tutor/tutor-screen")->CopyInactive().Get<TutorScreen>();
  }
  void TapHole(engine::SceneObject& target) {
    screen->Play({.targets = {{target}}, .term = "Tutorials/TapToContinue"});
    Frames(5);
    engine::PointerEvent tap;
    screen->Object().Find("Holes")->InChildren<TutorScreen::ClickProxy>()->OnPointerClick(tap);
  }

  TutorScreen* screen = nullptr;
};

TEST_F(TutorInLevel, WhatIsPointedAtIsDoneAfterAllThatWaits) {
  TaskQueue& tasks = *TaskQueue::GetInstance(ServantRole::Bellboy);
  Tap("Linen");
  // Once the first task has left the queue, the taps that follow have to wait in it.
  ASSERT_TRUE(Until([&] { return tasks.IsEmpty(); }));
  for (const char* station : {"Juice", "Linen", "Juice"}) Tap(station);
  TapHole(Object("Juice"));
  // Four taps were made, but three tasks come out: the player's Juice and Linen, then the Juice of
  // the hole in last place.
  for (const char* station : {"Juice", "Linen", "Juice"}) EXPECT_EQ(tasks.TryPopNextTask(), &At<Interactable>(station));
  EXPECT_TRUE(tasks.IsEmpty()) << "The last tap of the player's own found no place.";
}

TEST_F(TutorInLevel, ATapThatWasOnItsWayIsForWhatWasThereBefore) {
  engine::SceneObject& linen = Object("Linen");
  // Touch goes through the real input, so the station needs a collider to be hit.
  linen.Add<engine::BoxCollider>();
  linen.SetPosition({-600, 300, 0});
  screen->Play({.targets = {{Object("Juice")}}, .term = "Tutorials/TapToContinue"});
  Frames(5);
  Touch(linen.Position().Flat());
  EXPECT_TRUE(At<Interactable>("Linen").isQueued);
  // Clears the first tap away, so that the check below is about the second tap alone.
  TaskQueue::ClearAll();
  Frames(40);
  Touch(linen.Position().Flat());
  EXPECT_FALSE(At<Interactable>("Linen").isQueued) << "By now one sees where to tap.";

  screen->HideTutor();
  screen->Play({.targets = {{linen}}, .term = "Tutorials/TapToContinue"});
  // After two frames the tap still goes to the station itself, which is also the target, and the
  // step ends by itself.
  Frames(2);
  Touch(linen.Position().Flat());
  EXPECT_TRUE(At<Interactable>("Linen").isQueued);
  Frames(60);
  EXPECT_FALSE(screen->IsShown()) << "Whoever has done it needs no lesson.";
}

TEST_F(TutorInLevel, WordsLetTapsThroughUntilTheyAreRead) {
  engine::SceneObject& linen = Object("Linen");
  linen.Add<engine::BoxCollider>();
  linen.SetPosition({-600, 300, 0});
  // The first tap comes after 60 frames and reaches the station while the words stay. The one some
  // 60 frames later ends the step.
  screen->Play({.term = "Tutorials/TapToContinue", .noFingers = true});
  Frames(60);
  Touch(linen.Position().Flat());
  EXPECT_TRUE(At<Interactable>("Linen").isQueued);
  EXPECT_TRUE(screen->IsShown());
  Frames(60);
  Touch(linen.Position().Flat());
  Frames(60);
  EXPECT_FALSE(screen->IsShown());
}

TEST_F(TutorInLevel, TheClockStandsStillWhileItIsLockedAndLeavingUnlocksIt) {
  const auto time = [] { return ObjectivesController::TimeObjective->Time(); };
  screen->Lock(true);
  const float locked = time();
  Wait(2);
  EXPECT_EQ(time(), locked);
  screen->Play({.term = "Tutorials/TapToContinue"});
  // Leaving the level has to undo both the lock and the step that is showing, or the pause would
  // last.
  EventManager::Fire(Level_Out{});
  Wait(1);
  EXPECT_FALSE(screen->LockEnabled);
  EXPECT_FALSE(screen->IsShown());
  EXPECT_FALSE(PauseController::Instance()->IsPaused());
  EXPECT_GT(time(), locked);
}

}  // namespace
}  // namespace Corvane
