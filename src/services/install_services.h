#pragma once

namespace engine {
class Services;
}

namespace Corvane {

/// Binds what connects the game to the world outside, and begins at once to report what it logs.
void InstallServiceBindings(engine::Services& services);

}  // namespace Corvane
