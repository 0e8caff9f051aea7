#pragma once

#include "engine/time/clock.h"
#include "engine/time/date_time.h"

namespace Corvane {

/// Where the game's time comes from.
class ITimeCtrl {
 public:
  virtual ~ITimeCtrl() = default;

  virtual void Update() {}
  virtual bool IsAvailable() const = 0;    ///< It has a time.
  virtual bool IsUnavailable() const = 0;  ///< It may be without one for good.
  virtual engine::UtcTime ServerTime() const = 0;
  virtual engine::UtcTime InterpolatedTime() const = 0;
};

/// The device's own clock.
class LocalTimeCtrl final : public ITimeCtrl {
 public:
  bool IsAvailable() const override { return true; }
  bool IsUnavailable() const override { return false; }
  engine::UtcTime ServerTime() const override { return engine::UtcNow(); }
  engine::UtcTime InterpolatedTime() const override { return engine::UtcNow(); }
};

/// A time that a server told once, carried on by the seconds since.
class NetworkTimeCtrl final : public ITimeCtrl {
 public:
  engine::UtcTime lastServerTime;
  double receivedAt = 0;  ///< Real seconds since the start; 0 when none has been received.

  bool IsAvailable() const override { return receivedAt > 0; }
  bool IsUnavailable() const override { return true; }
  engine::UtcTime ServerTime() const override { return lastServerTime; }
  engine::UtcTime InterpolatedTime() const override {
    const std::chrono::duration<double> since(engine::Clock::Get().RealTime() - receivedAt);
    return lastServerTime + std::chrono::duration_cast<engine::Ticks>(since);
  }
};

}  // namespace Corvane
