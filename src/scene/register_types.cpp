#include "scene/register_types.h"

#include "scene/camera/bounded_camera.h"
#include "scene/camera/camera_input_manager.h"

namespace Corvane {

void RegisterSceneTypes(engine::Types& types) {
  types.Add<BoundedCamera>();
  types.Add<CameraConfig>();
  types.Add<CameraInputManager>();
}

}  // namespace Corvane
