#pragma once

namespace engine {

class Types;

/// All components of the interface that content may name, and the tables of its texts.
void RegisterInterfaceTypes(Types& types);

}  // namespace engine
