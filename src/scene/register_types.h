#pragma once

#include "engine/describe/assets.h"

namespace Corvane {

/// Everything of the hotel that one sees that content may name.
void RegisterSceneTypes(engine::Types& types);

}  // namespace Corvane
