#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/scene/scene_singleton.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/audio_source.h"
#include "engine/time/routine.h"
#include "sound/audio_clips_runtime_config.h"

namespace Corvane {

/// Plays all music and sounds. Clips are loaded when they are first asked for and let go at the next scene load, but
/// for the music that plays on.
class SoundManager : public engine::ImmortalSingleton<SoundManager> {
 public:
  static void Describe(engine::Type<SoundManager>& type);

  /// Whoever started a lasting sound, by identity.
  using Key = const void*;

  /// Without a catalogue the game is silent.
  bool HasCatalogue() const { return config; }
  void Play(AudioEvent event);
  void PlayAll(AudioEvent event);
  void Caching(AudioEvent event);
  void PlayInPool(AudioEvent event, Key key, bool loop);
  void StopInPool(Key key);
  /// With a place, the loop is heard only while that is on the screen.
  void StartLoop(AudioEvent event, Key key, engine::Ref<engine::SceneObject> place = {});
  void StopLoop(Key key);
  /// Changes at once, unless that very clip is playing already.
  void PlayMusic(AudioEvent event, bool loop);
  void PlayAmbience(AudioEvent event);

 protected:
  void AfterLevelStarted() override;

 private:
  using Source = engine::Ref<engine::AudioSource>;
  using Use = std::function<void(engine::AudioClip&)>;

  /// Hands over the clip, at once when it is there, else when it has been loaded; never when it cannot be.
  void WithClip(const ClipInfo& info, Use use);
  void WithAllClips(AudioEvent event, const Use& use);
  engine::Routine Load(std::string path);
  engine::Routine WatchPlace(Source source, engine::Ref<engine::SceneObject> place);
  engine::AudioSource& AddSource();
  engine::AudioSource& Book(Key key);

  engine::Ref<engine::AudioSource> audioSource, musicAudioSource, ambienceAudioSource;
  AudioClipsRuntimeConfig* config = nullptr;

  std::map<std::string, engine::AudioClip*> clips;  ///< By their resource path.
  std::map<std::string, std::vector<Use>> loading;  ///< Who waits for a clip that is being loaded.
  std::map<Key, Source> loops;
  std::map<Key, Source> pool;       ///< The pool's sources that are booked.
  std::vector<Source> poolSources;  ///< All of them.
  std::string lastMusic;            ///< The path of the clip that was last started as music.
  int musicRequest = 0;             ///< Only the latest request may start.
};

/// What game code calls; nothing happens while there is no sound manager.
namespace Sound {
void Play(AudioEvent event);
void PlayAll(AudioEvent event);
void Caching(AudioEvent event);
void PlayInPool(AudioEvent event, SoundManager::Key key, bool loop);
void StopInPool(SoundManager::Key key);
void StartLoop(AudioEvent event, SoundManager::Key key, engine::Ref<engine::SceneObject> place = {});
void StopLoop(SoundManager::Key key);
void PlayMusic(AudioEvent event, bool loop);
void PlayAmbience(AudioEvent event);
}  // namespace Sound

}  // namespace Corvane
