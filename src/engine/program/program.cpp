#include "engine/program/program.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/engine.h"
#include "engine/program/checks.h"
#include "engine/program/options.h"
#include "engine/program/script.h"
#include "engine/program/script_lines.h"
#include "engine/program/window_events.h"

namespace engine {

namespace {

namespace fs = std::filesystem;
using Steady = std::chrono::steady_clock;

constexpr double FrameSeconds = 1.0 / 60;

/// The player's folder of a headless run that names none: empty at first, and gone afterwards.
class OwnFolder {
 public:
  explicit OwnFolder(const Options& options) {
    if (options.headless && options.data.empty()) path = fs::temp_directory_path() / fmt::format("hotel-{}", getpid());
  }
  ~OwnFolder() {
    std::error_code ignored;
    if (!path.empty()) fs::remove_all(path, ignored);
  }
  fs::path path;
};

/// Two games of one player would overwrite what the other one saved.
class OnlyGame {
 public:
  ~OnlyGame() { ::close(file); }
  void Claim(const fs::path& data) {
    // It may belong to another user, who opened the game first.
    const fs::path path = data / "open";
    file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) file = ::open(path.c_str(), O_RDONLY | O_CREAT | O_CLOEXEC, 0644);
    if (file < 0 && fs::exists(path)) throw std::runtime_error(path.string() + " belongs to another user.");
    if (::flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
      throw std::runtime_error("the game is already open.");
  }

 private:
  int file = -1;
};

/// All that this run logs stands in the player's folder; the terminal only hears what is wrong.
void KeepLog(Engine& engine) {
  const auto file = std::make_shared<std::ofstream>(engine.application.DataFolder() / "log.txt");
  engine.log.AddReceiver([file](const LogMessage& message) { *file << message.Lines() << std::flush; });
  engine.log.onlyComplaints = true;
}

EngineOptions EngineOptionsOf(const Options& options, const Game& game, const OwnFolder& own) {
  EngineOptions engine;
  engine.content = (fs::read_symlink("/proc/self/exe").parent_path() / "content").string();
  engine.data = own.path.empty() ? options.data : own.path.string();
  engine.cloud = options.cloud;
  engine.identity = game.identity;
  const auto now = uint64_t(Steady::now().time_since_epoch().count());
  engine.seed = options.seed.value_or(options.headless ? 1 : now);
  engine.sound = !options.headless;
  engine.window = options.headless ? Window::Kind::Headless : Window::Kind::Screen;
  engine.width = options.width;
  engine.height = options.height;
  return engine;
}

/// Waits until the next frame is due, where the screen does not, and returns the seconds since the last one.
class Pace {
 public:
  double Next() {
    // A little early: the screen itself makes the last bit of the wait.
    const std::chrono::duration<double> wait(0.9 * Window::Get().FrameSeconds());
    std::this_thread::sleep_until(last + std::chrono::duration_cast<Steady::duration>(wait));
    const Steady::time_point before = std::exchange(last, Steady::now());
    return std::chrono::duration<double>(last - before).count();
  }

 private:
  Steady::time_point last = Steady::now();
};

/// Names the window in the player's language.
class Title {
 public:
  explicit Title(const std::string& term) : term(term) {}
  void Follow() {
    const Localization& localization = Localization::Get();
    if (std::exchange(shown, localization.Version()) == localization.Version()) return;
    if (const auto text = localization.Translate(term)) Window::Get().SetTitle(*text);
  }

 private:
  const std::string& term;
  int shown = -1;
};

/// Passes on what the system told the window. While that is minimised the game stands still. False when the player
/// closed it.
bool Listen(Engine& engine) {
  bool hidden = false;
  do {
    if (hidden) WindowEvents::Wait();
    WindowEvents events = WindowEvents::Take();
    for (InputEvent& event : events.input) engine.input.Add(std::move(event));
    if (events.focused == false || events.paused == true) engine.input.ReleaseAll();
    if (events.focused) engine.scenes.TellFocus(*events.focused);
    if (events.paused) {
      hidden = *events.paused;
      engine.scenes.TellPause(hidden);
      engine.audio.SetSilent(hidden);
    }
    if (events.quit) return false;
  } while (hidden);
  return true;
}

int Run(const Game& game, const Options& options) {
  const OwnFolder own(options);
  std::optional<Script> script;
  if (!options.script.empty()) script.emplace(options.script);

  OnlyGame only;
  Engine engine(EngineOptionsOf(options, game, own));
  only.Claim(engine.application.DataFolder());
  KeepLog(engine);
  Checks checks;
  ScriptLines scriptLines;
  using namespace std::chrono_literals;
  if (options.headless) engine.clock.Simulate(options.now.value_or(std::chrono::sys_days(2026y / 6 / 1) + 12h));
  if (game.begin) game.begin(engine);
  if (game.welcomeTester && !options.tester.empty()) game.welcomeTester(options.tester);

  const auto first = engine.scenes.LoadAlone(options.scene.empty() ? game.firstScene : options.scene);
  if (script) script->Start();
  Title title(game.title);
  for (Pace pace; !engine.application.Quitting();) {
    title.Follow();
    const double seconds = options.headless ? FrameSeconds : pace.Next();
    if (!options.headless && !Listen(engine)) break;
    engine.Frame(seconds);
    if (first->Failed()) return 1;
    if (script) script->AfterFrame();
    if (script && script->Ended()) break;
    if (!options.headless) engine.Draw();
  }
  engine.scenes.TellQuit();
  if (script) script->GameOver();
  if (!script || script->Failure().empty()) return 0;
  fmt::print(stderr, "{}\n", script->Failure());
  return 1;
}

}  // namespace

int RunProgram(const Game& game, int count, const char* const* arguments) {
  const std::string name = fs::path(arguments[0]).filename();
  std::signal(SIGXFSZ, SIG_IGN);  // A file that may not grow is as bad as a full disk, and no worse.
  std::string problem;
  try {
    const Options options = Options::Read(count, arguments);
    if (options.help) return fmt::print("{}{}", Options::Help(name), game.help), 0;
    return Run(game, options);
  } catch (const std::exception& exception) {
    problem = exception.what();
  } catch (const CannotGoOn& end) {
    problem = end.why;
  }
  fmt::print(stderr, "{}: {}\n", name, problem);
  return 1;
}

}  // namespace engine
