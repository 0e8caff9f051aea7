#pragma once

#include <memory>
#include <vector>

#include "services/crash_reports/crashlytics_logger.h"

namespace engine {
struct LogMessage;
}

namespace Corvane {

/// Sends all that the game logs, and who the player is, to several crash reporters at once.
class CrashlyticsLoggerComposite : public ICrashlyticsLogger {
 public:
  explicit CrashlyticsLoggerComposite(std::vector<std::shared_ptr<ICrashlyticsLogger>> loggers);
  ~CrashlyticsLoggerComposite() override;

  void Log(const std::string& message) override;
  void LogException(const EngineErrorException& exception) override;
  void SetUserId(const std::string& userId) override;
  void SetCustomKey(const std::string& key, const std::string& value) override;

 private:
  void HandleEngineLogMessage(const engine::LogMessage& message);
  void TakeUserId();

  std::vector<std::shared_ptr<ICrashlyticsLogger>> loggers;
  int logReceiver;
};

}  // namespace Corvane
