/*
 * Declares the call that registers the account types with the engine.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterAccountTypes(engine::Types& types);

}  // namespace Corvane
