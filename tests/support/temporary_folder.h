/*
 * Makes a folder of its own for each object under the system's temporary directory, offers short
 * ways to write and read files in it, and removes it with all it holds at the end.
 */
#pragma once

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <sstream>
#include <string>

/// An empty folder that goes with the test.
class TemporaryFolder {
 public:
  TemporaryFolder() {
    std::string pattern = (std::filesystem::temp_directory_path() / "hotel-test-XXXXXX").string();
    // mkdtemp overwrites the X's in place, so it needs a writable string.
    folder = mkdtemp(pattern.data());
  }
  ~TemporaryFolder() {
    // With an error code remove_all reports failure without throwing from the destructor.
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
  }
  TemporaryFolder(const TemporaryFolder&) = delete;

  std::filesystem::path operator/(const std::filesystem::path& name) const { return folder / name; }
  const std::filesystem::path& Path() const { return folder; }

  void Write(const std::filesystem::path& name, const std::string& text) const {
    std::ofstream(folder / name, std::ios::binary) << text;
  }
  std::string Read(const std::filesystem::path& name) const {
    std::stringstream text;
    text << std::ifstream(folder / name, std::ios::binary).rdbuf();
    return text.str();
  }

 private:
  std::filesystem::path folder;
};
