#pragma once

#include <string>

#include "engine/scene/scene_object.h"

namespace engine {
class TermParameters;
class Text;
}  // namespace engine

namespace Corvane {

class ILevelObjective;

/// Shows a window's row for an objective, with its picture and an explanation out of `terms`, if the level has such an
/// objective. Hides the row and returns false when it has not.
bool ShowGoal(engine::SceneObject& row, const ILevelObjective& objective, const std::string& terms = "Tooltips/Goal/",
              engine::TermParameters* parameters = nullptr);

/// Shows how much the level asks for and, where somebody may miss a dream room, of how many.
void ShowGoalNumber(engine::Text& text);

}  // namespace Corvane
