#pragma once

#include <future>
#include <optional>
#include <string>
#include <thread>

#include "save/save_file.h"

namespace Corvane {

/// Writes the player's state beside the game, so that no frame waits for the disk. One write at a time.
class SaveWriter {
 public:
  /// Begins once the write before has ended. Until this one has, nothing else may touch the files.
  void Write(XmlDocument document, std::string fileName, bool encrypt, bool withBackup);
  bool IsWriting() const { return written.valid(); }
  /// Whether the write succeeded, told once when it has ended.
  std::optional<bool> TakeResult();
  /// Waits for the end.
  bool Finish() { return written.valid() && Ended(); }

 private:
  using Fault = std::optional<std::string>;

  /// Logs a fault, but not once more while the same one goes on, as on a full disk.
  bool Ended();

  std::future<Fault> written;
  Fault lastFault;
  std::jthread worker;
};

}  // namespace Corvane
