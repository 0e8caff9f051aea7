/*
 * Remembers in the preferences that the settings were opened, so that the button counts as news
 * only until its first click.
 */
#include "menu/settings/settings_button.h"

#include "engine/system/preferences.h"
#include "menu/settings/settings_window.h"
#include "windows/window_manager.h"

namespace Corvane {

static constexpr const char* openedKey = "SettingsOpened";

void SettingsButton::OnClick() {
  // Written before ShowNotice, so that IsNews already answers false from here on.
  engine::Preferences::Get().SetInt(openedKey, 1);
  ShowNotice();
  WindowManager::ShowWindow<SettingsWindow>();
}

bool SettingsButton::IsNews() const { return engine::Preferences::Get().Int(openedKey) == 0; }

}  // namespace Corvane
