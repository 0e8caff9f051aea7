/*
 * Declares the call that adds the menu's types to a registry.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterMenuTypes(engine::Types& types);

}  // namespace Corvane
