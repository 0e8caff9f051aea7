#include "menu/settings/settings_button.h"

#include "account/login/save_progress_button.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "menu/settings/settings_window.h"
#include "windows/window_manager.h"

namespace Corvane {

void SettingsButton::Describe(engine::Type<SettingsButton>& type) {
  type.Field("notif", &SettingsButton::notif).Field("btn", &SettingsButton::btn);
  Hears(type, &SettingsButton::OnConflictResolved);
}

void SettingsButton::OnActivate() {
  btn->click.Add(this, &SettingsButton::OnClick);
  ShowNotice();
}

void SettingsButton::OnDeactivate() { btn->click.Remove(this, &SettingsButton::OnClick); }

void SettingsButton::OnClick() { WindowManager::ShowWindow<SettingsWindow>(); }

void SettingsButton::ShowNotice() { notif->SetActive(SaveProgressButton::HasNotice()); }

}  // namespace Corvane
