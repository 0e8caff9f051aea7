#pragma once

#include <filesystem>
#include <fstream>
#include <string_view>

namespace Corvane {

/// A text file in which a local service notes what the real one would send away. Each run begins a new one; the one
/// before is kept beside it.
class Journal {
 public:
  explicit Journal(std::filesystem::path path);
  /// Whatever goes wrong with the file is passed over: the game's log itself may end up here.
  void Write(std::string_view line);

 private:
  void Begin();

  std::filesystem::path path;
  std::ofstream file;
  size_t length = 0;
};

}  // namespace Corvane
