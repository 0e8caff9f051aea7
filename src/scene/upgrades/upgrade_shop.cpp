/*
 * Names the fields of an upgrade's tier for the engine's type description, so that content can set
 * them.
 */
#include "scene/upgrades/upgrade_shop.h"

namespace Corvane {

void UpgradeShop::TierData::Describe(engine::Type<TierData>& type) {
  type.Field("PriceCoins", &TierData::PriceCoins)
      .Field("PriceCryst", &TierData::PriceCryst)
      .Field("DeliveryTime", &TierData::DeliveryTime)
      .Field("RecommendLevel", &TierData::RecommendLevel)
      .Field("UnlocksAtLevel", &TierData::UnlocksAtLevel)
      .Field("AutoUnlockAtLevel", &TierData::AutoUnlockAtLevel);
}

// Left empty because the shop declares no data fields of its own.
void UpgradeShop::Describe(engine::Type<UpgradeShop>&) {}

}  // namespace Corvane
