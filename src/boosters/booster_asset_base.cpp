/*
 * Describes the booster pictures to the engine and finds them by booster name.
 */
#include "boosters/booster_asset_base.h"

#include <algorithm>

namespace Corvane {

void BoosterAssetBase::Item::Describe(engine::Type<Item>& type) {
  type.Field("Key", &Item::Key).Field("big", &Item::big).Field("icon", &Item::icon);
}

void BoosterAssetBase::Describe(engine::Type<BoosterAssetBase>& type) {
  type.Field("Boosts", &BoosterAssetBase::Boosts);
}

const BoosterAssetBase::Item* BoosterAssetBase::Get(BoosterName name) const {
  // The first of several equal keys wins. The result points into Boosts, so changing the vector
  // can invalidate it.
  auto found = std::ranges::find(Boosts, name, &Item::Key);
  return found == Boosts.end() ? nullptr : &*found;
}

}  // namespace Corvane
