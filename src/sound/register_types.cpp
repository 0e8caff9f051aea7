/*
 * Adds the catalogue, the volume switches, the button clicker and the sound manager to the
 * engine's type registry, each by its class.
 */
#include "sound/register_types.h"

#include "engine/describe/assets.h"
#include "sound/audio_clips_runtime_config.h"
#include "sound/audio_settings.h"
#include "sound/button_sound_clicker.h"
#include "sound/sound_manager.h"

namespace Corvane {

void RegisterSoundTypes(engine::Types& types) {
  types.Add<AudioClipsRuntimeConfig>();
  types.Add<AudioSettings>();
  types.Add<ButtonSoundClicker>();
  types.Add<SoundManager>();
}

}  // namespace Corvane
