/*
 * Declares the one call that registers the sound types.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterSoundTypes(engine::Types& types);

}  // namespace Corvane
