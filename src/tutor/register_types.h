/*
 * Declares the one call that registers the tutor's types.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterTutorTypes(engine::Types& types);

}  // namespace Corvane
