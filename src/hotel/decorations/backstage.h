#pragma once

#include "engine/scene/component.h"

namespace Corvane {

/// Puts away what lies behind the hall while the hall fills the whole view, so that nothing moves or is drawn unseen.
class Backstage : public engine::Component {
 public:
  static void Describe(engine::Type<Backstage>& type);

  void OnLateFrame() override;

 private:
  engine::Rect hall;
  engine::Ref<engine::SceneObject> behind;
};

}  // namespace Corvane
