#include "account/login/save_progress_button.h"

#include "account/login/save_progress_window.h"
#include "windows/window_manager.h"

namespace Corvane {

void SaveProgressButton::OnClick() {
  // Not from a window that is about to go.
  const auto* around = InParents<WindowController>();
  if (!around || around->IsVisible()) WindowManager::ShowWindow<SaveProgressWindow>();
}

}  // namespace Corvane
