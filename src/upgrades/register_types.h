/*
 * Declares the one call that registers the components of the upgrades.
 */
#pragma once

namespace engine {
// A reference needs only the name, so including this header stays cheap.
class Types;
}

namespace Corvane {

void RegisterUpgradesTypes(engine::Types& types);

}  // namespace Corvane
