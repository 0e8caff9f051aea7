/*
 * Declares the platform's type registration; a forward declaration suffices for the reference.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterPlatformTypes(engine::Types& types);

}  // namespace Corvane
