#include "start/back_button_controller.h"

#include "debug/debug_screen.h"
#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "engine/ui/input_field.h"
#include "level/flow/level_controller.h"
#include "level/windows/pause_window.h"
#include "menu/main_menu_controller.h"
#include "menu/quit_game_window.h"
#include "menu/start_menu.h"
#include "platform/panels/panel.h"
#include "tutor/tutor_screen.h"
#include "windows/loading/loading_screen.h"
#include "windows/pause_controller.h"
#include "windows/window_manager.h"

namespace Corvane {

/// What lies above the game has the key to itself.
static BackCommand OutsideHandler() {
  Panel* panel = Panel::Front();
  return panel ? BackCommand([panel] { panel->Leave(); }) : BackCommand();
}

/// It ends the writing first, also when it was let go in the same frame.
static BackCommand WritingHandler() {
  const bool writing =
      std::ranges::any_of(engine::Scenes::Get().All<engine::InputField>(), &engine::InputField::Writing);
  return writing ? [] {} : BackCommand();
}

/// Behind the loading screen nobody can see what the key would do.
static BackCommand LoadingHandler() {
  LoadingScreen* screen = LoadingScreen::Instance();
  return screen && screen->IsShown() ? [] {} : BackCommand();
}

static BackCommand DebugHandler() {
  return DebugScreen::IsOpen() ? [] { DebugScreen::Instance()->HidePanels(); } : BackCommand();
}

/// A tutorial keeps the key to itself, also between its steps.
static BackCommand TutorHandler() {
  TutorScreen* tutor = TutorScreen::Instance();
  if (tutor && tutor->IsShown()) return tutor->CommandCreator()->CreateCommand();
  return tutor && tutor->LockEnabled ? [] {} : BackCommand();
}

static BackCommand WindowsHandler() {
  WindowController* top = WindowManager::Exists() ? WindowManager::Instance().CurrentWindow() : nullptr;
  return top && top->CommandCreator() ? top->CommandCreator()->CreateCommand() : BackCommand();
}

/// While a level is played the key stops it.
static BackCommand GameHandler() {
  if (!LevelController::Playing() || PauseController::Instance()->IsPaused()) return {};
  if (LevelController::Closing()) return [] {};
  return [] { WindowManager::ShowWindow<PauseWindow>(); };
}

/// Where nothing is open, the key asks whether to leave the game; over a hotel when the menu's turn for it comes.
static BackCommand EmptyMenuHandler() {
  if (WindowManager::Exists() && WindowManager::Instance().HasWindows()) return {};
  MainMenuController* menu = MainMenuController::Instance();
  const StartMenu* street = menu ? nullptr : engine::Scenes::Get().First<StartMenu>();
  if (street && street->IsLeft()) return {};
  if (!menu) return [] { WindowManager::ShowWindow<QuitGameWindow>(); };
  if (!menu->ActiveAndEnabled()) return {};
  return [menu] { menu->ShowQuitWindowActivityGenerator().Require(false); };
}

static constexpr BackCommand (*handlers[])() = {&OutsideHandler, &WritingHandler, &LoadingHandler, &DebugHandler,
                                                &TutorHandler,   &WindowsHandler, &GameHandler,    &EmptyMenuHandler};

void BackButtonController::Update() {
  if (!engine::Input::Get().Released(engine::Key::Escape)) return;
  for (auto handler : handlers)
    if (BackCommand command = handler()) return command();
}

}  // namespace Corvane
