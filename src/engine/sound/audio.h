#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/single.h"
#include "engine/sound/sound_device.h"

namespace engine {

class AudioClip;

/// Everything that sounds. Whether a clip still plays is asked of the clock, so that a run without loudspeakers goes
/// the same way; the speed of the game does not matter here.
class Audio : public Single<Audio> {
 public:
  /// One playing of a clip. 0 is none, and one that has ended is harmless.
  using Voice = uint64_t;

  static constexpr float FullVolume = 0, Mute = -80;  ///< Decibels.

  explicit Audio(std::unique_ptr<SoundDevice> device) : device(std::move(device)) {}

  /// `volume` from 0 to 1; the group's volumes come on top.
  Voice Play(const AudioClip& clip, std::string_view group, float volume = 1, bool loop = false);
  void Stop(Voice voice);
  void SetPaused(Voice voice, bool paused);
  void SetVolume(Voice voice, float volume);
  /// Pauses what goes round and round, such as music, and returns it; the rest ends soon enough.
  std::vector<Voice> PauseLoops();
  /// Holds all of it while the game stands still.
  void SetSilent(bool silent);
  /// False while it is paused.
  bool IsPlaying(Voice voice) const;

  /// Frees the memory of sounds that do not play; they are read again when they are needed.
  void ForgetSilent() { device->ForgetSilent(); }

  /// Each group, such as "Music", has any number of volumes that go by names and work together.
  void SetGroupVolume(std::string_view group, std::string_view name, float decibels);
  float GroupVolume(std::string_view group, std::string_view name) const;

 private:
  struct Playing {
    Voice voice;
    SoundDevice::Playing heard;
    std::string group;
    float volume;
    double ends;  ///< By the clock's real time; while it is paused, the seconds that are left.
    bool paused = false;
  };
  using Volumes = std::map<std::string, float, std::less<>>;

  Playing* Find(Voice voice);
  float Loudness(const Playing& playing) const;
  static bool HasEnded(const Playing& playing);

  std::unique_ptr<SoundDevice> device;
  std::vector<Playing> voices;
  std::map<std::string, Volumes, std::less<>> groups;
  Voice last = 0;
};

}  // namespace engine
