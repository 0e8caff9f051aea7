#include "values/locale_utils.h"

namespace Corvane {

std::string LocaleUtils::SetLocale(engine::Text* label, const std::string& term,
                                   const engine::SceneObject* parameters) {
  if (!label || term.empty()) return "-";
  const auto* source = parameters ? parameters->Get<engine::TermParameters>() : nullptr;
  if (source && parameters != &label->Object()) label->Object().GetOrAdd<engine::TermParameters>().TakeOver(*source);
  label->SetTerm(term);
  return label->Shown();
}

}  // namespace Corvane
