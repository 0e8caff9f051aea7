#pragma once

#include <algorithm>
#include <cmath>
#include <span>

namespace engine {

/// Turns everything down for a moment when many sounds meet, so that loudspeakers never have to cut off their peaks.
class Limiter {
 public:
  static constexpr float Loudest = 0.9f;

  explicit Limiter(int rate) : recovery(1 - std::exp(-1 / (SecondsToRecover * float(rate)))) {}

  /// Left and right in turn.
  void Limit(std::span<float> samples) {
    for (size_t i = 0; i + 1 < samples.size(); i += 2) {
      const float peak = std::max(std::abs(samples[i]), std::abs(samples[i + 1]));
      gain = std::min(gain + (1 - gain) * recovery, peak > Loudest ? Loudest / peak : 1);
      samples[i] *= gain;
      samples[i + 1] *= gain;
    }
  }

 private:
  static constexpr float SecondsToRecover = 0.15f;

  const float recovery;
  float gain = 1;
};

}  // namespace engine
