#pragma once

#include "windows/window_controller.h"

namespace Corvane {

/// For players who have come to the end of what there is.
class LastLevelWindow : public WindowController {};

}  // namespace Corvane
