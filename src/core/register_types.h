/*
 * Declares the one call that registers all the core types.
 */
#pragma once

#include "engine/describe/assets.h"

namespace Corvane {

void RegisterCoreTypes(engine::Types& types);

}  // namespace Corvane
