/*
 * Declares the function that adds the debug components to a type registry.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterDebugTypes(engine::Types& types);

}  // namespace Corvane
