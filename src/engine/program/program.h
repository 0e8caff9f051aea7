#pragma once

#include <functional>
#include <string>

#include "engine/system/application.h"

namespace engine {

class Engine;

/// What makes the engine this game.
struct Game {
  Application::Identity identity;
  std::string firstScene;
  std::string help{};   ///< What --help says of the game's own script lines.
  std::string title{};  ///< The term by which the window is named; without one it has the identity's name.
  /// Called once, before the first scene loads: the game registers its types, services and checks.
  std::function<void(Engine& engine)> begin;
  /// Called after that when the command line names a tester.
  std::function<void(const std::string& name)> welcomeTester{};
};

/// Runs the game by its command line, from the first frame to the last. Returns the program's exit code.
int RunProgram(const Game& game, int count, const char* const* arguments);

}  // namespace engine
