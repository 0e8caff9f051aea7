#pragma once

#include "engine/describe/assets.h"

namespace engine {

/// The behaviour tree's component, its standard tasks, and the types of its variables.
void RegisterTreeTypes(Types& types);

}  // namespace engine
