#pragma once

namespace engine {
class Services;
}

namespace Corvane {

/// Where the build settings name no backend of the makers', there is one on this machine for as long as the game runs.
void ProvideBackend(engine::Services& services);

}  // namespace Corvane
