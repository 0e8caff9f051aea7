/*
 * Checks the tasks a behaviour tree can give to walking people, by running tiny trees and watching
 * where the people go, which way they face and how each tree ends. The fixture writes a floor and
 * a person as XML, then places ann, ben and a desk. Do wraps a few tasks in a tree of their own,
 * runs it in ann's Logic tree and returns its status after some frames. People keep position,
 * facing and variables from one Do to the next within a test, so later steps start where earlier
 * ones ended.
 */
#include "level/tree/walking_tasks.h"

#include "engine/scene/template.h"
#include "engine/tree/tree_asset.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "game_types.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

using engine::SceneObject;
using engine::TaskStatus;
using engine::Vec3;

/// A behaviour in a few words, done by Ann; Ben stands by.
class TreeTasks : public engine::EngineTest {
 protected:
  TreeTasks() {
    RegisterGameTypes(engine->types);
    File("floor.xml", R"(<object><WalkArea points="0 0  1000 0  1000 600  0 600"/></object>)");
    File("person.xml", R"(<object><PersonWalker/><Character/><BehaviorTree name="Logic" runsByItself="false"/>
      <BehaviorTree name="Routine" runsByItself="false"/></object>)");
    Make("floor", {});
    ann = &Make("person", {100, 300});
    ben = &Make("person", {100, 100});
    SceneObject::Make("Desk").SetPosition({400, 300});
  }
  SceneObject& Make(const char* file, Vec3 place) {
    SceneObject& made = engine->assets.Load<engine::Template>(file)->Copy();
    made.SetPosition(place);
    return made;
  }
  /// Does it for so many frames, and tells how it went.
  TaskStatus Do(const std::string& tasks, int frames = 2) {
    // The counter gives each tree its own file and asset name, so a later Do in the same test
    // never loads the tree of an earlier one.
    const std::string name = "tree" + std::to_string(++trees);
    File(name + ".xml",
         "<tree><variable name=\"ben\" type=\"object\"/><variable name=\"seat\" type=\"object\"/>"
         "<variable name=\"got\" type=\"any\"/>" +
             tasks + "</tree>");
    Logic().SetTree(engine->assets.Load<engine::TreeAsset>(name));
    Logic().Variables().Set("ben", *ben);
    Logic().Run();
    Frames(frames);
    return Logic().Status();
  }
  engine::BehaviorTree& Logic() { return *engine::BehaviorTree::Find(*ann, "Logic"); }

  SceneObject *ann = nullptr, *ben = nullptr;
  int trees = 0;
};

TEST_F(TreeTasks, GoToEndsWithTheWalk) {
  EXPECT_EQ(Do("<GoTo position='/Desk'/>", 20), TaskStatus::Running);
  // The desk is 300 units from ann: 20 frames are too few for that walk, 80 are enough.
  Frames(60);
  EXPECT_EQ(Logic().Status(), TaskStatus::Success);
  EXPECT_EQ(ann->Position(), Vec3(400, 300));

  EXPECT_EQ(Do("<GoTo position='900 300'/>", 20), TaskStatus::Running);
  // A new destination set directly on the walker takes the walk away from the running GoTo, which
  // has to notice it and fail.
  ann->Get<BaseWalker>()->SetDestination(Vec3(100, 300), nullptr);
  Frames(2);
  EXPECT_EQ(Logic().Status(), TaskStatus::Failure) << "Someone else sent her away.";

  Do("<GoTo position='900 300'/>", 20);
  Logic().Stop();
  const Vec3 stopped = ann->Position();
  Frames(20);
  EXPECT_EQ(ann->Position(), stopped);
  // The floor ends at x = 1000, so 9000 cannot be reached and the task fails within a few frames
  // instead of running on.
  EXPECT_EQ(Do("<GoTo position='9000 300'/>", 4), TaskStatus::Failure);
}

TEST_F(TreeTasks, OthersAreSentByTheirOwnVariables) {
  SceneObject& seat = SceneObject::Make("Seat");
  seat.SetPosition({300, 100});
  // Ann's own tree declares seat too but never gets a value for it. Ben can only arrive at (300,
  // 100) if $seat is looked up in his Routine.
  engine::BehaviorTree::Find(*ben, "Routine")->Variables().Set("seat", seat);
  EXPECT_EQ(Do("<DirectedGoTo character='$ben' position='$seat'/>", 90), TaskStatus::Success);
  EXPECT_EQ(ben->Position(), seat.Position());
  EXPECT_EQ(ann->Position(), Vec3(100, 300));
  EXPECT_EQ(Do("<DirectedGoTo character='/Desk' position='$seat'/>"), TaskStatus::Failure);
  EXPECT_NE(TakeComplaints().find("there is no such person"), std::string::npos);
}

TEST_F(TreeTasks, PeopleTurn) {
  const BaseWalker& walker = *ann->Get<BaseWalker>();
  // Ann stands at (100, 300), so the desk at (400, 300) lies due east and ben at (100, 100) due
  // south, as y grows upwards. Turning away from the desk therefore gives W. The cases share one
  // walker, and each starts with the facing the last one left.
  const std::pair<const char*, CharacterFacing> cases[] = {
      {"<Face target='/Desk'/>", CharacterFacing::E},
      {"<FaceCamera target='/Desk'/>", CharacterFacing::SE},
      {"<FaceCamera/>", CharacterFacing::SW},
      {"<FaceCompass direction='NW'/>", CharacterFacing::NW},
      {"<FaceCompass target='$ben'/>", CharacterFacing::S},
      {"<FaceCompass target='/Desk' faceAway='true'/>", CharacterFacing::W},
      {"<FaceCompass target='/Desk' matchFacing='true'/>", CharacterFacing::N}};
  for (const auto& [task, facing] : cases) {
    EXPECT_EQ(Do(task), TaskStatus::Success) << task;
    EXPECT_EQ(walker.LastFacing, facing) << task;
  }
  // Right and then Flip ends on the left. The next tree flips again from there, which shows that
  // Flip goes by the walker's present facing.
  Do("<Face direction='Right'/><Face direction='Flip'/>", 3);
  EXPECT_TRUE(walker.IsFacingLeft());
  Do("<Face direction='Flip'/>");
  EXPECT_FALSE(walker.IsFacingLeft());
}

TEST_F(TreeTasks, WhatIsThrownIsCaughtFurtherOn) {
  const SceneObject& ball = SceneObject::Make("Ball");
  EXPECT_EQ(Do("<Toss thing='/Ball' to='/Desk' height='200'/>", 24), TaskStatus::Running);
  EXPECT_GT(ball.Position().y, 300) << "above where it goes";
  Frames(40);
  EXPECT_EQ(Logic().Status(), TaskStatus::Success);
  EXPECT_EQ(ball.Position(), Vec3(400, 300));
}

TEST_F(TreeTasks, EventsComeFromTreesAndStations) {
  EXPECT_EQ(Do("<WaitForEvent eventName='tea' storedValue1='$got'/>"), TaskStatus::Running);
  // An event of another name must leave the task waiting.
  EventManager::Fire(CustomEvent{"coffee"});
  Frames(1);
  EXPECT_TRUE(Logic().Running());
  EventManager::Fire(CustomEvent{"tea"});
  Frames(1);
  EXPECT_EQ(Logic().Status(), TaskStatus::Success);

  Do("<WaitForEvent eventName='tea' storedValue1='$got'/>");
  // Sent straight to the tree this time, with values: the first one, 3, lands in the variable
  // named by storedValue1.
  Logic().SendEvent("tea", 3, "cups");
  Frames(1);
  EXPECT_EQ(Logic().Status(), TaskStatus::Success);
  EXPECT_EQ(Logic().Variables().Read<int>("got"), 3);
  EXPECT_EQ(Do("<WaitForEvent/>"), TaskStatus::Failure);
}

TEST_F(TreeTasks, WaitUnscaledGoesByRealTime) {
  engine->clock.SetScale(0);
  EXPECT_EQ(Do("<WaitUnscaled waitTime='0.5'/>", 20), TaskStatus::Running);
  // With the clock's scale at 0 only real time can end the wait. Paused frames must not count: 20
  // + 5 are still too few for half a second, 10 more are enough, while the 60 paused ones would
  // have ended it early.
  Logic().Pause(true);
  Frames(60);
  Logic().Pause(false);
  Frames(5);
  EXPECT_TRUE(Logic().Running());
  Frames(10);
  EXPECT_EQ(Logic().Status(), TaskStatus::Success);
}

TEST_F(TreeTasks, ValuesAreHandedToOtherTrees) {
  // Without targetValueName the value keeps the name of its variable, here ben. A bare 7 has none,
  // so the second task names it count.
  EXPECT_EQ(Do("<TransferSharedVariable targetValue='$ben' targetTree='Routine'/>"
               "<TransferSharedVariable targetValue='7' targetValueName='count' targetTree='Routine'/>",
               3),
            TaskStatus::Success);
  auto& variables = engine::BehaviorTree::Find(*ann, "Routine")->Variables();
  EXPECT_EQ(variables.Read<engine::Ref<SceneObject>>("ben"), ben);
  EXPECT_EQ(variables.Read<int>("count"), 7);
  // Ann has no tree called Diary.
  EXPECT_EQ(Do("<TransferSharedVariable targetValue='7' targetTree='Diary'/>"), TaskStatus::Failure);
  EXPECT_EQ(Do("<FindWaypoint waypointKey='sofa' returnSuccess='false' result='$got'/>"), TaskStatus::Failure);
}

}  // namespace
}  // namespace Corvane
