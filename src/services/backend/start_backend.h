#pragma once

#include "engine/engine.h"

namespace Corvane {

/// Has a local backend serve this run, unless the build settings name another one.
void StartBackend(engine::Engine& engine);

}  // namespace Corvane
