#pragma once

#include <cstdint>
#include <filesystem>
#include <initializer_list>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>

namespace Corvane {

/// What the backend remembers: one small file for each device's decision, and for each identity's save.
class BackendStore {
 public:
  using Json = nlohmann::ordered_json;
  struct Identity {
    const char* kind;  ///< Such as "facebook".
    std::string id;
  };

  explicit BackendStore(std::filesystem::path folder);

  /// The same device always has the same id.
  static int64_t UserIdOf(const std::string& device);

  /// The record before it, where the last one cannot be read.
  std::optional<Json> Read(const Identity& identity) const;
  /// Keeps the one before, too. False when the disk refuses.
  bool Write(const Identity& identity, const Json& record) const;

 private:
  std::filesystem::path FileOf(const Identity& identity) const;
  static std::filesystem::path Before(std::filesystem::path file);

  std::filesystem::path folder;
};

}  // namespace Corvane
