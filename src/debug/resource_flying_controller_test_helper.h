#pragma once

#include "engine/ui/input_field.h"
#include "player/money/balance_widget.h"

namespace Corvane {

/// Gives as many coins or crystals as a tester writes, and lets them fly to the balance.
class ResourceFlyingControllerTestHelper : public engine::Component {
 public:
  static void Describe(engine::Type<ResourceFlyingControllerTestHelper>& type);

 private:
  void AddGold();
  void AddCryst();

  engine::Ref<BalanceCoinsWidget> goldWidget;
  engine::Ref<BalanceCrystalWidget> crystWidget;
  engine::Ref<engine::SceneObject> goldButton, crystButton;
  engine::Ref<engine::InputField> goldInput, crystInput;
};

}  // namespace Corvane
