#pragma once

#include "engine/scene/component.h"
#include "engine/ui/image.h"

namespace Corvane {

/// Runs while guests still pay double, once the goal is reached. Before that nobody is to be tapped any more.
class LastOrdersClock : public engine::Component {
 public:
  static void Describe(engine::Type<LastOrdersClock>& type);
  void OnFrame() override;

 private:
  engine::Ref<engine::SceneObject> dial;    ///< Only seen meanwhile.
  engine::Ref<engine::SceneObject> shield;  ///< Takes all taps between the goal and that.
  engine::Ref<engine::SceneObject> net;     ///< Takes all taps meanwhile.
  engine::Ref<engine::Image> left;
  engine::Ref<engine::SceneObject> hand;
};

}  // namespace Corvane
