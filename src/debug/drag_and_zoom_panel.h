#pragma once

#include "engine/ui/input_field.h"

namespace Corvane {

/// Where testers try how far and how fast the hotel's camera moves.
class DragAndZoomPanel : public engine::Component {
 public:
  static void Describe(engine::Type<DragAndZoomPanel>& type);

  void OnCreate() override;
  void OnActivate() override;

 private:
  /// What is no number leaves its value as it is.
  void Change(std::string);

  engine::Ref<engine::SceneObject> container;  ///< Empty space where there is no such camera.
  engine::Ref<engine::InputField> minHard, minSoft, maxSoft, maxHard, zoomSpeed, inertiaCoef;
};

}  // namespace Corvane
