/*
 * Names the fields of a hotel's configuration for the engine and readies the upgrade shop when the
 * hotel's scene is created. HotelConfig::Instance reaches the configuration only through the
 * scene's HotelConfigHolder. On creation the holder first merges the upgrade data in force into
 * the shop, then has the notification permission checked, then resets the shop and, after a
 * tester's jump, pushes the automatic unlocks.
 */
#include "hotel/hotel_config.h"

#include "configuration/application_config.h"
#include "configuration/data_sets.h"
#include "engine/base/services.h"
#include "engine/draw/material_content.h"
#include "engine/scene/template.h"
#include "engine/tree/tree_asset.h"
#include "level/guests/guest_asset.h"
#include "level/orders/order_asset.h"
#include "player/money/coins_resources.h"
#include "player/progress/progress_controller.h"
#include "services/notifications/notification_controller.h"
#include "upgrades/upgrade_shop.h"
#include "upgrades/upgrades_controller.h"

namespace Corvane {

void HotelConfig::ItemTypeData::Describe(engine::Type<ItemTypeData>& type) {
  type.Field("item", &ItemTypeData::item).Field("icon", &ItemTypeData::icon).Field("ghost", &ItemTypeData::ghost);
}

void HotelConfig::AdditionalGuestParams::Describe(engine::Type<AdditionalGuestParams>& type) {
  type.Field("spawnWayPointKey", &AdditionalGuestParams::spawnWayPointKey)
      .Field("guestAsset", &AdditionalGuestParams::guestAsset)
      .Field("guestLogic", &AdditionalGuestParams::guestLogic);
}

void HotelConfig::RegionalAssets::Describe(engine::Type<RegionalAssets>& type) {
  type.Field("upgradeIcon", &RegionalAssets::upgradeIcon).Field("themeMusic", &RegionalAssets::themeMusic);
}

void HotelConfig::Describe(engine::Type<HotelConfig>& type) {
  type.Field("itemTypes", &HotelConfig::itemTypes)
      .Field("suiteTypes", &HotelConfig::suiteTypes)
      .Field("customHints", &HotelConfig::customHints)
      .Field("upgradeShop", &HotelConfig::upgradeShop)
      .Field("guestBase", &HotelConfig::guestBase)
      .Field("banishOrders", &HotelConfig::banishOrders)
      .Field("guestReset", &HotelConfig::guestReset)
      .Field("additionalGuestParams", &HotelConfig::additionalGuestParams)
      .Field("botHints", &HotelConfig::botHints)
      .Field("coinsResources", &HotelConfig::coinsResources)
      .Field("regionalAssets", &HotelConfig::regionalAssets)
      .Field("availableSelectionMaterial", &HotelConfig::availableSelectionMaterial)
      .Field("unavailableSelectionMaterial", &HotelConfig::unavailableSelectionMaterial)
      .Field("Isometric", &HotelConfig::Isometric)
      .Field("hasteWhileCalm", &HotelConfig::hasteWhileCalm);
}

// Null as well when there is a holder whose config is unset, so one check by the caller covers
// both cases.
HotelConfig* HotelConfig::Instance() {
  const HotelConfigHolder* holder = HotelConfigHolder::Instance();
  return holder ? holder->config : nullptr;
}

// Works on the shop object itself. Without a shop, without the registered service or without a
// data set in it, nothing is merged and the shop keeps what it had.
void HotelConfig::MergeUpgradeShopConfigs() {
  using UpgradesConfig = ApplicationConfig<UpgradesDataSet>;
  engine::Services& services = engine::Services::Get();
  if (!upgradeShop || !services.Has<UpgradesConfig>()) return;
  if (const UpgradesDataSet* data = services.Find<UpgradesConfig>().DataSet())
    UpgradesConfigsMerger::Merge(*upgradeShop, *data);
}

void HotelConfigHolder::Describe(engine::Type<HotelConfigHolder>& type) {
  // Before all that shows something of the hotel.
  type.Order(-60).Field("config", &HotelConfigHolder::config);
}

void HotelConfigHolder::OnCreate() {
  SceneSingleton::OnCreate();
  // Must come before Reset below, so that the merged data is in the shop by the time it is reset.
  if (config) config->MergeUpgradeShopConfigs();
  // Stands before the early return, so that a hotel without an upgrade shop has the permission
  // checked, too.
  if (NotificationController* notifications = NotificationController::Instance())
    notifications->CheckPermissionRequired();
  const HotelConfig* hotel = HotelConfig::Instance();
  if (!hotel || !hotel->upgradeShop) return;
  hotel->upgradeShop->Reset();
  // The exchange stands to the left of the && so that the flag is cleared even when there is no
  // progress controller. Otherwise a later, ordinary load would still count as a jump.
  if (ProgressController* progress = ProgressController::Instance(); std::exchange(DebugJumpLoad, false) && progress)
    progress->Upgrades()->PushAutoUnlocks(true, true);
}

}  // namespace Corvane
