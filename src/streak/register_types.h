/*
 * Declares the registration of the streak types for the engine's registry.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterStreakTypes(engine::Types& types);

}  // namespace Corvane
