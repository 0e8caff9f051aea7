#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// Makes a servant run as long as it is enabled.
class SpeedBooster : public engine::Component {
 public:
  static void Describe(engine::Type<SpeedBooster>& type);

  /// Stars fly from the servant's heels.
  void ActivateHeels(bool value);

  void OnActivate() override;
  void OnDeactivate() override;

 private:
  engine::Ref<engine::SceneObject> fx, heelsFx;
  float boostedSpeed = 1600;
  float normalSpeed = 0;  ///< What the servant goes back to.
};

}  // namespace Corvane
