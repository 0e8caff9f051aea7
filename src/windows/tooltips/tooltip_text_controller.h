#pragma once

#include <string>

#include "engine/scene/rectangle.h"
#include "engine/ui/text.h"

namespace Corvane {

/// Puts a text into a bubble, which becomes as large as the text needs.
class TooltipTextController {
 public:
  TooltipTextController(engine::Text& label, engine::Rectangle& labelBg);

  /// Lines break at the greatest width, unless the text has breaks of its own.
  void SetText(const std::string& term, bool dontApplySizeLimit, const engine::SceneObject* parameters);

  float MaxTextWidth;  ///< At first a quarter of the screen.

 private:
  engine::Ref<engine::Text> label;
  engine::Ref<engine::Rectangle> labelBg;
};

}  // namespace Corvane
