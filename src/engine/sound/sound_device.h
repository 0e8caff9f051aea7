#pragma once

#include <cstdint>
#include <memory>

namespace engine {

class AudioClip;

/// Makes sounds audible. This one is silent: it serves where there is no sound card, and in runs without a person.
class SoundDevice {
 public:
  /// Names one playing of a clip, for as long as it can be heard; harmless ever after.
  using Playing = uint64_t;

  virtual ~SoundDevice() = default;

  /// `loudness` from 0 to 1.
  virtual Playing Play(const AudioClip&, bool /*loop*/, float /*loudness*/) { return 0; }
  virtual void SetLoudness(Playing, float /*loudness*/) {}
  virtual void SetPaused(Playing, bool /*paused*/) {}
  virtual void Stop(Playing) {}
  /// Lets go of all that is kept ready for the next time and does not sound just now.
  virtual void ForgetSilent() {}
};

/// The system's loudspeakers; the silent device, and a word in the log, when there are none.
std::unique_ptr<SoundDevice> OpenLoudspeakers();

}  // namespace engine
