/*
 * Reads the player's progress from XML and writes it back as a tree: the state holds regions, and
 * a region holds locations. Lookups by index share one bounds check and give null outside the
 * list; loading the state relies on that null to end its walk over a region's locations. Negative
 * coins and fail counts are raised to 0 on the way in.
 */
#include "player/progress/progress_state.h"

#include <algorithm>

#include "upgrades/upgrades_controller.h"
#include "values/xml_utils.h"

namespace Corvane::Progress {

template <class T>
static T* At(std::vector<T>& list, int index) {
  // The sign is tested first, since -1 would turn into a huge size_t. The pointer goes into the
  // vector itself, so it is dead once that reallocates.
  return index >= 0 && index < int(list.size()) ? &list[size_t(index)] : nullptr;
}

// Load and Save use the controller without a null check, so it has to exist from the start. Copies
// of a location share it.
Location::Location() : upgrades(std::make_shared<UpgradesController>()) {}

Location& Location::Load(pugi::xml_node node) {
  name = XmlUtils::GetAttrValue(node, "name", "");
  levelId.Load(node);
  upgrades->Load(node);
  failCount = std::max(0, XmlUtils::GetAttrValue(node, "fail_count", 0));
  incomeTimer.Load(node, "_income");
  return *this;
}

void Location::Save(pugi::xml_node element) const {
  XmlUtils::AddAttrValue(element, "name", name);
  levelId.Save(element);
  upgrades->Save(element);
  XmlUtils::AddAttrValue(element, "fail_count", failCount);
  incomeTimer.SaveForce(element, "_income");
}

Region& Region::Load(pugi::xml_node node) {
  name = XmlUtils::GetAttrValue(node, "name", "");
  coins = std::max(0, XmlUtils::GetAttrValue(node, "coins", 0));
  locations = XmlUtils::LoadNodeList<Location>(node, "location");
  currentLevel.Load(node);
  return *this;
}

void Region::Save(pugi::xml_node element) const {
  XmlUtils::AddAttrValue(element, "name", name);
  XmlUtils::AddAttrValue(element, "coins", coins);
  XmlUtils::SaveNodeList(element, "location", locations);
  currentLevel.Save(element);
}

Region* State::FindRegion(int region) { return At(regions, region); }

Location* State::FindLocation(int region, int location) {
  Region* found = FindRegion(region);
  return found ? At(found->locations, location) : nullptr;
}

State& State::Load(pugi::xml_node node) {
  regions = XmlUtils::LoadNodeList<Region>(node, "region");
  // The second location of the first region gets region 0 and location 1, and a level of -3
  // becomes 0.
  constexpr int mostLevels = 1'000'000;  // There is always a next one.
  // A record's place says which location it is, whatever was written there.
  for (int region = 0; region < int(regions.size()); ++region)
    for (int location = 0; Location* found = FindLocation(region, location); ++location)
      found->levelId = {region, location, std::clamp(found->levelId.level, 0, mostLevels)};
  return *this;
}

void State::Save(pugi::xml_node element) const {
  XmlUtils::SaveNodeList(element, "region", regions);
  levelId.Save(element);
}

}  // namespace Corvane::Progress
