#pragma once

#include "engine/scene/component.h"
#include "engine/time/tween.h"
#include "rewards/flying/flying_resource_target.h"

namespace Corvane {

/// One coin or crystal on its way to a balance, for a share of the whole amount. Its animator moves it in an arc and
/// puts it back into its pool.
class FlyingResource : public engine::Component {
 public:
  static constexpr float FlightTime = 1;

  static void Describe(engine::Type<FlyingResource>& type);

  void Play(IFlyingResourceTarget& flyTo, int share);
  /// Sets off after the delay. `turn` is where it points, in degrees.
  void Fly(float delay, float turn, float peakScale, FlyingResourceWay way);
  /// Hands its share over, once.
  void OnTargetReached();

  /// One that is switched off on its way still delivers.
  void OnDeactivate() override;

 private:
  void TakeOff();
  void Land();

  engine::Ref<IFlyingResourceTarget> target;
  engine::Ref<engine::SceneObject> spinning;  ///< The part of it that turns on its way.
  int amount = 0;
  engine::Tween flight;
};

}  // namespace Corvane
