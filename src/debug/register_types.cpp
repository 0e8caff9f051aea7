#include "debug/register_types.h"

#include "debug/debug_screen.h"
#include "debug/debug_stage.h"
#include "debug/general_panel.h"
#include "debug/remote_configs_panel.h"
#include "debug/scene_variant_debug_panel.h"
#include "engine/describe/assets.h"

namespace Corvane {

void RegisterDebugTypes(engine::Types& types) {
  types.Add<DebugScreen>();
  types.Add<DebugScreenLoader>();
  types.Add<DebugStage>();
  types.Add<GeneralPanel>();
  types.Add<RemoteConfigViewItem>();
  types.Add<RemoteConfigsPanel>();
  types.Add<SceneVariantButton>();
  types.Add<SceneVariantDebugPanel>();
}

}  // namespace Corvane
