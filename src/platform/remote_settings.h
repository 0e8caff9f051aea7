#pragma once

#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/describe/listeners.h"

namespace Corvane {

/// Named values that the maker can change while the game is in the players' hands.
class RemoteSettings {
 public:
  engine::Listeners<> BeforeFetch;
  /// Whether it succeeded, whether anything changed, and the server's code.
  engine::Listeners<bool, bool, int> Completed;

  virtual ~RemoteSettings() = default;
  virtual void ForceUpdate() = 0;
  /// The values in force, as one object.
  virtual const nlohmann::json& Values() const = 0;
};

/// Takes the values from a JSON file on this machine. A fetch reads it again and answers in the next frame.
class LocalRemoteSettings : public RemoteSettings {
 public:
  explicit LocalRemoteSettings(std::filesystem::path file);

  void ForceUpdate() override;
  const nlohmann::json& Values() const override { return values; }

 private:
  bool Read();
  void Answer();

  std::filesystem::path file;
  nlohmann::json values = nlohmann::json::object();
};

}  // namespace Corvane
