#pragma once

#include "windows/window_controller.h"

namespace Corvane {

/// Comes in place of what needs the network while there is none.
class NoInternetWindow : public WindowController {};

}  // namespace Corvane
