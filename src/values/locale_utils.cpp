/*
 * Picks between a term and its "WithName" variant, which needs both a known player name and an
 * existing translation.
 */
#include "values/locale_utils.h"

#include "values/game_answers.h"

namespace Corvane {

std::string LocaleUtils::SetLocale(engine::Text* label, const std::string& term,
                                   const engine::SceneObject* parameters) {
  if (!label || term.empty()) return "-";
  const auto* source = parameters ? parameters->Get<engine::TermParameters>() : nullptr;
  // A label that carries the parameters itself already has them, so nothing is copied.
  if (source && parameters != &label->Object()) label->Object().GetOrAdd<engine::TermParameters>().TakeOver(*source);
  const std::string greeting = term + "WithName", name = GameAnswers::Get().playerName();
  const bool greets = !name.empty() && engine::Localization::Get().Has(greeting);
  // NAME is set before the term that uses it.
  if (greets) label->Object().GetOrAdd<engine::TermParameters>().Set("NAME", name);
  label->SetTerm(greets ? greeting : term);
  return label->Shown();
}

}  // namespace Corvane
