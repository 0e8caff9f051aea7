/*
 * Declares the call that enters the meta asset types into a registry.
 */
#pragma once

#include "engine/describe/assets.h"

namespace Corvane {

void RegisterMetaTypes(engine::Types& types);

}  // namespace Corvane
