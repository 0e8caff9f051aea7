#pragma once

#include "engine/describe/assets.h"

namespace Corvane {

/// What behaviours of people, levels and cut-scenes may do besides the engine's own tasks.
void RegisterTreeTasks(engine::Types& types);

}  // namespace Corvane
