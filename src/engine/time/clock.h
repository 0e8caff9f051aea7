#pragma once

#include <chrono>
#include <cstdint>
#include <ctime>

#include "engine/base/single.h"

namespace engine {

/// All time of a run. Game time stands still while the scale is 0; real time goes on; the wall clock tells the date.
/// Everything reads this one clock, so that a run without a person can be stepped and repeated exactly.
class Clock : public Single<Clock> {
 public:
  using Wall = std::chrono::sys_time<std::chrono::nanoseconds>;

  static constexpr double LongestStep = 0.1;

  double Time() const { return time; }          ///< Game seconds since the start.
  double RealTime() const { return realTime; }  ///< Real seconds since the start, each step at most `LongestStep`.
  float Delta() const { return delta; }
  float RealDelta() const { return realDelta; }
  float Scale() const { return scale; }
  void SetScale(float value) { scale = value; }
  uint64_t Frame() const { return frame; }

  Wall UtcNow() const;
  /// Seconds east of Greenwich at that time, summer time included.
  int ZoneOffset(std::time_t at = std::time(nullptr)) const;

  /// Begins a frame that comes `seconds` after the last one.
  void Step(double seconds);
  /// From now on the wall clock moves with the steps alone, starting at `now`; `zoneOffset` in seconds.
  void Simulate(Wall now, int zoneOffset = 0);
  bool Simulated() const { return simulated; }

 private:
  double time = 0, realTime = 0;
  float delta = 0, realDelta = 0, scale = 1;
  uint64_t frame = 0;
  bool simulated = false;
  Wall simulatedNow{};
  int simulatedZone = 0;
};

}  // namespace engine
