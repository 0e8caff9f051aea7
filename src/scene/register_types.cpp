#include "scene/register_types.h"

#include "scene/camera/bounded_camera.h"
#include "scene/camera/camera_input_manager.h"
#include "scene/characters/character.h"
#include "scene/characters/person_walker.h"
#include "scene/places/room_base.h"
#include "scene/places/servant_places.h"
#include "scene/places/waypoint.h"
#include "scene/upgrades/upgrade_shop.h"

namespace Corvane {

void RegisterSceneTypes(engine::Types& types) {
  types.Add<BoundedCamera>();
  types.Add<CameraConfig>();
  types.Add<CameraInputManager>();
  types.Add<UpgradeShop>();

  types.Add<Waypoint>();
  types.Add<RoomBase>();
  types.Add<LoiterRoom>();
  types.Add<PersonalSpace>();
  types.Add<IdlePositionHandler>();

  types.Add<Character>();
  types.Add<PersonWalker>();
}

}  // namespace Corvane
