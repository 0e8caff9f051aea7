/*
 * Declares the single function that takes the engine's types by reference.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterLevelTypes(engine::Types& types);

}  // namespace Corvane
