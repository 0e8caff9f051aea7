#pragma once

#include "engine/describe/assets.h"

namespace Corvane {

/// Everything of the menu's windows that content may name.
void RegisterMenuTypes(engine::Types& types);

}  // namespace Corvane
