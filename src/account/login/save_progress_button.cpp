#include "account/login/save_progress_button.h"

#include "account/cloud_saves/download_controller.h"
#include "account/login/save_progress_window.h"
#include "configuration/confs_controller.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "windows/window_manager.h"

namespace Corvane {

void SaveProgressButton::Describe(engine::Type<SaveProgressButton>& type) {
  type.Field("notif", &SaveProgressButton::notif);
  Hears(type, &SaveProgressButton::OnConflictResolved);
}

bool SaveProgressButton::HasNotice() {
  return !DownloadController::Instance()->IsLoginRewardClaimed() &&
         !ConfsController::Instance()->IsLocked("LoginNotif");
}

void SaveProgressButton::OnActivate() {
  Needed(Get<engine::Button>()).click.Add(this, &SaveProgressButton::OnClick);
  ShowNotice();
}

void SaveProgressButton::OnDeactivate() {
  if (auto* button = Get<engine::Button>()) button->click.Remove(this, &SaveProgressButton::OnClick);
}

void SaveProgressButton::OnClick() {
  // Not from a window that is about to go.
  const auto* around = InParents<WindowController>();
  if (!around || around->IsVisible()) WindowManager::ShowWindow<SaveProgressWindow>();
}

void SaveProgressButton::ShowNotice() { notif->SetActive(HasNotice()); }

}  // namespace Corvane
