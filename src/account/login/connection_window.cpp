/*
 * Hides the waiting window after 40 seconds of real time or as soon as another window appears.
 */
#include "account/login/connection_window.h"

#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/window_events.h"

namespace Corvane {

static constexpr float longestWait = 40;

void ConnectionWindow::Describe(engine::Type<ConnectionWindow>& type) {
  type.Base<WindowController>();
  Hears(type, &ConnectionWindow::OnOtherWindow);
}

void ConnectionWindow::OnFrame() {
  if (time >= longestWait) Hide();
  time += float(engine::Clock::Get().RealDelta());
}

void ConnectionWindow::OnOtherWindow(const Window_Appear& event) {
  // Its own appearance must not make the window hide itself.
  if (event.Window != this) HideWhenShown();
}

}  // namespace Corvane
