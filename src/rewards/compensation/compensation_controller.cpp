/*
 * Holds amounts owed by name, with a flag that says whether they are still to be paid. Load and
 * Save carry both through the save, Owed turns them into reward content, and GetCompensation pays
 * that and forgets it.
 */
#include "rewards/compensation/compensation_controller.h"

#include "engine/base/text.h"
#include "services/analytics/analytics_utils.h"
#include "values/xml_utils.h"

namespace Corvane {

RewardContent CompensationController::Owed() const {
  RewardContent owed;
  for (const auto& [name, amount] : compensations) {
    // 5 of "immortal" become 300 of "immortality". Other names are lowercased, and those differing
    // only in case add up.
    if (name == "immortal")  // Counted in minutes, and buffs in seconds.
      owed.content["immortality"] += amount * 60;
    else
      owed.content[engine::LowerCase(name)] += amount;
  }
  return owed;
}

void CompensationController::GetCompensation() {
  // The flag falls before paying, so a second call does nothing.
  if (!std::exchange(active, false)) return;
  Owed().ApplyReward({AnalyticsUtils::Source::Compensation, ""});
  compensations.Clear();
  ChangeState();
}

void CompensationController::Load(pugi::xml_node node) {
  active = XmlUtils::GetAttrValue(node, "active", false);
  compensations.Clear();
  // Entries without a name are dropped; a repeated name keeps its last value.
  for (pugi::xml_node entry : node.children("compensation"))
    if (const std::string name = XmlUtils::GetAttrValue(entry, "name", ""); !name.empty())
      compensations[name] = XmlUtils::GetAttrValue(entry, "value", 0);
}

void CompensationController::Save(pugi::xml_node element) {
  XmlUtils::AddAttrValue(element, "active", active);
  for (const auto& [name, amount] : compensations) {
    pugi::xml_node entry = element.append_child("compensation");
    XmlUtils::AddAttrValue(entry, "name", name);
    XmlUtils::AddAttrValue(entry, "value", amount);
  }
}

}  // namespace Corvane
