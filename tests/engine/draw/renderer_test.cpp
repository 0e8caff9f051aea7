/*
 * Draws coloured squares and reads single pixels back to find out which one ended up in front, was
 * masked or was left out. Square builds the things, and At takes a new picture of the frame at
 * each call, so a change to a renderer shows in the next check without running a frame. The last
 * tests use cameras directly, one drawing into a target of its own and one just converting
 * coordinates.
 */
#include "engine/draw/renderer.h"

#include "engine/draw/camera.h"
#include "engine/draw/sorting_group.h"
#include "engine/draw/sprite_mask.h"
#include "engine/draw/sprite_renderer.h"
#include "support/engine_test.h"

namespace engine {
namespace {

struct RendererTest : EngineTest {
  SceneObject& camera = SceneObject::Make("Camera");

  RendererTest() {
    // The size 50 is half the height of the view, so 100 units fill 100 pixels and one unit is one
    // pixel. The camera at the origin sees x from -100 to 100 and y from -50 to 50.
    engine->window.Resize(200, 100);
    camera.Add<Camera>().orthographicSize = 50;
  }
  /// A square of one colour around a place.
  SpriteRenderer& Square(const Color& color, const Vec3& place, SceneObject* parent = nullptr, float size = 20) {
    // The sprite is plain white, so the renderer's colour alone decides what is seen.
    auto white = [] {
      Picture picture(4, 4);
      picture.pixels.assign(picture.pixels.size(), 255);
      return Sprite::Of(picture);
    };
    SceneObject& object = SceneObject::Make("square", parent);
    object.SetPosition(place);
    SpriteRenderer& renderer = object.Add<SpriteRenderer>();
    renderer.SetSprite(white());
    renderer.SetSize({size, size});
    renderer.color = color;
    return renderer;
  }
  /// What a picture of the frame shows at a place in the world, as "red", "green", "blue" or "black".
  std::string At(Vec2 place) {
    Picture picture = engine->renderer.Shot();
    Vec3 at = camera.Get<Camera>()->WorldToScreen(Vec3(place));
    // Screen places count from the bottom and picture rows from the top. The origin is at {100,
    // 50} on the screen, which is row 100 - 1 - 50 = 49.
    const uint8_t* pixel = picture.At(int(at.x), picture.height - 1 - int(at.y));
    // Red is asked first, so the answer is clear just for pure colours such as the three below.
    return pixel[0] > 127 ? "red" : pixel[1] > 127 ? "green" : pixel[2] > 127 ? "blue" : "black";
  }
  const Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};
};

TEST_F(RendererTest, DrawsFromTheBackToTheFront) {
  SpriteRenderer& front = Square(red, {0, 0, 0});
  SpriteRenderer& back = Square(green, {0, 5, 0});
  EXPECT_EQ(At({0, 0}), "red") << "what stands lower is nearer";
  front.Object().SetPosition({0, 0, 10});
  EXPECT_EQ(At({0, 0}), "green") << "but for its depth";
  // The checks climb from the weakest rule to the strongest: height, then depth, then order, then
  // sorting layer. Each change turns the result of the one before it.
  back.order = -1;
  EXPECT_EQ(At({0, 0}), "red");
  File("sorting-layers.xml", "<SortingLayers names='Walls Default People'/>");
  // Numbers count from Default, so a layer listed before it is negative.
  EXPECT_EQ(SortingLayer::Named("Walls"), -1);
  back.sortingLayer = SortingLayer::Named("People").value();
  EXPECT_EQ(At({0, 0}), "green");
  back.SetEnabled(false);
  EXPECT_EQ(At({0, 0}), "red");
  front.Object().layer = 3;
  // Clears bit 3, so this camera skips layer 3. Green is already disabled, and nothing is left to
  // see.
  camera.Get<Camera>()->cullingMask = ~(1 << 3);
  EXPECT_EQ(At({0, 0}), "black");
}

TEST_F(RendererTest, KeepsGroupsTogether) {
  SceneObject& person = SceneObject::Make("person");
  person.Add<SortingGroup>();
  Square(red, {0, 40, 0}, &person);
  Square(green, {0, 30, 0}, &person);
  // Covers y from -10 to 50, so both probes lie on it. The group is sorted by the person's own y
  // of 0, in front of the wall's 20, although its squares at 40 and 30 would be behind if sorted
  // alone.
  SpriteRenderer& wall = Square(blue, {0, 20, 0}, nullptr, 60);
  EXPECT_EQ(At({0, 45}), "red");
  EXPECT_EQ(At({0, 35}), "green") << "parts follow each other as in the tree, wherever they are";
  person.SetPosition({0, 25, 0});
  EXPECT_EQ(At({0, 45}), "blue") << "a step further back the wall hides the whole person";
  wall.SetEnabled(false);
  person.SetPosition({});
  // Red spans y 30 to 50 and green 20 to 40, so both cover 35 and the later child wins there.
  person.Child(0).ToLast();
  EXPECT_EQ(At({0, 35}), "red");
}

TEST_F(RendererTest, ShowsThingsOnTheirSideOfMasks) {
  SceneObject& room = SceneObject::Make("room");
  room.Add<SpriteMask>().sprite = engine->sprites.Find("ui/card");
  ASSERT_TRUE(room.Get<SpriteMask>()->sprite);
  room.SetLocalScale(0.2f);
  // Reaches from -45 to 45, so it covers both probes: the origin inside the small mask and x = 40
  // outside it.
  SpriteRenderer& square = Square(red, {}, nullptr, 90);
  EXPECT_EQ(At({0, 0}) + At({40, 0}), "redred");
  square.mask = MaskSide::Inside;
  EXPECT_EQ(At({0, 0}) + At({40, 0}), "redblack");
  square.mask = MaskSide::Outside;
  EXPECT_EQ(At({0, 0}) + At({40, 0}), "blackred");
}

TEST_F(RendererTest, DrawsACameraByHandIntoAPicture) {
  // Far outside the fixture camera's view, which ends at x = 100, so that one stays black.
  Square(red, {300, 0, 0});
  SceneObject& other = SceneObject::Make("by hand");
  Camera& byHand = other.Add<Camera>();
  byHand.SetEnabled(false);
  byHand.orthographicSize = 10;
  other.SetPosition({300, 0, 0});
  engine->renderer.Painter();
  Target target(10, 10);
  const Color none{0, 0, 0, 0};
  engine->renderer.DrawInto(target, byHand, &none);
  Picture picture = target.Read();
  EXPECT_EQ(picture.At(5, 5)[0], 255);
  EXPECT_EQ(At({0, 0}), "black");

  // Two looks of a thing in one picture, each in a channel of its own.
  Material silhouette("silhouette");
  silhouette.Set("_Color", green);
  engine->renderer.DrawInto(target, byHand, &none, &silhouette);
  silhouette.Set("_Color", blue);
  // Without a clear colour the target keeps the green of the first pass, and blue joins it.
  engine->renderer.DrawInto(target, byHand, nullptr, &silhouette);
  picture = target.Read();
  EXPECT_EQ(std::vector<int>(picture.At(5, 5), picture.At(5, 5) + 4), (std::vector<int>{0, 255, 255, 0}));
}

TEST_F(RendererTest, CamerasAnswerWithoutGraphics) {
  camera.SetPosition({100, 50, -5});
  camera.SetActive(false);
  Camera& view = *camera.Get<Camera>();
  EXPECT_FLOAT_EQ(view.Aspect(), 2);
  // The z value passes through unchanged.
  EXPECT_TRUE(Near(view.WorldToScreen({100, 50, 7}), {100, 50, 7}));
  EXPECT_TRUE(Near(view.WorldToScreen({0, 0, 0}), {0, 0, 0}, 1e-3f));
  EXPECT_TRUE(Near(view.ScreenToWorld({200, 100, 0}), {200, 100, 0}, 1e-3f));
  EXPECT_TRUE(Near(view.WorldToViewport({150, 75, 0}), {0.75f, 0.75f, 0}, 1e-4f));
  EXPECT_EQ(view.View(), (Rect{0, 0, 200, 100}));
  EXPECT_EQ(Camera::Main(), nullptr);
  camera.tag = "MainCamera";
  camera.SetActive(true);
  EXPECT_EQ(Camera::Main(), &view);
  EXPECT_FALSE(engine->window.HasGraphics());
}

}  // namespace
}  // namespace engine
