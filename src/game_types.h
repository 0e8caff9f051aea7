#pragma once

namespace engine {
class Types;
}

namespace Corvane {

/// Makes known to content what all subsystems of the game have for it.
void RegisterGameTypes(engine::Types& types);

}  // namespace Corvane
