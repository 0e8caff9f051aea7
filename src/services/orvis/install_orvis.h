#pragma once

namespace engine {
class Services;
}

namespace Corvane {

/// Binds the facades of the publisher's SDK.
void InstallOrvis(engine::Services& services);

}  // namespace Corvane
