#pragma once

#include "engine/scene/component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Corvane {

/// Shows the upgrade that is recommended next, and how much of its price the player has.
class SavingUp : public engine::Component {
 public:
  static void Describe(engine::Type<SavingUp>& type);

  void OnActivate() override;

 private:
  engine::Ref<engine::SceneObject> card;  ///< Hidden while nothing is recommended.
  engine::Ref<engine::SceneObject> picture, enough;
  engine::Ref<engine::Text> name, coins;
  engine::Ref<engine::Image> bar;
};

}  // namespace Corvane
