/*
 * Declares the call that registers the player's types with the engine.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterPlayerTypes(engine::Types& types);

}  // namespace Corvane
