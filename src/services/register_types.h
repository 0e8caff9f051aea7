/*
 * Declares the one call that makes the services' types known.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterServicesTypes(engine::Types& types);

}  // namespace Corvane
