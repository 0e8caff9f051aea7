#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace Corvane {

class SpriteBar;
struct Level_End;

/// What stations burn; 1 is full, and it may fall below 0.
class FuelTank : public engine::Component {
 public:
  /// Seen while there is at least so much.
  struct ThresholdObject {
    static void Describe(engine::Type<ThresholdObject>& type);

    engine::Ref<engine::SceneObject> object;
    float threshold = 0;
  };

  static void Describe(engine::Type<FuelTank>& type);

  float Value() const { return value; }
  bool IsFull() const { return value >= defaultValue; }
  void SetValue(float amount);
  /// False when it is empty.
  bool Consume(float amount);
  void AddFuel(float amount) { SetValue(value + amount); }
  void ResetValue() { SetValue(defaultValue); }

  void OnActivate() override;

 private:
  void OnLevelEnd(const Level_End&) { ResetValue(); }

  float defaultValue = 1;
  engine::Ref<SpriteBar> bar;
  std::vector<ThresholdObject> thresholds;
  float value = 0;
};

}  // namespace Corvane
