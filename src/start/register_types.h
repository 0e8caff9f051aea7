/*
 * Declares the registration of the start types for the engine's registry.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterStartTypes(engine::Types& types);

}  // namespace Corvane
