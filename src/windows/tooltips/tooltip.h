#pragma once

#include <optional>

#include "engine/time/routine.h"
#include "engine/time/tween.h"
#include "engine/ui/canvas_group.h"
#include "windows/tooltips/tooltip_text_controller.h"

namespace Corvane {

/// A bubble with an arrow that stands beside what it explains, until the screen is touched again.
class TooltipScript : public engine::Component {
 public:
  static void Describe(engine::Type<TooltipScript>& type);

  void Show(const engine::Rectangle& target, const std::string& term, const engine::SceneObject* parameters) {
    Show(target.WorldBounds(), term, parameters);
  }
  /// Beside a place in the world.
  void Show(const engine::Rect& around, const std::string& term, const engine::SceneObject* parameters);
  void SetText(const std::string& term, const engine::SceneObject* parameters);
  /// Fades, and is destroyed.
  void AnimateHide();

  void OnDeactivate() override;

 private:
  void Place(engine::Vec2 point, bool below);
  engine::Routine HideWhenTouched();

  engine::Ref<engine::Text> label;
  engine::Ref<engine::Rectangle> arrow, body;
  float arrowOffset = 6;  ///< How deep the arrow reaches into the bubble.
  engine::CanvasGroup* cg = nullptr;
  std::optional<TooltipTextController> tooltipTextController;
  engine::Tween seq;
};

}  // namespace Corvane
