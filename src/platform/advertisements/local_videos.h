#pragma once

#include "engine/time/routine.h"
#include "platform/advertisements/rewarded_videos.h"
#include "platform/controlled_service.h"

namespace Corvane {

/// Shows short films of the hotel itself. The next one is there at once, as long as the device is connected.
class LocalVideos final : public RewardedVideos, public ControlledService {
 public:
  void Initialize(const std::string& appKey) override { initialized = !appKey.empty(); }
  bool IsAvailable() const override;
  void Show() override;
  void OnApplicationPause(bool) override {}
  void ValidateIntegration() override;

 private:
  engine::Routine Play();
  void Occupy(bool value);

  bool initialized = false;
  bool playing = false;
  int film = 0;  ///< The next one.
};

}  // namespace Corvane
