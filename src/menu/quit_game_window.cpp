/*
 * Wires the window's two buttons as it initialises: one quits the application at once, the other
 * hides the window. The base Init runs first, and both button references must be set by then.
 */
#include "menu/quit_game_window.h"

#include "engine/system/application.h"

namespace Corvane {

void QuitGameWindow::Describe(engine::Type<QuitGameWindow>& type) {
  type.Base<WindowController>()
      .Field("quitButton", &QuitGameWindow::quitButton)
      .Field("returnButton", &QuitGameWindow::returnButton);
}

void QuitGameWindow::Init() {
  WindowController::Init();
  quitButton->click.Add(this, &QuitGameWindow::OnQuitClick);
  returnButton->click.Add(this, &QuitGameWindow::OnReturnClick);
}

void QuitGameWindow::OnQuitClick() { engine::Application::Get().Quit(); }
void QuitGameWindow::OnReturnClick() { HideWhenShown(); }

}  // namespace Corvane
