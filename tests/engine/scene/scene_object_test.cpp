/*
 * Builds small trees of objects with SceneObject::Make and checks how they are searched, moved
 * between parents, copied and laid out. The expected positions follow by arithmetic from the
 * parents' places, scales, anchors and pivots, so changing a number in the setup changes the ones
 * expected below it.
 */
#include "engine/scene/rectangle.h"
#include "engine/scene/scenes.h"
#include "support/engine_test.h"

namespace engine {
namespace {

class Target {
 public:
  virtual ~Target() = default;
};
class Desk : public Component, public Target {
 public:
  static void Describe(Type<Desk>& type) { type.Field("bell", &Desk::bell).Field("price", &Desk::price); }
  Ref<SceneObject> bell;
  int price = 1;
};

using SceneObjects = EngineTest;

TEST_F(SceneObjects, AreFoundByClassInterfaceAndPath) {
  SceneObject& hall = SceneObject::Make("hall");
  // The false leaves desk inactive: InChildren and FindObject miss it, and bell beneath it, unless
  // told Inactive::Include, while Find from an object sees them all the same.
  SceneObject& desk = SceneObject::Make("desk", &hall, false);
  SceneObject& bell = SceneObject::Make("bell", &desk);
  Desk& component = desk.Add<Desk>();
  EXPECT_EQ(hall.InChildren<Target>(), nullptr);
  EXPECT_EQ(hall.InChildren<Target>(Inactive::Include), static_cast<Target*>(&component));
  EXPECT_EQ(bell.InParents<Desk>(Inactive::Include), &component);
  EXPECT_EQ(hall.Find("desk/bell"), &bell);
  EXPECT_EQ(bell.Find("../.."), &hall);
  EXPECT_EQ(hall.Find("desk/key"), nullptr);
  EXPECT_EQ(bell.Path(), "hall/desk/bell");
  EXPECT_EQ(engine->scenes.FindObject("desk/bell"), nullptr);
  EXPECT_EQ(engine->scenes.FindObject("desk/bell", Inactive::Include), &bell);
  // Held through the interface instead of the component's class, the reference must still turn
  // false once the object is destroyed.
  Ref<Target> asInterface = static_cast<Target*>(&component);
  desk.DestroyNow();
  EXPECT_FALSE(asInterface);
}

TEST_F(SceneObjects, KeepTheirPlaceWhenTheParentChanges) {
  SceneObject& mirrored = SceneObject::Make("mirrored");
  mirrored.SetLocalPosition({100, 50});
  mirrored.SetLocalScale({-2, 2});
  SceneObject& cup = SceneObject::Make("cup");
  cup.SetLocalPosition({10, 20, 3});
  cup.SetLocalRotation(30);
  // Without Keep::Local the place in the world stays, so the local one becomes ((10 - 100) / -2,
  // (20 - 50) / 2) = (45, -15). With the parent moved to the origin below, that gives (-90, -30).
  cup.SetParent(&mirrored);
  EXPECT_TRUE(Near(cup.Position(), {10, 20, 3}, 1e-3f));
  EXPECT_NEAR(cup.Rotation(), 30, 1e-3f);
  uint32_t version = cup.PlaceVersion();
  mirrored.SetLocalPosition({0, 0});
  EXPECT_NE(cup.PlaceVersion(), version);
  EXPECT_TRUE(Near(cup.Position(), {-90, -30, 3}, 1e-3f));
  cup.SetParent(nullptr, Keep::Local);
  EXPECT_TRUE(Near(cup.ToLocal(cup.ToWorld({1, 2})), {1, 2}, 1e-3f));
}

TEST_F(SceneObjects, CopiesPointIntoThemselves) {
  SceneObject& desk = SceneObject::Make("desk");
  SceneObject& bell = SceneObject::Make("bell", &desk);
  SceneObject& outside = SceneObject::Make("outside");
  desk.Add<Desk>().bell = bell;
  Desk& other = bell.Add<Desk>();
  other.bell = outside;
  other.price = 7;
  // A reference to something inside the copied tree is turned to its counterpart in the copy,
  // while one that leads outside, like other.bell, keeps its target.
  SceneObject& copy = desk.Copy();
  EXPECT_EQ(copy.Get<Desk>()->bell, copy.Find("bell"));
  EXPECT_EQ(copy.Find("bell")->Get<Desk>()->bell, &outside);
  EXPECT_EQ(copy.Find("bell")->Get<Desk>()->price, 7);
  EXPECT_FALSE(desk.CopyInactive().Active());
}

TEST_F(SceneObjects, RectanglesFollowTheirAnchors) {
  Rectangle& window = SceneObject::Make("window").Add<Rectangle>();
  window.SetSize({400, 200});
  Rectangle& title = SceneObject::Make("title", &window.Object()).Add<Rectangle>();
  // Both anchors lie on the window's top edge and span its width, so the size is 400 - 40 by 0 +
  // 50. The pivot at the top centre hangs it from y = 100, down to 50.
  title.SetAnchors({0, 1}, {1, 1});
  title.SetPivot({0.5f, 1});
  title.SetSizeDelta({-40, 50});
  EXPECT_EQ(title.Size(), (Vec2{360, 50}));
  EXPECT_EQ(title.WorldBounds(), (Rect{-180, 50, 360, 50}));
  window.SetSize({200, 100});
  EXPECT_EQ(title.WorldBounds(), (Rect{-80, 0, 160, 50}));
  // The pivot goes to the world's origin while the anchors stay on the top edge at y = 50, hence
  // -50.
  title.Object().SetPosition({0, 0});
  EXPECT_EQ(title.AnchoredPosition(), (Vec2{0, -50}));
}

}  // namespace
}  // namespace engine
