/*
 * Offers the music and sound switches and the top window's name as values for the engine's checks,
 * each through a function that reads the current state when called.
 */
#include "core/start/game_checks.h"

#include "core/settings/settings_controller.h"
#include "engine/base/services.h"
#include "engine/program/checks.h"
#include "ui/windows/window_manager.h"

namespace Corvane {

static std::string Switch(bool (SettingsController::*setting)() const) {
  return (engine::Services::Get().Find<SettingsController>().*setting)() ? "on" : "off";
}

static std::string TopWindow() {
  // Both a missing manager and a manager without a window give "none".
  WindowController* top = WindowManager::Exists() ? WindowManager::Instance().CurrentWindow() : nullptr;
  return top ? top->Object().Name() : "none";
}

void AddGameChecks(engine::Checks& checks) {
  checks.AddValue("music", [] { return Switch(&SettingsController::MusicOn); });
  checks.AddValue("sounds", [] { return Switch(&SettingsController::SoundsOn); });
  checks.AddValue("window", &TopWindow);
}

}  // namespace Corvane
