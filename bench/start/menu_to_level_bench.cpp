#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

#include "support/played_game.h"
#include "windows/window_manager.h"

namespace Corvane {

/// From a tap on "Play" in the play window until the goals of the level are seen: the time that the processor works,
/// and the longest frame. Nothing is drawn.
static void MenuToLevel(benchmark::State& state) {
  double longest = 0;
  const auto isOpen = [](WindowType type) {
    const WindowController* window = WindowManager::Instance().CurrentWindow();
    return window && window->Type == type && window->IsVisible();
  };
  for (auto _ : state) {
    PlayedGame game("sleep 1\nbot level=12 levels=0\ntap MainMenu/PlayButton/Button\n");
    if (!game.Until([&] { return isOpen(WindowType::PlayWindow); })) return state.SkipWithError("no play window");
    for (int i = 0; i < 30; ++i) game.engine->Frame(1.0 / 60);  // It comes to rest.
    game.Begin("tap PlayWindow/Content/PlayButton\n");
    double sum = 0;
    for (int i = 0; i < 600 && !isOpen(WindowType::ObjectivesWindow); ++i) {
      const auto start = std::chrono::steady_clock::now();
      game.engine->Frame(1.0 / 60);
      const double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
      sum += seconds;
      longest = std::max(longest, seconds);
    }
    if (!isOpen(WindowType::ObjectivesWindow)) return state.SkipWithError("no level");
    state.SetIterationTime(sum);
  }
  state.counters["longest frame in ms"] = 1000 * longest;
}
BENCHMARK(MenuToLevel)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace Corvane
