/*
 * Moves game time, real time and the frame count on by one step, and reads the date from the
 * system or, once simulated, from the steps.
 */
#include "engine/time/clock.h"

#include <algorithm>

namespace engine {

Clock::Wall Clock::UtcNow() const {
  return simulated ? simulatedNow
                   : std::chrono::time_point_cast<std::chrono::nanoseconds>(std::chrono::system_clock::now());
}

int Clock::ZoneOffset(std::time_t at) const {
  if (simulated) return simulatedZone;
  std::tm local{};
  localtime_r(&at, &local);
  return int(local.tm_gmtoff);
}

void Clock::Step(double seconds) {
  // Takes the whole step, before the clamp: a step of 3 seconds moves the date by 3 seconds, but
  // real time by 0.1.
  if (simulated) simulatedNow += std::chrono::nanoseconds(int64_t(seconds * 1e9));
  double step = std::clamp(seconds, 0.0, LongestStep);
  realDelta = float(step);
  delta = float(step * scale);
  realTime += step;
  time += step * scale;
  ++frame;
}

void Clock::Simulate(Wall now, int zoneOffset) {
  simulated = true;
  simulatedNow = now;
  simulatedZone = zoneOffset;
}

}  // namespace engine
