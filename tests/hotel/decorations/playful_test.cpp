/*
 * Taps on a playful thing lying over a button and checks that both hear it, and that the thing
 * stays silent when missed or hidden.
 */
#include "hotel/decorations/playful.h"

#include "engine/collision/collider.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/ui/button.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

struct PlayfulTest : engine::EngineTest {
  struct Ear : engine::Referable {
    void Hear() { ++heard; }
    int heard = 0;
  };
  engine::SceneObject& Thing(const char* name) {
    engine::SceneObject& thing = engine::SceneObject::Make(name);
    thing.Add<engine::BoxCollider>().SetSize({100, 100});
    return thing;
  }
  // Frames run after the press and again after the release, so the two are handled apart.
  void Tap(engine::Vec2 place) {
    for (const auto kind : {engine::InputEvent::Kind::Press, engine::InputEvent::Kind::Release}) {
      engine->input.Add({.kind = kind, .position = place});
      Frames(30);
    }
  }
};

TEST_F(PlayfulTest, AnswersWhereItIsSeenAndLeavesTheTapToTheGame) {
  engine::SceneObject& eye = engine::SceneObject::Make("Eye");
  eye.tag = "MainCamera";
  // Centred here, the camera makes input places equal world places: (20, 20) falls inside both
  // boxes, which reach 50 from the origin, and (300, 300) outside.
  eye.SetPosition({960, 540, 0});
  eye.Add<engine::Camera>();
  Ear room, bird;
  Thing("Room").Add<engine::Button>().click.Add(&room, &Ear::Hear);
  engine::SceneObject& parrot = Thing("Parrot");
  auto& picture = parrot.Add<engine::SpriteRenderer>();
  parrot.Add<Playful>().touched.Add(&bird, &Ear::Hear);
  Frames(1);
  Tap({20, 20});
  EXPECT_EQ(bird.heard, 1);
  EXPECT_EQ(room.heard, 1) << "lies behind it";
  Tap({300, 300});
  EXPECT_EQ(bird.heard, 1);
  picture.SetEnabled(false);
  Tap({20, 20});
  EXPECT_EQ(bird.heard, 1) << "out of sight";
  // Two in all: the room heard both near taps, even with the bird hidden, and not the far one.
  EXPECT_EQ(room.heard, 2);
}

}  // namespace
}  // namespace Corvane
