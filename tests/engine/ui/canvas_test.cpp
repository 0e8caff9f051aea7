/*
 * Lays out small scenes on a canvas designed for 1920 × 1080 and checks where the parts land,
 * which of them a touch finds and what colours reach the picture. Each test shows its objects from
 * text and may then resize the window or alter a component. Where a new size or camera has to take
 * effect, it runs a frame before it measures.
 */
#include "engine/ui/canvas.h"

#include "engine/draw/camera.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/interface_test.h"

namespace engine {
namespace {

struct CanvasTest : InterfaceTest {};

TEST_F(CanvasTest, HoldsTheLayoutInEveryWindow) {
  SceneObject& corner = Show(R"(<object rect="bottom-right 0 0 100 100"/>)");
  SceneObject& middle = Show(R"(<object rect="center 0 0 1920 1080"/>)");
  // The scale is the smaller of width / 1920 and height / 1080, so that the whole design fits:
  // 1024 × 600 gives 0.533 and 0.556, hence 0.533; 3440 × 1440 gives 1.79 and 1.33, hence 4 / 3.
  for (auto [width, height, scale] :
       {std::tuple{1920, 1080, 1.0f}, {1024, 600, 1024 / 1920.0f}, {3440, 1440, 4 / 3.0f}, {3840, 2160, 2.0f}}) {
    engine->window.Resize(width, height);
    Frames(1);
    EXPECT_FLOAT_EQ(corner.Parent()->Get<Canvas>()->ScaleFactor(), scale);
    EXPECT_NEAR(Place(corner).Max().x, width, 0.1);
    EXPECT_NEAR(Place(corner).y, 0, 0.1);
    EXPECT_NEAR(Place(corner).width, 100 * scale, 0.1);
    EXPECT_NEAR(Place(middle).Center().x, float(width) / 2, 0.1);
    EXPECT_GE(Place(middle).x, -0.1);
    EXPECT_GE(Place(middle).y, -0.1);
  }
}

TEST_F(CanvasTest, TouchesFindWhatIsDrawnLast) {
  Show(R"(
    <object name="Below" rect="fill"><HitArea/></object>
    <object name="Left" rect="center -100 0 300 300"><HitArea/>
      <object name="Label" rect="fill"><Text text="through"/></object>
      <object name="Inner" rect="fill"><HitArea/></object>
    </object>
    <object name="Off" rect="fill" active="false"><HitArea/></object>
    <object name="Shielded" rect="fill"><CanvasGroup blocksTouches="false"/><HitArea/>
      <object name="Own" rect="center 500 0 10 10"><CanvasGroup ignoreParentGroups="true"/><HitArea/></object>
    </object>
    <object name="Masked" rect="center 0 400 100 100"><RectMask/>
      <object name="Long" rect="center 0 0 100 900"><HitArea/></object>
    </object>
    <object name="Flat" rect="fill" scale="0 1"><HitArea/></object>)");
  // Children come before their parents, and later siblings before earlier ones. Label has no hit
  // area, Off is inactive, Shielded lets touches through and Flat has no width. Long reaches down
  // to y = 490, but its mask begins at 890.
  EXPECT_EQ(Hits({960, 540}), "Inner Left Below");
  EXPECT_EQ(Hits({1460, 540}), "Own Below");
  EXPECT_EQ(Hits({960, 940}), "Long Below");

  // A canvas of its own order lies above or below the others, whatever its place in the tree.
  SceneObject& window = Show(R"(<object name="Window" rect="fill"><HitArea/>
      <object name="Lifted" rect="fill"><Canvas overrideSorting="true" sortingOrder="9"/><HitArea/></object></object>)",
                             R"(sortingOrder="-1")");
  // Lifted has order 9 and its window -1, so Below, on the first canvas, comes between them.
  // Without the override Lifted falls back to its window's order.
  EXPECT_EQ(Hits({10, 10}), "Lifted Below Window");
  window.Child(0).Get<Canvas>()->overrideSorting = false;
  EXPECT_EQ(Hits({10, 10}), "Below Lifted Window");
}

TEST_F(CanvasTest, FillsTheViewOfItsCamera) {
  engine->window.Resize(1024, 600);
  SceneObject& eye = SceneObject::Make("Camera");
  eye.SetPosition({5000, 300});
  eye.Add<Camera>().orthographicSize = 100;
  SceneObject& corner = Show(R"(<object name="Corner" rect="top-right 0 0 192 108"><HitArea/></object>)");
  corner.Parent()->Get<Canvas>()->worldCamera = eye.Get<Camera>();
  Frames(1);
  Vec3 edge = eye.Get<Camera>()->WorldToScreen(Vec3(Place(corner).Max()));
  EXPECT_NEAR(edge.x, 1024, 0.1);
  EXPECT_NEAR(edge.y, 600, 0.1);
  // Scaled by 0.533 the object is 102.4 × 57.6 pixels and starts at x = 921.6, y = 542.4. So (923,
  // 543) is just inside and x = 919 just outside.
  EXPECT_EQ(Hits({1023 - 100, 599 - 56}), "Corner");
  EXPECT_EQ(Hits({1023 - 104, 599}), "");
}

TEST_F(CanvasTest, MasksAndFadesWhatIsBelow) {
  engine->window.Resize(192, 108);
  Show(R"(<object rect="fill"><Image color="#000000"/></object>
    <object rect="center -480 0 600 600"><Image sprite="ui/round-green" enabled="false"/><Mask/>
      <object rect="center 0 0 2000 2000"><Image color="#ff0000"/></object></object>
    <object rect="center 480 0 600 600"><RectMask/><CanvasGroup alpha="0.5"/>
      <object rect="center 0 0 2000 500"><Image color="#00ff00"/>
        <object rect="center 0 0 100 100"><CanvasGroup ignoreParentGroups="true"/><Image color="#0000ff"/></object>
      </object></object>)");
  Frames(1);
  Picture picture = engine->renderer.Shot();
  auto at = [&](int x, int y) {
    const uint8_t* pixel = picture.At(x, y);
    return fmt::format("{:02x}{:02x}{:02x}", pixel[0], pixel[1], pixel[2]);
  };
  // At a scale of 0.1 the round mask has its centre at (48, 54) and a radius of 30. The point (21,
  // 27) is inside its square but 38 from the centre. The mask's own image is disabled and still
  // cuts its children.
  EXPECT_EQ(at(48, 54), "ff0000") << "in the middle of the round mask";
  EXPECT_EQ(at(21, 27), "000000") << "in its corner";
  EXPECT_EQ(at(160, 54).substr(0, 2) + at(160, 54).substr(4), "0000");
  EXPECT_NEAR(picture.At(160, 54)[1], 128, 2);
  EXPECT_EQ(at(144, 54), "0000ff") << "a group of its own";
  EXPECT_EQ(at(110, 54), "000000") << "outside of the rectangle";
}

}  // namespace
}  // namespace engine
