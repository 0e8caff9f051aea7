#pragma once

#include <sys/types.h>

#include <filesystem>
#include <string>

#include "platform/behaviour.h"

namespace Corvane {

/// Runs the maker's backend as a program of its own on this machine, for as long as this object lives.
class LocalBackend {
 public:
  struct Settings {
    std::filesystem::path data;
    std::string key;
    int port = 0;                     ///< 0 lets the system choose.
    bool control = false;             ///< See `Backend::Settings`.
    std::filesystem::path program{};  ///< Where none is given, the one beside the running program.
  };

  explicit LocalBackend(Settings settings);
  ~LocalBackend();
  LocalBackend(const LocalBackend&) = delete;

  /// Such as "http://127.0.0.1:40123"; waits until the program says so. Empty when it could not be started.
  const std::string& Address();
  /// From the next request on.
  void Behave(Behaviour behaviour);
  /// Starts it again, at the same address, if it has died. One that never came up stays away.
  void KeepRunning();

 private:
  void Start();
  /// The next line that the program writes; empty when none comes.
  std::string ReadLine() const;

  Settings settings;
  pid_t process = -1;
  int connection = -1;  ///< To its standard input and output.
  bool asked = false;
  std::string address;
};

}  // namespace Corvane
