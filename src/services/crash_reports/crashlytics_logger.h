#pragma once

#include <string>

namespace Corvane {

/// An error that the engine's log told of, with the place that it came from.
struct EngineErrorException {
  std::string message;
  std::string stackTrace{};
};

/// Takes what the makers are to know when something goes wrong on a player's device.
class ICrashlyticsLogger {
 public:
  virtual ~ICrashlyticsLogger() = default;
  virtual void Log(const std::string& message) = 0;
  virtual void LogException(const EngineErrorException& exception) = 0;
  virtual void SetUserId(const std::string& userId) = 0;
  virtual void SetCustomKey(const std::string& key, const std::string& value) = 0;
};

}  // namespace Corvane
