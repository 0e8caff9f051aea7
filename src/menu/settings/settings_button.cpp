#include "menu/settings/settings_button.h"

#include "menu/settings/settings_window.h"
#include "windows/window_manager.h"

namespace Corvane {

void SettingsButton::OnClick() { WindowManager::ShowWindow<SettingsWindow>(); }

}  // namespace Corvane
