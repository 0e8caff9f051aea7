#pragma once

#include "windows/window_controller.h"

namespace Corvane {

/// Comes in place of an advertisement that could not be shown.
class AdErrorWindow : public WindowController {};

}  // namespace Corvane
