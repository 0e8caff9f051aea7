/*
 * Times the copying of a template and a frame of many small components. GuestTemplate builds a
 * little family of objects, makes a template of it and destroys the original, so the scene then
 * holds nothing but the copies that the benchmarks make. CopyTemplate clears these away now and
 * then, while FrameOfComponents makes them all beforehand.
 */
#include <benchmark/benchmark.h>

#include "engine/engine.h"
#include "engine/scene/template.h"

namespace engine {
namespace {

class Drifter : public Component {
 public:
  static void Describe(Type<Drifter>& type) { type.Field("speed", &Drifter::speed).Field("leader", &Drifter::leader); }
  void OnFrame() override {
    Object().SetLocalPosition(Object().LocalPosition() + Vec3(speed, speed) * Clock::Get().Delta());
  }
  float speed = 3;
  Ref<SceneObject> leader;
};

/// Five objects, three of which move themselves every frame.
std::unique_ptr<Template> GuestTemplate() {
  SceneObject& guest = SceneObject::Make("guest", nullptr, false);
  SceneObject& body = SceneObject::Make("body", &guest);
  // Guest and body lead each other, so the template holds references that go both down and up
  // within it.
  guest.Add<Drifter>().leader = body;
  body.Add<Drifter>().leader = guest;
  SceneObject::Make("head", &body).Add<Drifter>().leader = body;
  SceneObject::Make("arm", &body);
  SceneObject::Make("shadow", &guest);
  auto result = std::make_unique<Template>(guest);
  guest.DestroyNow();
  return result;
}

void CopyTemplate(benchmark::State& state) {
  Engine engine({});
  auto guest = GuestTemplate();
  int copies = 0;
  for (auto _ : state) {
    guest->CopyInactive().SetActive(true);
    // After each thousand copies, which are 5000 objects, the scene is emptied with the clock
    // stopped; otherwise the copies would pile up for as long as the benchmark runs.
    if (++copies % 1000) continue;
    state.PauseTiming();
    while (!engine.scenes.Active().Roots().empty()) engine.scenes.Active().Roots().back()->DestroyNow();
    engine.Frame(0.01);
    state.ResumeTiming();
  }
}
BENCHMARK(CopyTemplate)->Unit(benchmark::kMicrosecond);

void FrameOfComponents(benchmark::State& state) {
  Engine engine({});
  auto guest = GuestTemplate();
  // With three Drifters in each copy this makes 6000 components.
  for (int i = 0; i < 2000; ++i) guest->CopyInactive().SetActive(true);
  for (auto _ : state) engine.Frame(1.0 / 60);
}
BENCHMARK(FrameOfComponents)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
