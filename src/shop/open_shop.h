#pragma once

namespace engine {
class SceneObject;
}

namespace Corvane {

/// The player lacks crystals for what `price` shows. All ways into the shop begin here; while there is none, the price
/// itself says how many are missing.
void OpenShop(engine::SceneObject& price, int missingCrystals);

}  // namespace Corvane
