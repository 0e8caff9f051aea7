#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include "engine/engine.h"
#include "support/temporary_folder.h"

namespace engine {

/// A fresh engine for each test, with a content folder of its own, stepped by hand. What is logged as a warning or
/// worse is collected, and fails the test unless the test takes it.
class EngineTest : public ::testing::Test {
 protected:
  EngineTest() {
    for (std::string shared : {"/sheets", "/fonts"})
      std::filesystem::create_directory_symlink(HOTEL_CONTENT + shared, folder + shared);
    Begin(folder);
  }
  /// With a content folder that is there already, such as the game's `HOTEL_CONTENT`.
  explicit EngineTest(const std::string& content) { Begin(content); }
  ~EngineTest() override {
    engine.reset();
    for (const std::string& complaint : complaints) ADD_FAILURE() << "logged: " << complaint;
  }

  void Frames(int count, double seconds = 1.0 / 60) {
    while (count-- > 0) engine->Frame(seconds);
  }
  void File(const std::string& path, const std::string& text) {
    std::filesystem::path file = std::filesystem::path(folder) / path;
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << text;
  }
  /// All complaints so far, one a line; they count as expected then.
  std::string TakeComplaints() {
    std::string all;
    for (const std::string& complaint : std::exchange(complaints, {})) all += complaint + "\n";
    return all;
  }

  const TemporaryFolder temporary;
  const std::string folder = temporary.Path();
  std::unique_ptr<Engine> engine;

 private:
  void Begin(const std::string& content) {
    engine = std::make_unique<Engine>(EngineOptions{.content = content, .data = folder + "/player"});
    engine->log.quiet = !std::getenv("HOTEL_LOG");
    engine->log.AddReceiver([this](const LogMessage& message) {
      if (message.kind != LogKind::Info) complaints.push_back(message.text);
    });
  }

  std::vector<std::string> complaints;
};

}  // namespace engine
