/*
 * Subscribes the window to the start of a login, which makes it hide.
 */
#include "account/login/save_progress_window.h"

#include "events/event_manager.h"
#include "events/system_events.h"

namespace Corvane {

void SaveProgressWindow::Describe(engine::Type<SaveProgressWindow>& type) {
  type.Base<WindowController>();
  Hears(type, &SaveProgressWindow::OnLoginStart);
}

}  // namespace Corvane
