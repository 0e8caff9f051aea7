#pragma once

#include "engine/describe/assets.h"

namespace Corvane {

/// Everything of windows and screens that content may name.
void RegisterUiTypes(engine::Types& types);

}  // namespace Corvane
