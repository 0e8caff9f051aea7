/*
 * Times two parts of a frame by themselves, the tweens and the rig animations. Each benchmark
 * fills a fresh engine, then steps the clock and runs the one system by hand instead of calling
 * Frame, so other work of a frame stays out of the result.
 */
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/animation/rig_player.h"
#include "engine/engine.h"
#include "engine/time/moves.h"

namespace engine {
namespace {

void StepTweens(benchmark::State& state) {
  Engine engine({});
  for (int i = 0; i < state.range(0); ++i) {
    SceneObject& thing = SceneObject::Make("thing");
    // A length of 1e6 is 60 million steps of 1/60, so no tween ends while it is measured and the
    // load stays even.
    Sequence().Append(MoveLocalTo(thing, {100, 100}, 1e6f)).Join(ScaleTo(thing, 2, 1e6f)).Play();
  }
  for (auto _ : state) {
    engine.clock.Step(1.0 / 60);
    engine.tweens.Run();
  }
}
BENCHMARK(StepTweens)->Arg(10000)->Unit(benchmark::kMicrosecond);

void StepPeople(benchmark::State& state) {
  Engine engine({.content = HOTEL_CONTENT, .data = std::filesystem::temp_directory_path().string()});
  for (int i = 0; i < state.range(0); ++i) {
    RigPlayer& person = SceneObject::Make("person").Add<RigPlayer>();
    person.SetRig(engine.assets.Load<Rig>("rigs/person"));
    person.SetSkin("anna");
    person.Play(0, "walk_W", true);
  }
  for (auto _ : state) {
    engine.clock.Step(1.0 / 60);
    engine.animations.Run();
  }
}
BENCHMARK(StepPeople)->Arg(30)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
