#pragma once

#include <vector>

#include "engine/draw/particle_system.h"
#include "engine/scene/component.h"
#include "engine/time/tween.h"

namespace Corvane {

/// Counts coins on reels of digits, one for each decimal place, like an odometer.
class WinWindowGoldCounter : public engine::Component {
 public:
  static void Describe(engine::Type<WinWindowGoldCounter>& type);

  /// Shows as many reels as the sum needs.
  void Init(int sum);
  void SetCurrentValue(int value);
  /// Counts so much further within the time, once it is played. The next one begins where this one ends.
  engine::Sequence GetSpinSequence(int value, float seconds);

 private:
  /// Between two numbers the reels that change are on their way.
  void Turn(float value);
  void PlayParticles();
  void StopParticles();

  /// Units first. Each holds its digits from 0 to 9 and another 0, one below the other in a grid.
  std::vector<engine::Ref<engine::SceneObject>> slots;
  std::vector<engine::Ref<engine::ParticleSystem>> particles;  ///< One for each reel.
  int currentValue = 0;                                        ///< Once everything that was asked for has been played.
  int heardValue = 0;
  double silentUntil = 0;
};

}  // namespace Corvane
