#include "upgrades/recommendation_controller.h"

#include "engine/base/log.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "player/money/balance_controller.h"
#include "upgrades/upgrade_shop.h"

namespace Corvane {

static UpgradeShop* FindShop() {
  UpgradeShop* shop = UpgradeShop::OfPlayersHotel();
  if (!shop)
    engine::Log::Warning(
        "RecommendationController: no upgrade shop loaded, are you missing a HotelConfigHolder instance in scene?");
  return shop;
}

void RecommendationController::Init() {
  EventManager::Subscribe(this, &RecommendationController::OnDelivered);
  EventManager::Subscribe(this, &RecommendationController::OnLaunched);
}

const std::string& RecommendationController::RecommendedUpgrade() {
  static const std::string none;
  UpgradeShop* shop = FindShop();
  if (!shop) return none;
  std::string now = shop->recommendations.RecommendedUpgrade();
  if (now != recommendedUpgrade) {
    recommendedUpgrade = std::move(now);
    EventManager::Fire(Upgrades_RecommendationUpdated{recommendedUpgrade});
  }
  return recommendedUpgrade;
}

bool RecommendationController::IsRecommendedAvailable() {
  const std::string key = RecommendedUpgrade();
  if (key.empty()) return false;
  UpgradeShop::Item* item = FindShop()->GetItem(key);
  if (!item || item->IsJournalLocked()) return false;
  const UpgradeShop::TierData& next = item->Next();
  return BalanceController::Instance()->CanAfford(next.PriceCoins, next.PriceCryst);
}

// What was delivered or ordered is recommended no longer, and asking anew passes the recommendation on. Deliveries also
// arrive while the start menu is shown, where there is nobody to pass it on to.
void RecommendationController::OnDelivered(const Upgrades_UpgradeDelivered&) {
  if (UpgradeShop::OfPlayersHotel()) RecommendedUpgrade();
}
void RecommendationController::OnLaunched(const Upgrades_DeliveryLaunched&) { RecommendedUpgrade(); }

}  // namespace Corvane
