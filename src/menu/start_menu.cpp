#include "menu/start_menu.h"

#include "engine/system/application.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "services/analytics/analytics_controller_old.h"
#include "windows/loading/scenes_loading_controller.h"

namespace Corvane {

void StartMenu::Describe(engine::Type<StartMenu>& type) {
  type.Field("play", &StartMenu::play).Field("versionLabel", &StartMenu::versionLabel);
  Hears(type, &StartMenu::OnLoginStart, &StartMenu::OnLoginEnded);
}

void StartMenu::OnActivate() {
  play->click.Add(this, &StartMenu::OnPlayClick);
  versionLabel->SetText("v" + engine::Application::Get().Version());
  AnalyticsControllerOld::CustomEvent("ScreenShown", {{"screen", "StartMenu"}});
  // The notice that a conflict of saves was settled comes here, together with its window.
}

void StartMenu::OnStart() { EventManager::Fire(StartMenuLoaded{}); }

void StartMenu::OnDeactivate() { play->click.Remove(this, &StartMenu::OnPlayClick); }

void StartMenu::OnPlayClick() {
  if (std::exchange(onceClick, true)) return;
  ScenesLoadingController::Instance()->LoadSceneByTemplate("GameScene");
}

}  // namespace Corvane
