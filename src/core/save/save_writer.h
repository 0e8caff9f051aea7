#pragma once

#include <future>
#include <optional>
#include <string>
#include <thread>

#include "core/save/save_file.h"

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
  bool Finish() { return written.valid() && written.get(); }

 private:
  std::future<bool> written;
  std::jthread worker;
};

}  // namespace Corvane
