#pragma once

namespace engine {
class Services;
}

namespace Corvane {

/// Binds all services of the game; each is made once, when it is first asked for.
void InstallBindings(engine::Services& services);

}  // namespace Corvane
