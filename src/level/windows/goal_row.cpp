/*
 * Fits a row to one objective; icon and tooltip are looked for among inactive children too, and a
 * row may lack either.
 */
#include "level/windows/goal_row.h"

#include "level/hud/objective_icon.h"
#include "level/objectives/level_objective.h"
#include "windows/tooltips/tooltip_summoner.h"

namespace Corvane {

bool ShowGoal(engine::SceneObject& row, const ILevelObjective& objective, const std::string& terms,
              engine::TermParameters* parameters) {
  row.SetActive(objective.IsActive());
  if (!objective.IsActive()) return false;
  if (auto* icon = row.InChildren<ObjectiveIcon>(engine::Inactive::Include)) icon->SetType(objective.Type());
  // The term ends in the type's name: "Tooltips/Goal/" and NoTrash give "Tooltips/Goal/NoTrash".
  if (auto* summoner = row.InChildren<TooltipSummoner>(engine::Inactive::Include))
    summoner->SetTooltip(terms + engine::EnumName(objective.Type()), parameters);
  return true;
}

}  // namespace Corvane
