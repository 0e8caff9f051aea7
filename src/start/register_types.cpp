/*
 * Adds the default scene starter, the entry point and the consent gate to the type registry it is
 * given.
 */
#include "start/register_types.h"

#include "engine/describe/assets.h"
#include "start/common_starter.h"
#include "start/entry_point.h"
#include "start/gdpr_scene_controller.h"

namespace Corvane {

void RegisterStartTypes(engine::Types& types) {
  types.Add<DefaultSceneStarter>();
  types.Add<EntryPoint>();
  types.Add<GdprSceneController>();
}

}  // namespace Corvane
