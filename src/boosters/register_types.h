/*
 * Declares the one call that registers the types of the boosters.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterBoostersTypes(engine::Types& types);

}  // namespace Corvane
