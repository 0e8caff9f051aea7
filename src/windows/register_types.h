/*
 * Declares the call that registers the window types with an engine::Types.
 */
#pragma once

namespace engine {
class Types;
}

namespace Corvane {

void RegisterWindowsTypes(engine::Types& types);

}  // namespace Corvane
