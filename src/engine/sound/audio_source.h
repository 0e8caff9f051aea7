#pragma once

#include <string>
#include <vector>

#include "engine/describe/type.h"
#include "engine/scene/component.h"
#include "engine/sound/audio.h"

namespace engine {

class AudioClip;

/// Plays one clip at a time, and any number of short ones on top. While it is not at work it is silent; what it was
/// playing then begins anew when it is at work again.
class AudioSource : public Component {
 public:
  static void Describe(Type<AudioSource>& type);

  AudioClip* clip = nullptr;
  bool loop = false;  ///< Counts from the next `Play` on, like the clip and the group.
  std::string group;

  void Play();
  void Stop();
  void Pause();
  void Resume();
  bool IsPlaying() const { return Audio::Get().IsPlaying(voice); }
  /// Does not disturb what is playing, nor earlier ones.
  void PlayOneShot(AudioClip* shot);

  float Volume() const { return volume; }  ///< From 0 to 1.
  void SetVolume(float value);

  void OnActivate() override;
  void OnDeactivate() override;

 private:
  /// Whether it plays, or would if it were at work.
  bool Wanted() const { return ActiveAndEnabled() ? IsPlaying() : wanted; }
  void SetWanted(bool value) { wanted = value; }

  float volume = 1;
  bool wanted = false;
  Audio::Voice voice = 0;
  std::vector<Audio::Voice> shots;
};

}  // namespace engine
