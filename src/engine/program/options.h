#pragma once

#include <optional>
#include <string>

#include "engine/time/clock.h"

namespace engine {

/// What the command line asks for.
struct Options {
  bool help = false;
  bool headless = false;
  std::string data, cloud, scene, script, tester;
  std::optional<uint64_t> seed;
  int width = 1920, height = 1080;
  std::optional<Clock::Wall> now;

  /// Throws one sentence that says what is wrong.
  static Options Read(int count, const char* const* arguments);
  /// The text of --help.
  static std::string Help(const std::string& program);
};

}  // namespace engine
