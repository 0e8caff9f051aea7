#include "upgrades/upgradeable_values.h"

#include <cmath>

namespace Corvane {

int CombinedTier(const std::vector<std::string>& keys) {
  int sum = 0, countBefore = 0;
  for (size_t place = 0; place < keys.size(); ++place) {
    UpgradeShop::Item* item = UpgradeShop::FindItem(keys[place]);
    const int tier = item ? item->Tier() : -1;
    const int count = item ? int(item->tiers.size()) : 0;
    const auto power = [&](int base) { return int(std::lround(std::pow(float(base), float(place)))); };
    sum += tier * power(count);
    // Upgrades with unequal numbers of tiers leave no gap.
    if (place > 0) sum -= power(std::abs(count - countBefore) * tier);
    countBefore = count;
  }
  return sum;
}

const engine::Sprite* MultiplyUpgradableIcon::Value() const {
  // There is nothing to show once those before the last one come to "not received".
  for (size_t count = 1; count < keys.size(); ++count)
    if (CombinedTier({keys.begin(), keys.begin() + ptrdiff_t(count)}) == -1) return nullptr;
  return AtTier(tiers, CombinedTier(keys));
}

}  // namespace Corvane
