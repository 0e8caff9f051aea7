#pragma once

#include <filesystem>
#include <fstream>

#include "engine/base/log.h"

namespace Corvane {

/// Copies what the game logs to a text file in the player's folder, for testers to hand over. Failures of the file are
/// passed over: the next message tries again.
class LogsPlatform {
 public:
  static constexpr const char* LogFileName = "customtarvologs.txt";

  LogsPlatform();
  ~LogsPlatform() { SetIsEnabled(false); }
  LogsPlatform(const LogsPlatform&) = delete;

  bool IsEnabled() const { return isEnabled; }
  void SetIsEnabled(bool value);
  /// Makes sure that what was logged so far can be read.
  void SaveLogsToFile();
  void ClearLogFile();

  bool ShowStackTrace = false;  ///< Also copies where each message came from.

 private:
  void HandleLog(const engine::LogMessage& message);
  void TryCreateStream();
  void CloseIfBroken();

  std::filesystem::path path;
  std::ofstream file;
  bool isEnabled = false;
  int receiver = 0;
};

}  // namespace Corvane
