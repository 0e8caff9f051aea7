/*
 * Checks which colliders meet and which points they cover. Objects are moved and frames run, after
 * which a room tells who came and went; the shapes are asked directly or through the search by
 * point and layer, with offset, scale, rotation and merging taken into account.
 */
#include "engine/collision/colliders.h"

#include "engine/scene/template.h"
#include "support/engine_test.h"

namespace engine {

class Room : public Component, public TriggerHandler {
 public:
  static void Describe(Type<Room>&) {}
  void OnTriggerEnter(Collider& other) override { heard += "+" + other.Object().Name(); }
  void OnTriggerExit(Collider& other) override { heard += "-" + other.Object().Name(); }
  std::string heard;
};

class CollidersTest : public EngineTest {};

TEST_F(CollidersTest, RoomsHearWhoComesAndGoes) {
  SceneObject& room = SceneObject::Make("Room");
  room.Add<BoxCollider>().SetSize({400, 200});
  Room& walls = room.Add<Room>();
  SceneObject &ann = SceneObject::Make("Ann"), &bob = SceneObject::Make("Bob");
  ann.Add<CircleCollider>().SetRadius(20);
  bob.Add<BoxCollider>().SetSize({20, 20});
  ann.SetPosition({500, 0});
  bob.SetPosition({500, 0});
  // The room reaches from -200 to 200 across and from -100 to 100 upwards, so both start well
  // outside.
  Frames(2);
  EXPECT_EQ(walls.heard, "");

  ann.SetPosition({0, 0});
  engine->clock.SetScale(0);
  Frames(2);
  EXPECT_EQ(walls.heard, "") << "Nothing meets while the game is paused.";
  engine->clock.SetScale(1);
  Frames(2);
  // Only the edge of Bob is inside: he reaches from 195 to 215, and the wall is at 200.
  bob.SetPosition({205, 0});
  Frames(2);
  ann.SetPosition({0, 300});
  Frames(2);
  // Switching a collider off counts as leaving, though Bob has not moved.
  bob.Get<Collider>()->SetEnabled(false);
  Frames(2);
  EXPECT_EQ(walls.heard, "+Ann+Bob-Ann-Bob");
}

TEST_F(CollidersTest, ShapesFollowTheirObject) {
  SceneObject& one = SceneObject::Make("One");
  one.SetPosition({1000, 0});
  one.SetLocalScale({2, 3});
  BoxCollider& box = one.Add<BoxCollider>();
  box.SetOffset({10, 0});
  // The offset is scaled as well: the middle is at 1000 + 2 * 10 = 1020, and the 100 by 100 of the
  // box become 200 by 300.
  EXPECT_EQ(box.Bounds(), Box::Between({920, -150}, {1120, 150}));
  one.SetRotation(90);
  // Turned by 90 degrees, the 300 lie across, from 850 to 1150, and the offset points upwards.
  EXPECT_TRUE(box.Contains({1140, 0}));
  EXPECT_FALSE(box.Contains({1160, 0}));

  File("ell.xml", R"(<object name="Ell" layer="3">
    <PolygonCollider points="0 0 100 0 100 20 20 20 20 100 0 100"/>
    <CompositeCollider><paths><path value="200 0 300 0 300 50"/><path value="400 0 500 0 500 50"/></paths>
    </CompositeCollider></object>)");
  SceneObject& ell = Assets::Get().Load<Template>("ell")->Copy();
  auto hits = [&](Vec2 point, uint32_t layers = ~0u) { return Colliders::Get().At(point, layers).size(); };
  EXPECT_EQ(hits({10, 90}), 1u);
  EXPECT_EQ(hits({50, 50}), 0u) << "Within the bounds, but outside of the border.";
  EXPECT_EQ(hits({290, 10}), 1u);
  EXPECT_EQ(hits({350, 10}), 0u);
  // The object is on layer 3, so a mask with only bit 2 passes it over.
  EXPECT_EQ(hits({290, 10}, 1 << 2), 0u);
  EXPECT_EQ(ell.Get<CompositeCollider>()->Bounds().Max(), Vec3(500, 50));

  File("wall.xml", R"(<object name="Wall" position="5000 0" scale="2"><CompositeCollider/>
    <object name="Pier" position="100 0" rotation="90"><BoxCollider size="20 60" merged="true"/></object></object>)");
  SceneObject& wall = Assets::Get().Load<Template>("wall")->Copy();
  // The pier stands at 5000 + 2 * 100. Turned and doubled, its 20 by 60 cover 5140 to 5260 across
  // and -20 to 20 upwards. Being merged, the box is found only as part of the collider of the
  // wall, not a second time by itself.
  EXPECT_EQ(Colliders::Get().At({5250, 15}), std::vector<Collider*>{wall.Get<CompositeCollider>()});
  EXPECT_EQ(hits({5250, 25}), 0u);
}

}  // namespace engine
