/*
 * Checks walking from the mesh up to the people: Find() looks for paths on floors and around
 * obstacles, agents ask for paths within their permissions, and walkers move their objects along
 * them. The fixture lays a floor of 1000 × 600, to which tests add obstacles or a further floor.
 * Requests and movement go on in frames, so tests run some before they look at the outcome.
 */
#include "engine/walking/walking.h"

#include "engine/animation/rig_player.h"
#include "engine/collision/collider.h"
#include "engine/walking/walk_agent.h"
#include "engine/walking/walk_shape.h"
#include "engine/walking/walker.h"
#include "support/engine_test.h"

namespace engine {

class WalkingTest : public EngineTest {
 protected:
  WalkingTest() { Floor({0, 0, 1000, 600}); }

  static Outline Border(const Rect& r) { return {r.Min(), {r.x + r.width, r.y}, r.Max(), {r.x, r.y + r.height}}; }
  SceneObject& Floor(const Rect& where, const char* area = "") {
    // Made inactive, so that the outline and the area's name are set before the component goes to
    // work.
    SceneObject& floor = SceneObject::Make("Floor", nullptr, false);
    WalkArea& ground = floor.Add<WalkArea>();
    ground.points = Border(where);
    ground.area = area;
    floor.SetActive(true);
    return floor;
  }
  SceneObject& Obstacle(const Rect& where) {
    SceneObject& thing = SceneObject::Make("Desk");
    thing.SetPosition(Vec3(where.Center()));
    thing.Add<BoxCollider>().SetSize(where.Size());
    thing.Add<WalkObstacle>();
    return thing;
  }
  using Status = WalkPath::Status;
};

TEST_F(WalkingTest, PathsLeadAroundWhatStandsThere) {
  Walking& walking = engine->walking;
  const Vec3 from(100, 300), to(900, 300);
  EXPECT_EQ(walking.Find(from, to).corners, (std::vector<Vec3>{from, to}));

  SceneObject& desk = Obstacle({400, 200, 200, 400});
  const WalkPath around = walking.Find(from, to);
  EXPECT_EQ(around.status, Status::Complete);
  ASSERT_GE(around.corners.size(), 4u);
  for (const Vec3& corner : around.corners) EXPECT_FALSE(desk.Get<Collider>()->Contains(corner.Flat()));
  // The desk reaches the floor's upper edge, so the way leads below it: about 316 + 200 + 316 =
  // 832 at the least.
  EXPECT_LT(around.corners[1].y, 200);
  EXPECT_LT(around.Length(), 900);

  desk.SetPosition({500, 2000});
  Frames(20);
  EXPECT_EQ(walking.Find(from, to).corners.size(), 2u) << "The mesh follows what moved.";
}

TEST_F(WalkingTest, TheShorterWayRoundIsTaken) {
  Walking& walking = engine->walking;
  Obstacle({450, 200, 100, 50});
  // The box reaches from y = 200 to 250, and 40 above it is enough room to pass straight.
  for (float y : {50.0f, 290.0f, 400.0f}) EXPECT_EQ(walking.Find({100, y}, {900, y}).corners.size(), 2u) << y;
  // A line at 205 is 5 from the lower edge and 45 from the upper, so it dips below. At 245 it is
  // the other way round.
  EXPECT_LT(walking.Find({100, 205}, {900, 205}).corners[1].y, 200);
  EXPECT_GT(walking.Find({100, 245}, {900, 245}).corners[1].y, 250);
}

TEST_F(WalkingTest, SomeGoalsCannotBeReached) {
  Walking& walking = engine->walking;
  // A wall across the whole height: the goal is on the floor but cut off, so the path is partial
  // and ends at the wall. A start or goal off the floor makes it invalid instead.
  Obstacle({400, -100, 100, 800});
  const WalkPath partial = walking.Find({100, 300}, {900, 300});
  EXPECT_EQ(partial.status, Status::Partial);
  EXPECT_NEAR(partial.corners.back().x, 400, 3 * WalkMesh::Cell);
  EXPECT_EQ(walking.Find({100, 300}, {5000, 300}).status, Status::Invalid);
  EXPECT_EQ(walking.Find({-5000, 300}, {100, 300}).status, Status::Invalid);

  // The floor ends at x = 1000, which is 300 from the first point and so out of reach, but only
  // 100 from the second.
  EXPECT_FALSE(walking.Nearest({1300, 300}, 200));
  EXPECT_NEAR(walking.Nearest({1100, 300}, 200)->x, 1000, 2 * WalkMesh::Cell);
}

TEST_F(WalkingTest, NamedAreasKeepOthersOut) {
  // It covers the middle of the first floor from edge to edge, so there is no way round it.
  Floor({400, 0, 200, 600}, "servants_only");
  WalkAgent& agent = SceneObject::Make("Maid").Add<WalkAgent>();
  auto ask = [&] {
    agent.Warp({100, 300});
    agent.RequestPath({900, 300});
    // The answer comes with the next frame, not with the request.
    EXPECT_EQ(agent.Path().status, Status::Pending);
    Frames(1);
    return agent.Path().status;
  };
  EXPECT_EQ(ask(), Status::Partial);
  agent.Allow("servants_only");
  EXPECT_EQ(ask(), Status::Complete);
  EXPECT_EQ(agent.Object().Position(), Vec3()) << "An agent never moves its object.";
}

TEST_F(WalkingTest, AWalkerGetsThereAndTellsIt) {
  struct Ear {
    void Arrived() { ++arrived; }
    void Lost() { ++lost; }
    int arrived = 0, lost = 0;
  } ear;
  Walker& walker = SceneObject::Make("Ann").Add<Walker>();
  walker.arrived.Add(&ear, &Ear::Arrived);
  walker.lost.Add(&ear, &Ear::Lost);
  walker.Object().SetPosition({800, 300});
  walker.speed = 300;
  walker.WalkTo({200, 300});
  Frames(60);
  EXPECT_TRUE(walker.Walking());
  EXPECT_GT(walker.Object().LocalScale().x, 0) << "It looks to where it goes.";
  EXPECT_NEAR(walker.Object().Position().x, 530, 20);
  Frames(90);
  EXPECT_EQ(ear.arrived, 1);
  EXPECT_EQ(walker.Object().Position(), Vec3(200, 300));

  walker.marks = {SceneObject::Make("Mark")};
  walker.marks[0]->SetPosition({300, 300});
  walker.Stroll();
  Frames(5);
  // A positive scale looks to the left, so the way to the mark on the right turns it negative.
  EXPECT_LT(walker.Object().LocalScale().x, 0);
  walker.WalkTo({9000, 9000});
  Frames(3);
  EXPECT_EQ(ear.lost, 1);
  EXPECT_FALSE(walker.Walking());
}

TEST_F(WalkingTest, AWalkerStopsAlsoWithoutTheLegsThatItHad) {
  File("legs.xml", R"(<rig><clip name="walk_W" length="1"/></rig>)");
  Walker& walker = SceneObject::Make("Ann").Add<Walker>();
  SceneObject& legs = SceneObject::Make("Legs", &walker.Object());
  legs.Add<RigPlayer>().SetRig(engine->assets.Load<Rig>("legs"));
  walker.Object().SetPosition({800, 300});
  walker.WalkTo({200, 300});
  Frames(5);
  // Shows that the walker found the legs and plays a clip on them, so Stop() is called with an
  // animation under way whose player is gone.
  EXPECT_TRUE(legs.Get<RigPlayer>()->Current(0));
  legs.DestroyNow();
  walker.Stop();
  EXPECT_FALSE(walker.Walking());
}

TEST_F(WalkingTest, WalkersGoAroundEachOther) {
  Walker &ann = SceneObject::Make("Ann").Add<Walker>(), &ben = SceneObject::Make("Ben").Add<Walker>();
  // Cleo is given no goal and stands in the way of both, so her place is a constant below.
  SceneObject::Make("Cleo").Add<Walker>().Object().SetPosition({700, 300});
  ann.Object().SetPosition({100, 300});
  ben.Object().SetPosition({900, 300});
  ann.WalkTo({900, 300});
  ben.WalkTo({100, 300});
  for (int i = 0; i < 600; ++i) {
    Frames(1);
    for (const Vec3& other : {ben.Object().Position(), Vec3(700, 300)}) {
      const Vec3 apart = other - ann.Object().Position();
      // Vertical distance counts 2.5 times: 50 apart side by side equals 20 apart one above the
      // other.
      ASSERT_GT(std::hypot(apart.x, apart.y * 2.5f), 50) << "frame " << i;
    }
  }
  EXPECT_EQ(ann.Object().Position(), Vec3(900, 300));
  EXPECT_EQ(ben.Object().Position(), Vec3(100, 300));
}

}  // namespace engine
