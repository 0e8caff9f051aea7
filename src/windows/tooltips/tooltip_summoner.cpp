#include "windows/tooltips/tooltip_summoner.h"

#include "engine/describe/assets.h"
#include "engine/scene/template.h"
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
  if (tooltip) tooltip->SetText(term, Parameters());
}

void TooltipSummoner::ShowTooltip() {
  if (tooltip || localeKey.name.empty()) return;
  auto* source = engine::Assets::Get().Load<engine::Template>("ui/Tooltip");
  tooltip = source ? source->Copy(&Object()).Get<TooltipScript>() : nullptr;
  if (tooltip) tooltip->Show(*Object().InterfaceRectangle(), localeKey.name, Parameters());
}

void TooltipSummoner::OnPointerClick(engine::PointerEvent&) {
  if (Enabled()) ShowTooltip();
}

}  // namespace Corvane
