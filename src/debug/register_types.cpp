/*
 * Adds the debug components to the type registry that the caller passes in. The list is kept by
 * hand, so a new component needs its own line here.
 */
#include "debug/register_types.h"

#include "debug/crashlytics_panel.h"
#include "debug/debug_screen.h"
#include "debug/debug_stage.h"
#include "debug/drag_and_zoom_panel.h"
#include "debug/general_panel.h"
#include "debug/push_notifications_panel.h"
#include "debug/remote_configs_panel.h"
#include "debug/resource_flying_controller_test_helper.h"
#include "debug/scene_variant_debug_panel.h"
#include "engine/describe/assets.h"

namespace Corvane {

void RegisterDebugTypes(engine::Types& types) {
  types.Add<CrashlyticsPanel>();
  types.Add<DebugScreen>();
  types.Add<DebugScreenLoader>();
  types.Add<DebugStage>();
  types.Add<DragAndZoomPanel>();
  types.Add<GeneralPanel>();
  types.Add<PushNotificationsPanel>();
  // Has no include of its own; it comes with the header of the panel that makes its rows.
  types.Add<RemoteConfigViewItem>();
  types.Add<RemoteConfigsPanel>();
  types.Add<ResourceFlyingControllerTestHelper>();
  types.Add<SceneVariantButton>();
  types.Add<SceneVariantDebugPanel>();
}

}  // namespace Corvane
