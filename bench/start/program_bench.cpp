#include <benchmark/benchmark.h>
#include <spawn.h>
#include <sys/wait.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>
#include <thread>
#include <vector>

extern char** environ;

namespace Corvane {
namespace {

namespace fs = std::filesystem;
using Steady = std::chrono::steady_clock;

/// The most memory that a process has held so far, in megabytes.
double PeakOf(pid_t process) {
  std::ifstream status("/proc/" + std::to_string(process) + "/status");
  double kilobytes = 0;
  for (std::string word; status >> word;)
    if (word == "VmHWM:") status >> kilobytes;
  return kilobytes / 1024;
}

/// A player's folder, and the real program that is played with it.
class Player {
 public:
  /// The first start, which asks for consent.
  Player() {
    fs::create_directories(folder);
    Play("wait AgreementWindow\nsleep 1\ntap OkButton\nwait StartMenu", true);
  }
  ~Player() { fs::remove_all(folder); }

  void Play(const char* script, bool headless) {
    const std::string program = fs::read_symlink("/proc/self/exe").parent_path() / "hotel";
    std::ofstream(folder / "script") << script;
    std::vector<std::string> words{program, "--data", folder / "data", "--script", folder / "script"};
    if (headless) words.push_back("--headless");
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    // A window that nobody sees, and no sound card.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_addopen(&files, 1, "/dev/null", 1, 0);

    const Steady::time_point start = Steady::now();
    pid_t process = 0;
    int status = posix_spawn(&process, program.c_str(), &files, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&files);
    for (peak = 0; status == 0 && waitpid(process, &status, WNOHANG) == 0;) {
      peak = std::max(peak, PeakOf(process));
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    failed = failed || status != 0;
    seconds = std::chrono::duration<double>(Steady::now() - start).count();
  }

  double seconds = 0, peak = 0;  ///< Of the last run.
  bool failed = false;

 private:
  const fs::path folder = fs::temp_directory_path() / ("hotel-player-" + std::to_string(getpid()));
};

/// From the second start of the program until "Play" is seen and can be touched, and to the end.
void StartToMenu(benchmark::State& state, bool headless) {
  Player player;
  for (auto _ : state) {
    player.Play("reach PlayButton\nsleep 0.001", headless);
    state.SetIterationTime(player.seconds);
  }
  if (player.failed) state.SkipWithError("the program failed");
}
BENCHMARK_CAPTURE(StartToMenu, window, false)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(StartToMenu, headless, true)->UseManualTime()->Unit(benchmark::kMillisecond);

/// Of a run without pictures that plays a level for a while.
void PeakMemory(benchmark::State& state) {
  Player player;
  for (auto _ : state)
    player.Play("wait StartMenu\ntap PlayButton\nwait MainMenu\nbot level=12 levels=1 reaction=0.7", true);
  state.counters["megabytes"] = player.peak;
  if (player.failed) state.SkipWithError("the program failed");
}
BENCHMARK(PeakMemory)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Corvane
