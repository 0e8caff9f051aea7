/*
 * Keeps the state of one upgrade and moves it to and from an XML node; a tier change is announced
 * by event, and the remaining time comes from a timer.
 */
#include "upgrades/upgrade.h"

#include <algorithm>

#include "events/event_manager.h"
#include "events/meta_events.h"
#include "values/xml_utils.h"

namespace Corvane::Progress {

void Upgrade::SetTier(int value) {
  // The new tier is in place before listeners hear of it, and the same value again fires nothing.
  if (std::exchange(tier, value) != value) EventManager::Fire(Upgrades_UpgradeTierChange{Name});
}

TimeDelta Upgrade::TimeLeft() const { return TimeDelta::FromSpan(std::min(Timer.TimeLeft(), Timer.deltaTime.Span())); }

Upgrade& Upgrade::Load(pugi::xml_node node) {
  Name = XmlUtils::GetAttrValue(node, "name", "");
  tier = std::max(-1, XmlUtils::GetAttrValue(node, "tier", 0));
  Packed = std::max(0, XmlUtils::GetAttrValue(node, "packed", 0));
  // Without the attribute the current tier counts as seen, so the tier has to be read first.
  ShownTier = std::max(-1, XmlUtils::GetAttrValue(node, "shownTier", tier));
  Timer.Load(node);
  return *this;
}

void Upgrade::Save(pugi::xml_node element) const {
  XmlUtils::AddAttrValue(element, "name", Name);
  XmlUtils::AddAttrValue(element, "tier", tier);
  if (Packed > 0) XmlUtils::AddAttrValue(element, "packed", Packed);
  if (ShownTier != tier) XmlUtils::AddAttrValue(element, "shownTier", ShownTier);
  Timer.Save(element);
}

}  // namespace Corvane::Progress
