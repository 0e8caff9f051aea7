#pragma once

#include "engine/scene/component.h"
#include "services/logs/logs_platform.h"

namespace Corvane {

/// Decides whether this device keeps a copy of the log, which only those of testers do. One lives for the whole run; a
/// newcomer, from a scene that is loaded again, gives way.
class LogsController : public engine::Component {
 public:
  static constexpr const char* EnabledPreference = "LogsController_Logs_Enabled";

  static LogsController* Instance() { return instance.Get(); }

  bool IsLogsEnabled() const { return platform.IsEnabled(); }
  /// Remembered for the next run.
  void SetIsLogsEnabled(bool value);
  LogsPlatform& Platform() { return platform; }

  void OnCreate() override;
  /// After a normal end the copy stays off until a tester switches it on again.
  void OnQuit() override { SetIsLogsEnabled(false); }

 private:
  engine::Routine UpdateLogFile();

  static inline engine::Ref<LogsController> instance;
  LogsPlatform platform;
  engine::RoutineHandle update;
};

}  // namespace Corvane
