#include "level/windows/goal_row.h"

#include "engine/ui/text.h"
#include "level/hud/misses_widget.h"
#include "level/hud/objective_icon.h"
#include "level/objectives/level_objective.h"
#include "level/objectives/objectives_controller.h"
#include "windows/tooltips/tooltip_summoner.h"

namespace Corvane {

bool ShowGoal(engine::SceneObject& row, const ILevelObjective& objective, const std::string& terms,
              engine::TermParameters* parameters) {
  row.SetActive(objective.IsActive());
  if (!objective.IsActive()) return false;
  if (auto* icon = row.InChildren<ObjectiveIcon>(engine::Inactive::Include)) icon->SetType(objective.Type());
  if (auto* summoner = row.InChildren<TooltipSummoner>(engine::Inactive::Include))
    summoner->SetTooltip(terms + engine::EnumName(objective.Type()), parameters);
  return true;
}

void ShowGoalNumber(engine::Text& text) {
  const int goal = ObjectivesController::ScoreObjective->CurrentGoal(), spare = MissesWidget::Allowed();
  if (spare == 0) return text.SetText(std::to_string(goal));
  auto& parameters = text.Object().GetOrAdd<engine::TermParameters>();
  parameters.Set("GOAL", goal);
  parameters.Set("ALL", goal + spare);
  text.SetTerm("Objectives/GoalOfAll");
}

}  // namespace Corvane
