/*
 * Runs the first screen: it shows the version, deals with cloud saves and leads into the game
 * scene. Two routines may run side by side, ShowCloudSaves from the start and Enter after the play
 * button. They share onceClick, which is set by the first click and ends the cloud questions. The
 * play button is also blocked while a login is under way.
 */
#include "menu/start_menu.h"

#include "account/cloud_saves/conflict_window.h"
#include "account/cloud_saves/download_controller.h"
#include "account/cloud_saves/success_sync_window.h"
#include "engine/animation/clip_player.h"
#include "engine/system/application.h"
#include "engine/system/preferences.h"
#include "engine/ui/canvas_group.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "services/analytics/analytics_controller_old.h"
#include "windows/loading/scenes_loading_controller.h"
#include "windows/window_manager.h"

namespace Corvane {

void StartMenu::Describe(engine::Type<StartMenu>& type) {
  type.Field("play", &StartMenu::play).Field("versionLabel", &StartMenu::versionLabel);
  Hears(type, &StartMenu::OnLoginStart, &StartMenu::OnLoginEnded);
}

void StartMenu::OnActivate() {
  play->click.Add(this, &StartMenu::OnPlayClick);
  versionLabel->SetText("v" + engine::Application::Get().Version());
  AnalyticsControllerOld::CustomEvent("ScreenShown", {{"screen", "StartMenu"}});
}

void StartMenu::OnStart() {
  EventManager::Fire(StartMenuLoaded{});
  Start(ShowCloudSaves());
}

/// That the cloud's save was taken; and whenever it has another one, the choice between the two.
engine::Routine StartMenu::ShowCloudSaves() {
  engine::Preferences& preferences = engine::Preferences::Get();
  if (preferences.Int(DownloadController::ConflictResolved) > 0) {
    // The mark is deleted and saved before the window shows, so the message comes once even if the
    // game is closed while it is open.
    preferences.Delete(DownloadController::ConflictResolved);
    preferences.Save();
    co_await WindowManager::ShowWindowRoutine<SuccessSyncWindow>();
  }
  // Goes round again after each answer, as a later login may bring another conflict.
  while (true) {
    co_await engine::Until(&ConflictWindow::IsDue);
    if (onceClick) co_return;  // The hotel's menu asks.
    co_await ConflictWindow::Ask();
  }
}

void StartMenu::OnDeactivate() { play->click.Remove(this, &StartMenu::OnPlayClick); }

void StartMenu::OnPlayClick() {
  // The exchange returns the old value, so only the first click starts Enter and the scene is
  // loaded once.
  if (!std::exchange(onceClick, true)) Start(Enter());
}

engine::Routine StartMenu::Enter() {
  constexpr float wayToTheDoor = 0.5f;
  // Blocks the whole screen while the leaving clip plays. The scene change follows after half a
  // second, whether or not the clip has ended.
  Get<engine::CanvasGroup>()->interactable = false;
  Get<engine::ClipPlayer>()->Play("leave");
  co_await engine::RealSeconds(wayToTheDoor);
  ScenesLoadingController::Instance()->LoadSceneByTemplate("GameScene");
}

}  // namespace Corvane
