/*
 * Searches the records read from JSON and works out how much delivery time an advertisement saves.
 * The searches are linear, take the first match and return null when there is none.
 */
#include "configuration/data_sets.h"

#include <algorithm>

#include "engine/base/enum_names.h"

namespace Corvane {

namespace {

template <class T>
const T* FindBy(const std::vector<T>& list, std::string T::* key, const std::string& wanted) {
  auto found = std::ranges::find(list, wanted, key);
  return found == list.end() ? nullptr : &*found;
}

}  // namespace

float UpgradeTierData::GetSpeedupTimeHours(engine::Ticks timeLeft) const {
  const float hours = TimeDelta::FromSpan(timeLeft).Sec() / 3600;
  // Near the end the whole remaining time is returned, which finishes the delivery.
  if (timeLeft <= std::chrono::minutes(skipDeliveryByAdMinTime)) return hours;
  // With 30 minutes absolute, 0.5 relative and 4 hours left, this gives 0.5 + 2 = 2.5 hours. The
  // cast prevents a whole-number division, which would make 30 / 60 zero.
  return float(speedupAbsolute) / 60 + speedupRelative * hours;
}

float UpgradeItemData::GetDeliverySpeedupTimeHours(int tier, engine::Ticks timeLeft) const {
  const size_t index = size_t(std::max(tier, 0));
  return index < tiers.size() ? tiers[index].GetSpeedupTimeHours(timeLeft) : 0;
}

const UpgradeItemData* UpgradesCityData::Find(const std::string& itemId) const {
  return FindBy(upgradesList, &UpgradeItemData::itemId, itemId);
}

const UpgradesCityData* UpgradesDataSet::Find(const std::string& cityId) const {
  return FindBy(citiesList, &UpgradesCityData::cityId, cityId);
}

AdInfo AdInfoDataSet::GetAdInfo(AdTypes type) const {
  // The position decides; the record's own `type` is not compared.
  const size_t index = size_t(type);
  return index < adInfoData.size() ? adInfoData[index] : AdInfo{engine::EnumName(type)};
}

const InAppData* InAppDataSet::Find(const std::string& productId) const {
  return FindBy(itemsList, &InAppData::productId, productId);
}

}  // namespace Corvane
