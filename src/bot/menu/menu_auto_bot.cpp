/*
 * Every half second of real time, finds what lies on top, a window or else a screen, and passes
 * one step to the handler made for it. A handler keeps its state until the screen or window type
 * changes; where there is none, nothing is done.
 */
#include "bot/menu/menu_auto_bot.h"

#include "engine/time/clock.h"
#include "menu/main_menu_controller.h"
#include "windows/window_manager.h"

namespace Corvane {

void MenuAutoBot::Update() {
  const double now = engine::Clock::Get().RealTime();
  if (now < nextUpdateTime) return;
  nextUpdateTime = now + UpdateInterval;

  const WindowController* top = WindowManager::Exists() ? WindowManager::Instance().CurrentWindow() : nullptr;
  const WindowType topType = top ? top->Type : WindowType::None;
  const Screen below = top ? Screen::None : MainMenuController::Instance() ? Screen::MainMenu : Screen::StartMenu;
  if (screen != below || window != topType) {
    screen = below;
    window = topType;
    currentHandler = top ? CreateMenuHandler(window, sharedParams) : CreateMenuHandler(screen, sharedParams);
  }
  if (currentHandler) currentHandler->Update();
}

}  // namespace Corvane
