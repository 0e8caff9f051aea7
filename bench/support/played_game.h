#pragma once

#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <memory>
#include <optional>
#include <string>

#include "bot/bot_line.h"
#include "engine/base/base64.h"
#include "engine/engine.h"
#include "engine/program/checks.h"
#include "engine/program/script.h"
#include "engine/program/script_lines.h"
#include "game_types.h"
#include "start/project_installer.h"

namespace Corvane {

/// The game inside of a measurement, from its first launch into the menu, and on by the lines of a script; or by these
/// alone, when what an earlier run saved is given.
struct PlayedGame {
  explicit PlayedGame(const std::string& script, const std::string& save = {}) {
    std::filesystem::create_directories(folder);
    for (const auto& entry : std::filesystem::directory_iterator(HOTEL_CONTENT))
      std::filesystem::create_symlink(entry.path(), folder / entry.path().filename());
    std::filesystem::create_directory(folder / "player");
    if (!save.empty()) Write("player/save.xml", engine::ToBase64(save));
    engine = std::make_unique<engine::Engine>(
        engine::EngineOptions{.content = folder.string(), .data = (folder / "player").string()});
    engine->log.quiet = true;
    engine->clock.Simulate(std::chrono::sys_days(std::chrono::year(2026) / 6 / 1));
    checks.emplace();
    AddBotLine(lines.emplace());
    RegisterGameTypes(engine->types);
    InstallBindings(engine->services);
    engine->scenes.LoadAlone("EntryPoint");
    if (save.empty())
      Begin("wait AgreementWindow\nsleep 1\ntap OkButton\nwait StartMenu\nsleep 1\ntap PlayButton\nwait MainMenu\n" +
            script);
    else
      Begin(script);
  }

  /// The lines are played while frames go by.
  void Begin(const std::string& script) {
    Write("script.txt", script);
    player.emplace((folder / "script.txt").string());
    player->Start();
  }
  /// Lets frames go by until it is so; false when that takes minutes.
  template <class Condition>
  bool Until(const Condition& so) {
    for (int i = 0; i < 10000 && !so(); ++i) engine->Frame(1.0 / 60);
    return so();
  }

  void Write(const std::string& name, const std::string& text) const { std::ofstream(folder / name) << text; }

  /// Each run has one of its own, and leaves nothing behind.
  struct Folder : std::filesystem::path {
    Folder() : path(std::filesystem::temp_directory_path() / ("level-bench-" + std::to_string(getpid()))) {}
    ~Folder() { std::filesystem::remove_all(*this); }
  };
  const Folder folder;
  std::unique_ptr<engine::Engine> engine;
  std::optional<engine::Checks> checks;
  std::optional<engine::ScriptLines> lines;
  std::optional<engine::Script> player;
};

}  // namespace Corvane
