#pragma once

#include "windows/window_controller.h"

namespace Corvane {

/// The player has one and the same save here and in the cloud.
class SuccessSyncWindow : public WindowController {};

}  // namespace Corvane
