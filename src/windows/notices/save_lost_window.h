#pragma once

#include "windows/window_controller.h"

namespace Corvane {

/// Tells the player that no saved game could be read, and that the old file is kept.
class SaveLostWindow : public WindowController {};

}  // namespace Corvane
