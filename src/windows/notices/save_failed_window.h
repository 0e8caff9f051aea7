#pragma once

#include "windows/window_controller.h"

namespace Corvane {

/// Tells the player that the game cannot be saved on this machine.
class SaveFailedWindow : public WindowController {};

}  // namespace Corvane
