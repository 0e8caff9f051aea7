#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

#include "support/played_game.h"
#include "windows/window_manager.h"

namespace Corvane {

/// The second after a tap on the crystals in the menu, with all that is drawn: its longest frame, which meets the shop
/// for the first time, and in which frame the shop is there.
static void MenuToShop(benchmark::State& state) {
  constexpr int frames = 60;
  double longest = 0;
  int without = 0;
  for (auto _ : state) {
    PlayedGame game("");
    game.engine->renderer.Shot();  // From now on there is something to draw with.
    for (int i = 0; i < 500; ++i) {
      game.engine->Frame(1.0 / 60);
      if (i % 20 == 0) game.engine->Draw();
    }
    game.Begin("tap MainMenu/Status/Crystals\n");
    double sum = 0;
    without = 0;
    for (int i = 0; i < frames; ++i) {
      const auto start = std::chrono::steady_clock::now();
      game.engine->Frame(1.0 / 60);
      game.engine->Draw();
      game.engine->renderer.Painter().Finish();
      const double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
      sum += seconds;
      longest = std::max(longest, seconds);
      without += !WindowManager::Instance().IsPrevWindow(WindowType::ShopWindow);
    }
    if (without == frames) return state.SkipWithError("no shop");
    state.SetIterationTime(sum);
  }
  state.counters["longest frame in ms"] = 1000 * longest;
  state.counters["there in frame"] = without + 1;
}
BENCHMARK(MenuToShop)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

}  // namespace Corvane
