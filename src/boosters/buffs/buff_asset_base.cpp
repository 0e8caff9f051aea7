/*
 * Finds the picture entry of a buff in a list that is filled through the described fields.
 */
#include "boosters/buffs/buff_asset_base.h"

#include <algorithm>

namespace Corvane {

void BuffAssetBase::Item::Describe(engine::Type<Item>& type) {
  type.Field("Key", &Item::Key).Field("icon", &Item::icon);
}

void BuffAssetBase::Describe(engine::Type<BuffAssetBase>& type) { type.Field("Buffs", &BuffAssetBase::Buffs); }

// Searches from the front, so the first of two entries with the same Key wins. The pointer leads
// into Buffs and holds only while that list is unchanged.
const BuffAssetBase::Item* BuffAssetBase::Get(BuffName name) const {
  auto found = std::ranges::find(Buffs, name, &Item::Key);
  return found == Buffs.end() ? nullptr : &*found;
}

}  // namespace Corvane
