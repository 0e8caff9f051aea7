/*
 * Shows the local save and the cloud's side by side and passes the player's choice on to
 * DownloadController. Either button first opens the confirmation window, and the conflict is
 * resolved only in the callback that runs once the number there is right.
 */
#include "account/cloud_saves/conflict_window.h"

#include "account/cloud_saves/confirm_conflict_window.h"
#include "account/cloud_saves/download_controller.h"
#include "account/cloud_saves/success_sync_window.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "windows/window_manager.h"

namespace Corvane {

void ConflictWindow::Describe(engine::Type<ConflictWindow>& type) {
  type.Base<WindowController>()
      .Field("localView", &ConflictWindow::localView)
      .Field("serverView", &ConflictWindow::serverView);
  Hears(type, &ConflictWindow::OnLogout);
}

bool ConflictWindow::IsDue() { return DownloadController::Instance() && DownloadController::Instance()->HasConflict(); }

// Reads the controller without a check, so IsDue has to hold when the window is filled.
engine::Routine ConflictWindow::Ask() {
  return WindowManager::ShowWindowRoutine<ConflictWindow>([](ConflictWindow& window) {
    const DownloadController& saves = *DownloadController::Instance();
    window.Show(saves.GetSaveInfoFromState(), saves.ServerInfo());
  });
}

void ConflictWindow::Init() {
  WindowController::Init();
  localView->ApplyButton().click.Add(this, &ConflictWindow::KeepLocal);
  serverView->ApplyButton().click.Add(this, &ConflictWindow::TakeServer);
}

void ConflictWindow::Show(const SaveInfo& local, const SaveInfo& server) {
  localView->UpdateInfo(local, false);
  serverView->UpdateInfo(server, true);
  WindowController::Show();
}

void ConflictWindow::KeepLocal() {
  // The reference is tested in the callback because this window may be gone by then, for instance
  // after a logout.
  WindowManager::ShowWindow<ConfirmConflictWindow>([window = engine::Ref(this)](ConfirmConflictWindow& confirm) {
    confirm.Show([window] {
      if (window) window->Hide(true);
      DownloadController::Instance()->ResolveConflictOurs();
      WindowManager::ShowWindow<SuccessSyncWindow>();
    });
  });
}

// Nothing is hidden here: success fires a reload, and if the save can't be written the conflict
// remains and the player can choose again.
void ConflictWindow::TakeServer() {
  WindowManager::ShowWindow<ConfirmConflictWindow>([](ConfirmConflictWindow& confirm) {
    confirm.Show([] { DownloadController::Instance()->ResolveConflictTheirs(); });
  });
}

}  // namespace Corvane
