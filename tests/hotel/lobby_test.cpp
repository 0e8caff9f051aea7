/*
 * Plays the real Seaside scene and measures where people stand and where they would walk. The
 * first test runs the game and looks at positions after each step; the other two run only a few
 * frames, switch on objects of the scene and then ask the walking floor for paths that nobody
 * walks. The switching is followed by one more frame before a path is sought, so that the paths
 * are found with the added things in place.
 */
#include "engine/animation/rig_renderer.h"
#include "engine/walking/walker.h"
#include "engine/walking/walking.h"
#include "game_types.h"
#include "level/rooms/reception_desk.h"
#include "level/rooms/suite.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

using engine::Vec3;
using engine::Walker;

struct Lobby : engine::EngineTest {
  Lobby() : EngineTest(HOTEL_CONTENT) {}
};

TEST_F(Lobby, PeopleKeepOutOfFurnitureAndOfEachOther) {
  RegisterGameTypes(engine->types);
  engine->scenes.LoadAlone("hotels/Seaside/main");
  Frames(1, 0.1);

  constexpr int frames = 3600;
  // 3600 steps of 0.05 seconds make three minutes of play. The first failing step ends the loop,
  // so one bad spot is not reported over and over.
  for (int i = 0; i < frames && !HasFailure(); ++i) {
    Frames(1, 0.05);
    std::vector<Walker*> people;
    for (Walker* one : engine->scenes.All<Walker>())
      if (one->Get<engine::RigRenderer>()->color.a > 0.5f) people.push_back(one);
    for (size_t a = 0; a < people.size(); ++a) {
      const engine::SceneObject& one = people[a]->Object();
      // Ida is excused from the floor check only; her distance to the others is still measured.
      const bool sits = one.Name() == "Ida";
      EXPECT_TRUE(sits || engine::Walking::Get().Nearest(one.Position(), engine::WalkMesh::Cell, ~0u))
          << one.Name() << " stands in furniture after " << engine->clock.Time() << " seconds";
      for (size_t b = 0; b < a; ++b) {
        const engine::SceneObject& other = people[b]->Object();
        // Depth counts two and a half times: people side by side need more than 60 between them,
        // people behind each other more than 24, since 24 * 2.5 = 60.
        const Vec3 apart = other.Position() - one.Position();
        // People are wider than deep.
        EXPECT_GT(std::hypot(apart.x, apart.y * 2.5f), 60)
            << one.Name() << " stands in " << other.Name() << " after " << engine->clock.Time() << " seconds";
      }
    }
  }
}

TEST_F(Lobby, WishesOfThoseInLineHideNobodyWhoComesOrGoesToPay) {
  RegisterGameTypes(engine->types);
  engine->scenes.LoadAlone("hotels/Seaside/main");
  Frames(2, 0.1);
  engine::SceneObject& desk = engine->scenes.First<ReceptionDesk>(engine::Inactive::Include)->Object();
  desk.SetActive(true);
  desk.Find("Leaving/Aside/Rails")->SetActive(true);
  for (Suite* room : engine->scenes.All<Suite>(engine::Inactive::Include))
    room->Object().Find("GuestPoint/WayRound/Rails")->SetActive(true);
  Frames(1, 0.1);

  const std::vector<engine::SceneObject*> seats{desk.Find("Seats/First"), desk.Find("Seats/Second"),
                                                desk.Find("Seats/Third"), desk.Find("Seats/Fourth")};
  const auto expectFreeWay = [&](const engine::SceneObject& from, const engine::SceneObject& to) {
    // Over the feet of whoever waits, as far as a face would be behind the wish.
    constexpr float lowest = 60, highest = 285, halfWidth = 55;
    const engine::WalkPath way = engine::Walking::Get().Find(from.Position(), to.Position());
    ASSERT_EQ(way.status, engine::WalkPath::Status::Complete);
    // Each leg is sampled at about fifty points, because it can pass behind a seat while both of
    // its corners are clear.
    for (size_t i = 1; i < way.corners.size(); ++i)
      for (float part = 0; part <= 1; part += 0.02f) {
        const Vec3 point = way.corners[i - 1] + (way.corners[i] - way.corners[i - 1]) * part;
        for (const engine::SceneObject* seat : seats) {
          // With a seat at (0, 0), a point at (50, 100) fails, while (50, 40) is low enough and
          // (60, 100) far enough aside.
          const Vec3 above = point - seat->Position();
          EXPECT_FALSE(seat != &to && std::abs(above.x) < halfWidth && above.y > lowest && above.y < highest)
              << "from " << from.Parent()->Name() << " to " << to.Name() << " behind " << seat->Name();
        }
      }
  };
  const std::vector<Suite*> rooms = engine->scenes.All<Suite>(engine::Inactive::Include);
  ASSERT_EQ(rooms.size(), 3);
  for (Suite* room : rooms) expectFreeWay(*room->Object().Find("GuestPoint"), *desk.Find("Leaving/First"));

  // Whoever comes to the line stays in front of those who pay.
  engine::Walking& floor = engine::Walking::Get();
  // Adds the area "in_line" to the default mask, so that these paths may lead through it.
  const uint32_t open = engine::Walking::EverywhereOpen | 1u << floor.AreaIndex("in_line");
  for (const engine::SceneObject* seat : seats) {
    const engine::WalkPath way = floor.Find(desk.Find("../Entrance/In")->Position(), seat->Position(), open);
    ASSERT_EQ(way.status, engine::WalkPath::Status::Complete) << "to " << seat->Name();
    // Corners are enough here: a straight leg never reaches higher than the higher of its two
    // ends.
    for (const Vec3& corner : way.corners) EXPECT_LT(corner.y, desk.Find("Leaving/Second")->Position().y);
  }
}

TEST_F(Lobby, FamiliesGoHomeBeforeThoseWhoWaitForTheirPicture) {
  RegisterGameTypes(engine->types);
  engine->scenes.LoadAlone("hotels/Seaside/main");
  Frames(2, 0.1);
  engine::SceneObject& lobby = *engine->scenes.First<ReceptionDesk>(engine::Inactive::Include)->Object().Parent();
  for (const char* station : {"PhotoCorner/Thing", "LinenShelf/Thing"}) lobby.Find(station)->SetActive(true);
  Frames(1, 0.1);

  const Vec3 waiting = lobby.Find("PhotoCorner/Thing/Meeting")->Position();
  for (const char* place : {"GuestPoint", "Second"}) {
    const engine::WalkPath way = engine::Walking::Get().Find(lobby.Find("PhotoCorner/Thing")->Find(place)->Position(),
                                                             lobby.Find("PhotoCorner/Thing/WayHome")->Position());
    ASSERT_EQ(way.status, engine::WalkPath::Status::Complete) << "from " << place;
    // With the meeting point at y 300, a corner at 270 already fails.
    for (const Vec3& corner : way.corners) EXPECT_LT(corner.y, waiting.y - 30) << "from " << place;
  }
}

}  // namespace
}  // namespace Corvane
