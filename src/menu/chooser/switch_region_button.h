#pragma once

#include <functional>
#include <vector>

#include "engine/scene/component.h"

namespace Corvane {

/// An arrow of the chooser that leads to another region.
class SwitchRegionButton : public engine::Component {
 public:
  static void Describe(engine::Type<SwitchRegionButton>& type);

  /// Whether the way there is open. That only shows: who taps a closed one is told why.
  void SetAvailable(bool available);

  int TargetRegion = 0;
  std::function<void(SwitchRegionButton&)> OnClick;

 private:
  void Click() { OnClick(*this); }

  std::vector<engine::Ref<engine::SceneObject>> availableStateObjects, notAvailableStateObjects;
};

}  // namespace Corvane
