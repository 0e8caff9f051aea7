/*
 * Writes the localized text into the label and sizes the background around it, keeping the margins
 * between the two.
 */
#include "windows/tooltips/tooltip_text_controller.h"

#include <limits>

#include "engine/ui/canvas.h"
#include "engine/ui/screen.h"
#include "values/locale_utils.h"

namespace Corvane {

TooltipTextController::TooltipTextController(engine::Text& label, engine::Rectangle& labelBg)
    : label(label), labelBg(labelBg) {
  const auto* canvas = label.InParents<engine::Canvas>(engine::Inactive::Include);
  // Pixels become canvas units: a screen 1200 wide at scale 2 gives 600, and a quarter of that is
  // 150.
  MaxTextWidth = engine::Screen::Size().x / (canvas ? canvas->ScaleFactor() : 1) * 0.25f;
}

void TooltipTextController::SetText(const std::string& term, bool dontApplySizeLimit,
                                    const engine::SceneObject* parameters) {
  const std::string text = LocaleUtils::SetLocale(label.Get(), term, parameters);
  const bool limited = !dontApplySizeLimit && text.find('\n') == text.npos;
  const float limit = limited ? MaxTextWidth : std::numeric_limits<float>::max();
  // Measured before the resize: a background of 120 by 60 around a label of 100 by 40 has margins
  // of 20 by 20.
  const engine::Vec2 margins = labelBg->Size() - label->Object().InterfaceRectangle()->Size();
  const engine::Vec2 wanted = label->PreferredSize(limit);
  labelBg->SetSizeDelta(engine::Vec2{std::min(wanted.x, limit), wanted.y} + margins);
}

}  // namespace Corvane
