#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

#include "bot/bot_line.h"
#include "core/start/project_installer.h"
#include "engine/engine.h"
#include "engine/program/checks.h"
#include "engine/program/script.h"
#include "engine/program/script_lines.h"
#include "game_types.h"
#include "level/flow/level_controller.h"

namespace Corvane {

/// A second of a busy level that the bot plays, without drawing it.
static void HeadlessLevel(benchmark::State& state) {
  const auto data = std::filesystem::temp_directory_path() / "level-bench";
  std::filesystem::remove_all(data);
  std::filesystem::create_directories(data);
  const std::string script = data / "script.txt";
  std::ofstream(script) << "wait AgreementWindow\nsleep 1\ntap OkButton\nwait StartMenu\nsleep 1\ntap PlayButton\n"
                           "wait MainMenu\nbot level=12 levels=100000 reaction=0.7\n";
  engine::Engine engine({.content = HOTEL_CONTENT, .data = data.string()});
  engine.log.quiet = true;
  engine.clock.Simulate(std::chrono::sys_days(std::chrono::year(2026) / 6 / 1));
  engine::Checks checks;
  engine::ScriptLines lines;
  AddBotLine(lines);
  RegisterGameTypes(engine.types);
  InstallBindings(engine.services);
  engine.scenes.LoadAlone("EntryPoint");
  engine::Script player(script);
  player.Start();
  for (int i = 0; i < 10000 && !LevelController::Playing(); ++i) engine.Frame(1.0 / 60);
  if (!LevelController::Playing()) state.SkipWithError("no level begins");
  for (auto _ : state)
    for (int i = 0; i < 60; ++i) engine.Frame(1.0 / 60);
  state.counters["game seconds"] = benchmark::Counter(double(state.iterations()), benchmark::Counter::kIsRate);
}
BENCHMARK(HeadlessLevel)->Unit(benchmark::kMillisecond);

}  // namespace Corvane
