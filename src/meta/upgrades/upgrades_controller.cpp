/*
 * Carries the upgrade nodes of a location from Load to Save as copies, without interpreting them.
 */
#include "meta/upgrades/upgrades_controller.h"

namespace Corvane {

void UpgradesController::Load(pugi::xml_node location) {
  // Otherwise a second Load would add to the nodes of the first.
  kept.reset();
  for (pugi::xml_node upgrade : location.children("upgrade")) kept.append_copy(upgrade);
}
void UpgradesController::Save(pugi::xml_node location) const {
  for (pugi::xml_node upgrade : kept.children()) location.append_copy(upgrade);
}

}  // namespace Corvane
