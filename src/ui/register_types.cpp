#include "ui/register_types.h"

#include "ui/loading/interface_blocker.h"
#include "ui/loading/loading_screen.h"
#include "ui/windows/window_background.h"
#include "ui/windows/window_controller.h"
#include "ui/windows/windows_cache.h"

namespace Corvane {

void RegisterUiTypes(engine::Types& types) {
  types.Add<InterfaceBlocker>();
  types.Add<LoadingScreen>();
  types.Add<LoadingScreenView>();
  types.Add<WindowBackground>();
  types.Add<WindowController>();
  types.Add<WindowsCache>();
}

}  // namespace Corvane
