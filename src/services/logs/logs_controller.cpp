/*
 * Runs the log copy for testers: creation clears the old file and applies the stored choice, and a
 * routine saves once a second while copying is on.
 */
#include "services/logs/logs_controller.h"

#include "configuration/general_configs.h"
#include "engine/scene/scenes.h"
#include "engine/system/preferences.h"

namespace Corvane {

using engine::Preferences;

static constexpr float updateLogFileInterval = 1;

void LogsController::OnCreate() {
  // Leaves before the log file is touched, which the first controller may be writing.
  if (instance) return Object().Destroy();
  instance = this;
  engine::Scenes::Get().Outlive(Object());
  platform.ClearLogFile();
  const bool isTester = GeneralConfigs::IsCheater();
  // With nothing stored the default 1 switches a tester's copy on; for others 0 is stored.
  SetIsLogsEnabled(isTester && Preferences::Get().Int(EnabledPreference, 1) > 0);
}

void LogsController::SetIsLogsEnabled(bool value) {
  Preferences::Get().SetInt(EnabledPreference, value);
  platform.SetIsEnabled(value);
  if (!value)
    update.Stop();
  else if (!update.Running())
    update = Start(UpdateLogFile());
}

engine::Routine LogsController::UpdateLogFile() {
  while (true) {
    co_await engine::RealSeconds(updateLogFileInterval);
    platform.SaveLogsToFile();
  }
}

}  // namespace Corvane
