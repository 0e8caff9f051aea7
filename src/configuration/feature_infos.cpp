/*
 * Fills the small feature records from XML attributes, with a default for each one that is
 * missing.
 */
#include "configuration/feature_infos.h"

#include "engine/base/text.h"
#include "values/xml_utils.h"

namespace Corvane {

using XmlUtils::GetAttrValue;

BoosterInfo& BoosterInfo::Load(pugi::xml_node node) {
  name = GetAttrValue(node, "name", "");
  // The present value serves as the default, so a missing price stays 500.
  price = GetAttrValue(node, "price", price);
  packAmount = GetAttrValue(node, "pack_amount", packAmount);
  return *this;
}

SiblingOrderInfo& SiblingOrderInfo::Load(pugi::xml_node node) {
  name = GetAttrValue(node, "name", "");
  order = GetAttrValue(node, "order", 0);
  return *this;
}

LocksInfo& LocksInfo::Load(pugi::xml_node node) {
  name = GetAttrValue(node, "name", "");
  level.Load(node);
  return *this;
}

// Moves the date but keeps the time of day. 29 February lands on 1 March in a year without it.
static void AddYears(engine::LocalTime& time, int years) {
  const auto midnight = std::chrono::floor<std::chrono::days>(time);
  const std::chrono::year_month_day day{midnight};
  time += std::chrono::local_days(day + std::chrono::years(years)) - midnight;
}

// Given 20 December to 5 January of one year, loading on 2 January moves the start back a year,
// and loading on 10 January moves the end forward.
HolidayInfo& HolidayInfo::Load(pugi::xml_node node) {
  name = GetAttrValue(node, "name", "");
  active = GetAttrValue(node, "active", false);
  start = GetAttrValue(node, "start", start);
  end = GetAttrValue(node, "end", end);
  // One that lasts beyond New Year's Eve.
  if (start > end) engine::LocalNow() < end ? AddYears(start, -1) : AddYears(end, 1);
  const std::string until = GetAttrValue(node, "locked_until", "");
  // A blank text is skipped, as parsing it would log errors.
  if (!engine::Trimmed(until).empty()) lockedUntil.LoadFromString(until);
  return *this;
}

DailyBonusInfo& DailyBonusInfo::Load(pugi::xml_node node) {
  rewards = XmlUtils::LoadNodeList<ProgressRewardInfo>(node, "reward");
  return *this;
}

}  // namespace Corvane
