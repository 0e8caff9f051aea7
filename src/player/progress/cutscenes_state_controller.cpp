/*
 * Keeps one name and saves the game as soon as it changes.
 */
#include "player/progress/cutscenes_state_controller.h"

#include "save/game_state.h"
#include "values/xml_utils.h"

namespace Corvane {

void CutscenesStateController::SetLastSkipped(std::string name) {
  lastSkipped = std::move(name);
  Owner.Save();
}

void CutscenesStateController::Load(pugi::xml_node node) {
  lastSkipped = XmlUtils::GetAttrValue(node, "last_skipped", "");
}
// The attribute name must stay the same as in Load.
void CutscenesStateController::Save(pugi::xml_node element) {
  XmlUtils::AddAttrValue(element, "last_skipped", lastSkipped);
}

}  // namespace Corvane
