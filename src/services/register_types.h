#pragma once

#include "engine/describe/assets.h"

namespace Corvane {

/// Everything of the services that content may name.
void RegisterServiceTypes(engine::Types& types);

}  // namespace Corvane
