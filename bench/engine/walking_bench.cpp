/*
 * Times colliders that are partly in motion, the search for a path, and the answer to a query
 * after the floor has moved. The last two share FurnishFloor, and no benchmark needs content from
 * disk, so Options names only a data folder.
 */
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/engine.h"
#include "engine/walking/walk_shape.h"

namespace engine {
namespace {

EngineOptions Options() { return {.data = std::filesystem::temp_directory_path().string()}; }

/// A full hotel: most things stand, some people walk.
void StepColliders(benchmark::State& state) {
  Engine engine(Options());
  std::vector<SceneObject*> people;
  for (int i = 0; i < state.range(0); ++i) {
    SceneObject& thing = SceneObject::Make("thing");
    // Twenty to a row: i = 45 comes to x = 650 and y = 180. Every fifth thing is a person, 40 of
    // 200.
    thing.SetPosition({float(i % 20) * 130, float(i / 20) * 90});
    thing.Add<BoxCollider>();
    if (i % 5 == 0) people.push_back(&thing);
  }
  float way = 0;
  for (auto _ : state) {
    way += 2;
    // The remainder keeps x below 2600, which is the width of the 20 columns of 130.
    for (SceneObject* person : people) person->SetPosition({std::fmod(way + person->Position().x, 2600.0f), 300});
    engine.colliders.Step();
  }
}
BENCHMARK(StepColliders)->Arg(200)->Unit(benchmark::kMicrosecond);

/// A floor with twenty things on it.
void FurnishFloor() {
  auto add = [](WalkShape& shape, Vec2 at, Vec2 size) {
    shape.Object().SetPosition(Vec3(at));
    // The corners are relative to the object, whose position is thus the corner with the lowest x
    // and y.
    shape.points = {{0, 0}, {size.x, 0}, size, {0, size.y}};
  };
  add(SceneObject::Make("floor").Add<WalkArea>(), {0, 0}, {2600, 700});
  for (int i = 0; i < 20; ++i)
    add(SceneObject::Make("thing").Add<WalkObstacle>(), {100 + float(i % 10) * 250, 150 + float(i / 10) * 300},
        {160, 90});
}

void FindPath(benchmark::State& state) {
  Engine engine(Options());
  FurnishFloor();
  // The straight line is blocked: at x = 100 it is at y = 190, inside the first thing, which
  // reaches from 150 to 240. A way round has to be found.
  for (auto _ : state) benchmark::DoNotOptimize(engine.walking.Find({20, 180}, {2580, 500}));
}
BENCHMARK(FindPath)->Unit(benchmark::kMicrosecond);

void MakeWalkMesh(benchmark::State& state) {
  Engine engine(Options());
  FurnishFloor();
  SceneObject* floor = engine.scenes.FindObject("floor");
  for (auto _ : state) {
    // The floor is at a new place in each round, so no answer can be carried over from the round
    // before.
    floor->SetPosition(floor->Position() + Vec3(1, 0));
    benchmark::DoNotOptimize(engine.walking.Nearest({20, 180}, 100));
  }
}
BENCHMARK(MakeWalkMesh)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
