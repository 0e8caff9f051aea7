#pragma once

#include "engine/scene/component.h"
#include "engine/ui/canvas_part.h"

namespace engine {

/// Fades, disables or shields its object and everything below it as one.
class CanvasGroup : public Component, public CanvasPart {
 public:
  static void Describe(Type<CanvasGroup>& type);

  float alpha = 1;
  bool interactable = true;
  bool blocksTouches = true;
  bool ignoreParentGroups = false;

  /// False when a group around the object forbids to use it.
  static bool Allows(const SceneObject& object);

  void Shape(Appearance& appearance) const override;
};

}  // namespace engine
