#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/engine.h"
#include "engine/ui/text.h"
#include "game_types.h"

namespace engine {
namespace {

/// The gallery: a window, a heads-up display and a list, about 200 objects.
struct Gallery {
  Engine engine{{.content = HOTEL_CONTENT, .data = {}}};
  Gallery() {
    Corvane::RegisterGameTypes(engine.types);
    engine.scenes.LoadAlone("UIGallery");
    for (int i = 0; i < 3; ++i) engine.Frame(1.0 / 60);
  }
};

void FrameOfInterface(benchmark::State& state) {
  Gallery gallery;
  for (auto _ : state) gallery.engine.Frame(1.0 / 60);
}
BENCHMARK(FrameOfInterface)->Unit(benchmark::kMicrosecond);

/// Up to the graphics card, whose work is left out.
void DrawingOfInterface(benchmark::State& state) {
  Gallery gallery;
  Painter& painter = gallery.engine.renderer.Painter();
  for (auto _ : state) {
    painter.BeginFrame({});
    auto start = std::chrono::steady_clock::now();
    gallery.engine.interface.Draw(painter);
    state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    painter.EndFrame();
  }
  state.counters["pieces"] = painter.Pieces();
}
BENCHMARK(DrawingOfInterface)->Unit(benchmark::kMicrosecond)->UseManualTime();

void TouchOnInterface(benchmark::State& state) {
  Gallery gallery;
  for (auto _ : state) benchmark::DoNotOptimize(gallery.engine.events.Raycast({960, 300}));
}
BENCHMARK(TouchOnInterface)->Unit(benchmark::kMicrosecond);

/// A label that changes every frame within a list, as a counter does.
void LayoutOfList(benchmark::State& state) {
  Gallery gallery;
  Text& text = *gallery.engine.scenes.FindObject("Speech")->InChildren<Text>();
  for (int i = 0; auto _ : state) {
    text.SetText(std::to_string(++i));
    gallery.engine.layouts.Run();
  }
}
BENCHMARK(LayoutOfList)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
