/*
 * Opens a tooltip when its object is tapped, at most one at a time. A tap ends in ShowTooltip with
 * a rectangle in world space: the whole object for the plain summoner, the box of the tapped
 * picture for the inline one. The tooltip is copied from a template under this object and given
 * the stored term and parameters.
 */
#include "windows/tooltips/tooltip_summoner.h"

#include "engine/describe/assets.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "windows/tooltips/tooltip.h"

namespace Corvane {

void TooltipSummoner::Describe(engine::Type<TooltipSummoner>& type) {
  type.Field("localeKey", &TooltipSummoner::localeKey).Field("localeParams", &TooltipSummoner::localeParams);
}

void TooltipSummoner::SetTooltip(const std::string& term, engine::TermParameters* parameters) {
  localeKey.name = term;
  localeParams = parameters;
}

void TooltipSummoner::ForceUpdateText(const std::string& term, engine::TermParameters* parameters) {
  SetTooltip(term, parameters);
  // SetTooltip has run, so Parameters() already gives the new source.
  if (tooltip) tooltip->SetText(term, Parameters());
}

void TooltipSummoner::ShowTooltip() { ShowTooltip(Object().InterfaceRectangle()->WorldBounds()); }

void TooltipSummoner::ShowTooltip(const engine::Rect& around) {
  // The reference isn't cleared in this class, so a further tooltip depends on it emptying when
  // the old one is destroyed.
  if (tooltip || localeKey.name.empty()) return;
  auto* source = engine::Assets::Get().Load<engine::Template>("ui/Tooltip");
  tooltip = source ? source->Copy(&Object()).Get<TooltipScript>() : nullptr;
  if (tooltip) tooltip->Show(around, localeKey.name, Parameters());
}

void TooltipSummoner::OnPointerClick(engine::PointerEvent&) {
  if (Enabled()) ShowTooltip();
}

void InlineSpriteTooltipSummoner::Describe(engine::Type<InlineSpriteTooltipSummoner>& type) {
  type.Base<TooltipSummoner>();
}

void InlineSpriteTooltipSummoner::OnPointerClick(engine::PointerEvent& event) {
  constexpr float margin = 20;  // For fingers, which are larger than letters.
  const engine::Vec2 tapped = engine::Canvas::PointOn(Object(), event.position);
  for (const engine::TextCharacter& one : Get<engine::Text>()->Laid().Characters()) {
    const engine::Rect& box = one.box;
    // A box from 100 to 130 takes taps from 80 to 150. Zones of neighbours can overlap; the first
    // picture in text order wins.
    const engine::Rect zone{box.x - margin, box.y - margin, box.width + 2 * margin, box.height + 2 * margin};
    if (!one.picture || !zone.Contains(tapped)) continue;
    // The boxes are in the text's own space, while ShowTooltip wants world space.
    return ShowTooltip(engine::Rect::Between(Object().World().Point(box.Min()), Object().World().Point(box.Max())));
  }
}

}  // namespace Corvane
