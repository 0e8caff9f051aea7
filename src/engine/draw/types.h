#pragma once

namespace engine {

class Types;

/// What content may name to have something drawn.
void RegisterDrawTypes(Types& types);

}  // namespace engine
