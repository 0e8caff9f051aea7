/*
 * Times GameState's Update when the game is at rest. Types and bindings are set up before the
 * state is created, and a hundred frames pass before the measurement; within it only Update is
 * called, without an engine frame.
 */
#include <filesystem>

#include "engine/engine.h"
#include "game_types.h"
#include "save/game_state.h"
#include "start/project_installer.h"
#include "support/allocations.h"

namespace Corvane {
namespace {

/// A frame of all controllers in which nothing changes.
void RegistryFrame(benchmark::State& state) {
  engine::Engine engine(
      {.content = HOTEL_CONTENT, .data = std::filesystem::temp_directory_path() / "hotel-measurements"});
  engine.log.quiet = true;
  RegisterGameTypes(engine.types);
  InstallBindings(engine.services);
  GameState::TryCreate();
  // One known entry is looked up as a sign that the state was filled, since a half-empty one would
  // look too fast.
  if (!GameState::Instance()->Find("vote_us")) return state.SkipWithError("the registry is not complete");
  for (int i = 0; i < 100; ++i) engine.Frame(1.0 / 60), GameState::Instance()->Update();
  CountAllocations count(state);
  for (auto _ : state) GameState::Instance()->Update();
}
BENCHMARK(RegistryFrame)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Corvane
