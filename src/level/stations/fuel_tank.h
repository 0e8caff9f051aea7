#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace Corvane {

class GuestBubble;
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
  void OnFrame() override;
  void OnDeactivate() override;

 private:
  void OnLevelEnd(const Level_End&) { ResetValue(); }
  void EndWish();

  float defaultValue = 1;
  engine::Ref<SpriteBar> bar;
  std::vector<ThresholdObject> thresholds;
  engine::Ref<engine::SceneObject> wishPoint;  ///< An empty one asks there for what its hint names.
  engine::Ref<GuestBubble> wish;
  float value = 0;
};

}  // namespace Corvane
