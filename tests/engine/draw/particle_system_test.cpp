/*
 * Drives a particle system over fixed time steps and judges it by its state flags and by how much
 * of a rendered picture is lit. The fixture's object starts inactive, so a test can set the fields
 * before activation reads them. A second system on a child object shows that Play, Stop and Clear
 * reach down the tree.
 */
#include "engine/draw/particle_system.h"

#include "engine/draw/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "support/engine_test.h"
#include "support/keep_picture.h"

namespace engine {
namespace {

struct ParticleSystemTest : EngineTest {
  SceneObject& object = SceneObject::Make("sparks", nullptr, false);
  ParticleSystem& system = object.Add<ParticleSystem>();

  /// How much of the picture is not black.
  int Lit() {
    Picture picture = engine->renderer.Shot();
    int lit = 0;
    // A pixel takes four bytes and the step of 4 reads its red one, so a colour without red counts
    // as black.
    for (size_t i = 0; i < picture.pixels.size(); i += 4) lit += picture.pixels[i] > 0;
    return lit;
  }
};

TEST_F(ParticleSystemTest, PlaysStopsAndClears) {
  system.playOnActivate = false;
  system.lifetime = {0.5f, 0.5f};
  ParticleSystem& below = SceneObject::Make("more", &object).Add<ParticleSystem>();
  below.playOnActivate = system.loop = false;
  object.SetActive(true);
  EXPECT_FALSE(system.Alive());
  system.Play();
  EXPECT_TRUE(system.Emitting() && below.Emitting());
  // Nine steps of 0.1 make 0.9 and two more make 1.1, so the end of the duration falls between the
  // two checks. Particles that live 0.5 are still there after it.
  Frames(9, 0.1);
  EXPECT_TRUE(system.Emitting());
  Frames(2, 0.1);
  EXPECT_FALSE(system.Emitting()) << "its duration is over";
  EXPECT_TRUE(system.Alive());
  EXPECT_TRUE(below.Emitting()) << "it loops";
  system.Stop();
  EXPECT_FALSE(below.Emitting());
  EXPECT_TRUE(below.Alive());
  system.Clear();
  EXPECT_FALSE(below.Alive() || system.Alive());

  engine->clock.SetScale(0);
  system.Play();
  Frames(20, 0.1);
  EXPECT_TRUE(system.Emitting()) << "a paused game keeps it as it is";
  object.SetActive(false);
  EXPECT_FALSE(system.Alive());
}

TEST_F(ParticleSystemTest, DrawsWhatLives) {
  engine->window.Resize(480, 270);
  SceneObject::Make("camera").Add<Camera>();
  system.sprite = {std::shared_ptr<const Sprite>(), engine->sprites.Find("hotel/sparkle")};
  system.shape = ParticleSystem::Shape::Sprite;
  system.shapeSprite = engine->sprites.Find("hotel/sofa-red");
  system.extents = {3, 3};
  system.lifetime = {0.3f, 0.6f};
  system.rate = 200;
  object.SetActive(true);
  EXPECT_EQ(Lit(), 0);
  Frames(5, 0.1);
  int lit = Lit();
  EXPECT_GT(lit, 1000);
  EXPECT_EQ(Lit(), lit);
  KeepPicture(engine->renderer.Shot(), "particles");
  // No frame runs between this and the picture, so the start colour also acts on particles that
  // are already out.
  system.startColor.a = 0;
  EXPECT_EQ(Lit(), 0);
  system.startColor.a = 1;
  system.Stop();
  // 0.7 in all, longer than the longest lifetime of 0.6.
  Frames(7, 0.1);
  EXPECT_EQ(Lit(), 0);
}

/// Like all that is made for the world.
TEST_F(ParticleSystemTest, DrawsOnACanvas) {
  SceneObject::Make("camera").Add<Camera>().background = {0, 0, 0, 1};
  SceneObject& canvas = SceneObject::Make("canvas");
  canvas.Add<Canvas>();
  CanvasGroup& group = canvas.Add<CanvasGroup>();
  object.SetParent(&canvas);
  system.sprite = {std::shared_ptr<const Sprite>(), engine->sprites.Find("hotel/sparkle")};
  system.filled = true;
  object.SetActive(true);
  // No frame has run yet: a filled system has its particles from activation on, while the unfilled
  // one above starts with an empty picture.
  EXPECT_GT(Lit(), 1000);
  group.alpha = 0;
  EXPECT_EQ(Lit(), 0);
}

}  // namespace
}  // namespace engine
