/*
 * Applies the player's music and sound switches to the two mixer groups. Init receives the
 * settings controller, OnStart reads both switches from it, and from then on the two change events
 * carry the new state. Each path ends in UpdateMusic or UpdateSound, which set full volume or mute
 * and nothing between.
 */
#include "sound/audio_settings.h"

#include "engine/sound/audio.h"
#include "events/event_manager.h"
#include "events/system_events.h"
#include "menu/settings/settings_controller.h"

namespace Corvane {

using engine::Audio;

void AudioSettings::Describe(engine::Type<AudioSettings>& type) {
  type.Field("musicGroup", &AudioSettings::musicMixerGroup)
      .Field("soundGroup", &AudioSettings::soundMixerGroup)
      .Field("musicVolume", &AudioSettings::musicVolumeParameter)
      .Field("soundVolume", &AudioSettings::soundVolumeParameter)
      .Inject(&AudioSettings::Init);
}

void AudioSettings::Init(SettingsController& settingsController) { settings = &settingsController; }

void AudioSettings::OnStart() {
  EventManager::Subscribe(this, &AudioSettings::OnMusicChange);
  EventManager::Subscribe(this, &AudioSettings::OnSoundChange);
  // Subscribing alone would leave the volumes untouched until a switch changes. The pointer is
  // used unchecked, so Init must have run before.
  UpdateMusic(settings->MusicOn());
  UpdateSound(settings->SoundsOn());
}

void AudioSettings::OnMusicChange(const Settings_MusicChange& event) { UpdateMusic(event.Enabled); }
void AudioSettings::OnSoundChange(const Settings_SoundChange& event) { UpdateSound(event.Enabled); }

void AudioSettings::UpdateMusic(bool on) {
  Audio::Get().SetGroupVolume(musicMixerGroup, musicVolumeParameter, on ? Audio::FullVolume : Audio::Mute);
}
void AudioSettings::UpdateSound(bool on) {
  Audio::Get().SetGroupVolume(soundMixerGroup, soundVolumeParameter, on ? Audio::FullVolume : Audio::Mute);
}

}  // namespace Corvane
