#pragma once

#include <string>
#include <tuple>
#include <vector>

#include "configuration/json_record.h"
#include "shop/adverts/ad_types.h"
#include "values/time_delta.h"

namespace Corvane {

/// Prices and times of one step of an upgrade.
struct UpgradeTierData {
  int priceCoins = 0;
  int priceCryst = 0;
  int deliveryTime = 0;  ///< Minutes.
  int recommendLevel = 0;
  int unlocksAtLevel = 0;
  bool autoUnlockAtLevel = false;
  int speedupAbsolute = 0;          ///< Minutes that an advertisement takes off the delivery …
  float speedupRelative = 0;        ///< … and the part of the time left that it takes off in addition.
  int skipDeliveryByAdMinTime = 0;  ///< So many minutes before the end, an advertisement finishes the delivery.

  float GetSpeedupTimeHours(engine::Ticks timeLeft) const;

  static constexpr auto JsonFields = std::tuple(
      JsonField("PriceCoins", &UpgradeTierData::priceCoins), JsonField("PriceCryst", &UpgradeTierData::priceCryst),
      JsonField("DeliveryTime", &UpgradeTierData::deliveryTime),
      JsonField("RecommendLevel", &UpgradeTierData::recommendLevel),
      JsonField("UnlocksAtLevel", &UpgradeTierData::unlocksAtLevel),
      JsonField("AutoUnlockAtLevel", &UpgradeTierData::autoUnlockAtLevel),
      JsonField("SpeedupAbsolute", &UpgradeTierData::speedupAbsolute),
      JsonField("SpeedupRelative", &UpgradeTierData::speedupRelative),
      JsonField("SkipDeliveryByAdMinTime", &UpgradeTierData::skipDeliveryByAdMinTime));
};

struct UpgradeItemData {
  std::string itemId;
  int shopOrder = 0;
  bool hidden = false;
  std::vector<UpgradeTierData> tiers;

  /// Of the delivery of that tier; one below 0, an item not owned yet, counts as the first.
  float GetDeliverySpeedupTimeHours(int tier, engine::Ticks timeLeft) const;

  static constexpr auto JsonFields =
      std::tuple(JsonField("ItemId", &UpgradeItemData::itemId), JsonField("ShopOrder", &UpgradeItemData::shopOrder),
                 JsonField("hidden", &UpgradeItemData::hidden), JsonField("Tiers", &UpgradeItemData::tiers));
};

struct UpgradesCityData {
  std::string cityId;  ///< The location's name.
  std::vector<UpgradeItemData> upgradesList;

  const UpgradeItemData* Find(const std::string& itemId) const;

  static constexpr auto JsonFields = std::tuple(JsonField("CityId", &UpgradesCityData::cityId),
                                                JsonField("UpgradesList", &UpgradesCityData::upgradesList));
};

struct UpgradesDataSet {
  std::vector<UpgradesCityData> citiesList;

  const UpgradesCityData* Find(const std::string& cityId) const;

  static constexpr auto JsonFields = std::tuple(JsonField("CitiesList", &UpgradesDataSet::citiesList));
};

/// How often one kind of advertisement may be watched.
struct AdInfo {
  std::string type;
  float cooldownHours = 0;
  int amount = 0;

  static constexpr auto JsonFields =
      std::tuple(JsonField("type", &AdInfo::type), JsonField("cooldownHours", &AdInfo::cooldownHours),
                 JsonField("amount", &AdInfo::amount));
};

struct AdInfoDataSet {
  std::vector<AdInfo> adInfoData;  ///< In the order of `AdTypes`.

  /// A kind that is not listed has no quota.
  AdInfo GetAdInfo(AdTypes type) const;

  static constexpr auto JsonFields = std::tuple(JsonField("adInfoData", &AdInfoDataSet::adInfoData));
};

struct InAppData {
  std::string productId;

  static constexpr auto JsonFields = std::tuple(JsonField("ProductId", &InAppData::productId));
};

/// What the makers sell.
struct InAppDataSet {
  std::vector<InAppData> itemsList;

  const InAppData* Find(const std::string& productId) const;

  static constexpr auto JsonFields = std::tuple(JsonField("ItemsList", &InAppDataSet::itemsList));
};

}  // namespace Corvane
