/*
 * Adds the core component, config and tree task types to the engine's type registry, grouped by
 * area, in one call. A new core type needs its own line here and its header above.
 */
#include "core/register_types.h"

#include "core/collections/object_pool.h"
#include "core/configuration/build_configs_settings.h"
#include "core/configuration/remote_configs_settings.h"
#include "core/game/game_controller.h"
#include "core/game/hide_before_level.h"
#include "core/game/level_starter.h"
#include "core/game/main_menu_controller.h"
#include "core/helpers/advanced_wait.h"
#include "core/helpers/notes.h"
#include "core/loading/scene_forwarder.h"
#include "core/sound/audio_settings.h"
#include "core/sound/sound_manager.h"
#include "core/sound/sound_switches.h"
#include "core/start/dont_destory_on_load.h"
#include "core/start/entry_point.h"
#include "core/start/gdpr_scene_controller.h"
#include "core/start/shop_script.h"
#include "core/variants/scene_variant_selector.h"

namespace Corvane {

void RegisterCoreTypes(engine::Types& types) {
  types.Add<ObjectPool>();
  // A nested type is not covered by the entry of the class around it.
  types.Add<ObjectPool::PooledObject>();

  types.Add<BuildConfigsSettings>();
  types.Add<RemoteConfigsSettings>();

  types.Add<DefaultSceneStarter>();
  // It declares no Describe of its own, having no fields to name.
  types.Add<DontDestoryOnLoad>();
  types.Add<EntryPoint>();
  types.Add<GameController>();
  types.Add<GdprSceneController>();
  types.Add<HideBeforeLevel>();
  types.Add<LevelStarter>();
  types.Add<MainMenuController>();
  types.Add<SceneForwarder>();
  types.Add<SceneVariantSelector>();
  types.Add<ShopScript>();

  // It adds nothing to the engine's Wait but a type of its own, and that type needs its own entry.
  types.Add<AdvancedWait>();
  types.Add<Notes>();

  types.Add<AudioClipsRuntimeConfig>();
  types.Add<AudioSettings>();
  types.Add<MusicButton>();
  types.Add<SoundButton>();
  types.Add<SoundManager>();
}

}  // namespace Corvane
