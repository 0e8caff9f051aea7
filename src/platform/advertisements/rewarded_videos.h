#pragma once

#include <string>

#include "engine/base/services.h"
#include "engine/describe/listeners.h"

namespace Corvane {

/// Advertisements that are paid for being watched. All listeners are told on the main thread.
class RewardedVideos {
 public:
  /// What the makers agreed on for those who watch to the end.
  struct Placement {
    std::string name, reward;
  };

  static RewardedVideos& Get() { return engine::Services::Get().Find<RewardedVideos>(); }
  virtual ~RewardedVideos() = default;

  virtual void Initialize(const std::string& appKey) = 0;
  virtual bool IsAvailable() const = 0;
  /// Nothing happens while none is available.
  virtual void Show() = 0;
  virtual void OnApplicationPause(bool paused) = 0;
  /// For testers: writes to the log whether everything that videos need is in place.
  virtual void ValidateIntegration() = 0;

  // In this order, where a video is watched to its end. Without `Ended` and `Rewarded`, the player has closed it before
  engine::Listeners<bool> AvailabilityChanged;
  engine::Listeners<> Opened, Started, Ended;
  engine::Listeners<const Placement&> Rewarded;
  engine::Listeners<> Closed;
  /// In place of all others.
  engine::Listeners<const std::string&> ShowFailed;
};

}  // namespace Corvane
