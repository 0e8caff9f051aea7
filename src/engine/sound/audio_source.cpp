/*
 * Drives one main voice and a list of one-shot voices through Audio, and keeps the wish to play
 * apart from the sounding itself. Play and Stop set that wish; OnDeactivate replaces it with
 * whether the main voice still sounds, and OnActivate starts the clip anew from it. One-shots are
 * cut off and forgotten.
 */
#include "engine/sound/audio_source.h"

#include "engine/sound/audio_clip.h"

namespace engine {

void AudioSource::Describe(Type<AudioSource>& type) {
  type.Field("clip", &AudioSource::clip)
      .Field("loop", &AudioSource::loop)
      .Field("group", &AudioSource::group)
      .Property("volume", &AudioSource::Volume, &AudioSource::SetVolume)
      .Property("playing", &AudioSource::Wanted, &AudioSource::SetWanted)
      .Call("SetVolume", &AudioSource::SetVolume)
      .Call("Play", &AudioSource::Play)
      .Call("Stop", &AudioSource::Stop)
      .Call("PlayOneShot", &AudioSource::PlayOneShot);
}

void AudioSource::Play() {
  Stop();
  // Stop clears `wanted`, so this has to come after it.
  wanted = true;
  if (clip && ActiveAndEnabled()) voice = Audio::Get().Play(*clip, group, volume, loop);
}

void AudioSource::Stop() {
  wanted = false;
  Audio::Get().Stop(voice);
}

void AudioSource::Pause() { Audio::Get().SetPaused(voice, true); }

void AudioSource::Resume() { Audio::Get().SetPaused(voice, false); }

void AudioSource::PlayOneShot(AudioClip* shot) {
  if (!shot || !ActiveAndEnabled()) return;
  // Ended voices are dropped here, so the list does not grow with each shot.
  std::erase_if(shots, [](Audio::Voice one) { return !Audio::Get().IsPlaying(one); });
  shots.push_back(Audio::Get().Play(*shot, group, volume));
}

void AudioSource::SetVolume(float value) {
  volume = value;
  Audio::Get().SetVolume(voice, value);
  for (const Audio::Voice shot : shots) Audio::Get().SetVolume(shot, value);
}

void AudioSource::OnActivate() {
  if (wanted) Play();
}

void AudioSource::OnDeactivate() {
  wanted = IsPlaying();
  Audio::Get().Stop(voice);
  for (const Audio::Voice shot : shots) Audio::Get().Stop(shot);
  shots.clear();
}

}  // namespace engine
