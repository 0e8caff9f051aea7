/*
 * Times the drawing of a made-up hotel at three widths. MakeLevel builds the scene out of single
 * sprites, and the benchmark lays a dozen texts over it. One Frame is run at the start; after that
 * only Draw and Finish are called, so game time stands still while the people are shifted by hand.
 */
#include <benchmark/benchmark.h>

#include <cstdlib>

#include "engine/draw/camera.h"
#include "engine/draw/sorting_group.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/engine.h"
#include "engine/text/text_layout.h"
#include "support/as_picture.h"

namespace engine {
namespace {

// The place is relative to the parent if there is one; the object takes the sprite's name.
SpriteRenderer& Put(const std::string& sprite, Vec2 place, SceneObject* parent = nullptr, int layer = 0) {
  SceneObject& object = SceneObject::Make(sprite, parent);
  object.SetLocalPosition(Vec3(place));
  SpriteRenderer& renderer = object.Add<SpriteRenderer>();
  renderer.SetSprite(Sprites::Get().Find(sprite));
  renderer.sortingLayer = layer;
  return renderer;
}

// A person is 13 sprites under one object, so the thirty of them make 390. The places of the parts
// are relative to the person's own.
void PutPerson(Vec2 place, const std::string& color, SceneObject& people) {
  SceneObject& person = SceneObject::Make("person", &people);
  person.SetPosition(Vec3(place));
  person.Add<SortingGroup>();
  Put("people/shadow", {0, 4}, &person);
  // One picture serves both sides: side -1 puts it at x = -18 and flips it, side 1 puts it at 18
  // as it is.
  for (float side : {-1.0f, 1.0f}) Put("people/leg-jeans", {18 * side, 58}, &person).flipX = side < 0;
  for (float side : {-1.0f, 1.0f}) Put("people/sleeve-" + color, {36 * side, 122}, &person).flipX = side < 0;
  Put("people/torso-hoodie-" + color, {0, 56}, &person);
  Put("people/head-light", {0, 134}, &person);
  for (const char* part : {"eyes-open", "brows-calm", "mouth-smile", "blush", "glasses", "beard-ginger"})
    Put(std::string("people/") + part, {0, 180}, &person);
}

/// A hotel full of guests, who are the children of what it returns.
SceneObject& MakeLevel() {
  SceneObject::Make("camera").Add<Camera>().background = {0.98f, 0.9f, 0.75f, 1};
  for (int i = -2; i < 2; ++i) {
    float x = 640 * float(i);
    Put("hotel/floor-inner", {x, 200}, nullptr, -3);
    Put("hotel/wall", {x, 540}, nullptr, -3);
  }
  for (int i = 0; i < 4; ++i) Put("hotel/room-teal", {-500 + 380 * float(i), 60}, nullptr, -2);
  for (int i = 0; i < 3; ++i) Put("hotel/sofa-teal", {-700 + 600 * float(i), 10});
  Put("hotel/carpet-red", {100, -320}, nullptr, -2);
  Put("hotel/desk", {-650, -250});
  Put("hotel/bar-counter", {650, -100});
  SceneObject& people = SceneObject::Make("people");
  const char* colors[] = {"sky", "red"};
  // Three rows of ten with the two colors in turn: i = 13 stands in column 3 of row 1, at x = -290
  // and y = -280, in red.
  for (int i = 0; i < 30; ++i)
    PutPerson({-800 + 170 * float(i % 10), -150 - 130 * float(i / 10)}, colors[i % 2], people);
  return people;
}

/// Drawing alone, on the width that is given; HOTEL_PICTURE names a file that is to show it.
void FrameOfFullLevel(benchmark::State& state) {
  int width = int(state.range(0));
  Engine engine({.content = HOTEL_CONTENT, .data = {}, .width = width, .height = width * 9 / 16});
  SceneObject& people = MakeLevel();
  std::vector<TextLayout> texts(12);
  // The overlay refers to the texts and the width of this function, so it must not be called after
  // they are gone.
  engine.renderer.SetOverlay([&](Painter& painter) {
    // The texts are placed as on a picture 1920 wide and scaled to the real one, by about 0.53 at
    // a width of 1024.
    float scale = float(width) / 1920;
    for (size_t i = 0; i < texts.size(); ++i) {
      texts[i].Set("185 / 280 guests", {}, {300 * float(i % 6) + 40, 1000 - 60 * float(i / 6), 300, 60});
      texts[i].Draw(painter, {{scale, 0}, {0, scale}, {}});
    }
  });
  engine.Frame(0.01);
  Picture picture = engine.renderer.Shot();
  if (const char* file = std::getenv("HOTEL_PICTURE")) picture.Save(file);
  const auto draw = [&] {
    // The crowd goes to and fro between x = 0 and x = 1, so no frame finds the people where the
    // last one left them.
    people.SetLocalPosition({people.LocalPosition().x == 0 ? 1.0f : 0.0f, 0, 0});
    engine.Draw();
    engine.renderer.Painter().Finish();
  };
  for (int i = 0; i < 20; ++i) draw();
  for (auto _ : state) draw();
  state.counters["pieces"] = engine.renderer.Painter().Pieces();
  state.counters["texture MB"] = double(Texture::TotalBytes()) / (1 << 20);
}
BENCHMARK(FrameOfFullLevel)->Arg(1024)->Arg(1920)->Arg(3840)->Apply(AsPicture);

}  // namespace
}  // namespace engine
