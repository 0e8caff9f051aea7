/*
 * Opens the launch scene's menu after anything due to the player has been settled. Starting the
 * component checks the holiday, reports the screen and readies the window manager, which the
 * routine started last needs in order to show a window.
 */
#include "start/entry_point.h"

#include "engine/system/application.h"
#include "rewards/compensation/compensation_controller.h"
#include "rewards/compensation/compensation_window.h"
#include "services/analytics/analytics_controller_old.h"
#include "shop/holidays/holidays_manager.h"
#include "sound/sound_manager.h"
#include "windows/window_manager.h"

namespace Corvane {

void EntryPoint::Describe(engine::Type<EntryPoint>& type) {
  type.Base<CommonStarter>().Field("startMenu", &EntryPoint::startMenu).Inject(&EntryPoint::Init);
}

void EntryPoint::OnStart() {
  holidaysManager->CheckEvent("halloween");
  AnalyticsControllerOld::CustomEvent("ScreenShown", {{"screen", "EntryPoint"}});
  WindowManager::TryInitialize();
  engine::Log::Info("Your unique device id: {}", engine::Application::Get().DeviceId());
  Start(PayCompensation());
}

engine::Routine EntryPoint::PayCompensation() {
  if (CompensationController::Instance()->IsCompensationActive()) {
    // Waits until the window's routine is over, so the compensation is granted after it and the
    // menu comes last; without an active compensation the menu comes at once.
    co_await WindowManager::ShowWindowRoutine<CompensationWindow>();
    CompensationController::Instance()->GetCompensation();
  }
  ShowStartMenu();
}

void EntryPoint::ShowStartMenu() {
  Sound::PlayMusic(AudioEvent::Music_Menu, true);
  startMenu->SetActive(true);
}

}  // namespace Corvane
