#pragma once

#include <string>

#include "engine/scene/scene_object.h"

namespace engine {
class TermParameters;
}

namespace Corvane {

class ILevelObjective;

/// Shows a window's row for an objective, with its picture and an explanation out of `terms`, if the level has such an
/// objective. Hides the row and returns false when it has not.
bool ShowGoal(engine::SceneObject& row, const ILevelObjective& objective, const std::string& terms = "Tooltips/Goal/",
              engine::TermParameters* parameters = nullptr);

}  // namespace Corvane
