/*
 * Times a frame of the lobby scene without drawing, and counts its allocations, after the types
 * are registered and the scene is loaded.
 */
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/engine.h"
#include "game_types.h"
#include "support/allocations.h"

namespace Corvane {

/// A frame of the first hotel with all its people, without drawing it.
static void LobbyFrame(benchmark::State& state) {
  const auto data = std::filesystem::temp_directory_path() / "lobby-bench";
  engine::Engine engine({.content = HOTEL_CONTENT, .data = data.string()});
  engine.log.quiet = true;
  RegisterGameTypes(engine.types);
  engine.scenes.LoadAlone("Seaside_Main");
  // Ten seconds of game time pass first, so that loading and first steps are in neither the time
  // nor the count.
  for (int i = 0; i < 600; ++i) engine.Frame(1.0 / 60);
  if (!engine.scenes.Find("Seaside_Main")) state.SkipWithError("the hotel is not there");
  const CountAllocations count(state);
  for (auto _ : state) engine.Frame(1.0 / 60);
}
BENCHMARK(LobbyFrame)->Unit(benchmark::kMicrosecond);

}  // namespace Corvane
