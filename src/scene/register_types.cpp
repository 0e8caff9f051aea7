#include "scene/register_types.h"

#include "scene/camera/bounded_camera.h"
#include "scene/camera/camera_input_manager.h"
#include "scene/upgrades/upgrade_shop.h"

namespace Corvane {

void RegisterSceneTypes(engine::Types& types) {
  types.Add<BoundedCamera>();
  types.Add<CameraConfig>();
  types.Add<CameraInputManager>();
  types.Add<UpgradeShop>();
}

}  // namespace Corvane
