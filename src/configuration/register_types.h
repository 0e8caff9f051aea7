/*
 * Declares the registration of configuration types; a forward declaration of engine::Types is
 * enough.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterConfigurationTypes(engine::Types& types);

}  // namespace Corvane
