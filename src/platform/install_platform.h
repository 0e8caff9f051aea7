#pragma once

namespace engine {
class Services;
}

namespace Corvane {

/// Binds the form of every outside service that runs on this machine. What is bound already stays.
void InstallPlatform(engine::Services& services);

}  // namespace Corvane
