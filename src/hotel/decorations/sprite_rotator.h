#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// Spins its object.
class SpriteRotator : public engine::Component {
 public:
  static void Describe(engine::Type<SpriteRotator>& type) { type.Field("speed", &SpriteRotator::speed); }
  void OnFrame() override { Object().SetLocalRotation(Object().LocalRotation() + speed); }

 private:
  float speed = 0;  ///< Degrees a frame.
};

}  // namespace Corvane
