/*
 * Adds, takes and compares the player's coins and crystals. Crystals are a number kept here, while
 * coins are passed on to the ProgressController. Removing checks the balance and then adds the
 * negative amount, so both directions share one path that ends in a save.
 */
#include "player/money/balance_controller.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

#include "events/meta_events.h"
#include "player/money/stock.h"
#include "player/progress/progress_controller.h"
#include "save/game_state.h"
#include "services/analytics/analytics_controller.h"
#include "services/analytics/analytics_utils.h"
#include "values/xml_utils.h"

namespace Corvane {

using Parameter = AnalyticsUtils::Parameter;

int BalanceController::InitialCoins(int region) {
  constexpr int coins[] = {100, 500};
  // Region 0 gives 100, region 1 and those after it 500; a negative region counts as 0.
  return coins[std::clamp(region, 0, int(std::size(coins)) - 1)];
}

int BalanceController::Coins() const {
  const ProgressController& progress = *ProgressController::Instance();
  return progress.GetCoinsFrom(progress.LevelId().region);
}

int BalanceController::ExchangePrice(int coins) {
  const LocationInfo* location = ProgressController::Instance()->CurrentLocation();
  if (coins <= 0 || !location || location->exchangeRate <= 0) return 0;
  // Rounds up to whole crystals. At a rate of 10, 10 coins give floor(0.99) + 1 = 1 and 11 coins
  // give floor(1.09) + 1 = 2. Taking 0.1 off keeps exact multiples from costing one more.
  return int(std::floor((coins - 0.1) / location->exchangeRate)) + 1;
}

bool BalanceController::CanAfford(int coins, int crystals, bool allowHardExchange) const {
  const int missing = coins - Coins();
  if (missing > 0 && !allowHardExchange) return false;
  // Nothing missing adds 0, as ExchangePrice returns 0 for negative amounts too. The sum is made
  // in 64 bits so that it cannot overflow.
  return int64_t(crystals) + ExchangePrice(missing) <= cryst;
}

void BalanceController::AddCoins(int value, const BalanceFlowMessage& message, const std::string& regionName) {
  ProgressController::Instance()->AddCoinsTo(value, message, regionName);
  Owner.Save();
}

void BalanceController::AddCoins(int value, const BalanceFlowMessage& message, int region) {
  ProgressController::Instance()->AddCoinsTo(value, message, region);
  Owner.Save();
}

void BalanceController::RemoveCoins(int value, const BalanceFlowMessage& message, const std::string& regionName) {
  ProgressController& progress = *ProgressController::Instance();
  // The name is resolved once, so that the check and the removal concern the same region.
  const int region = progress.RegionIndex(regionName);
  if (value > 0 && progress.GetCoinsFrom(region) < value) return;
  AddCoins(-value, message, region);
}

void BalanceController::AddCryst(int value, const BalanceFlowMessage& message) {
  cryst = Changed(cryst, value);
  AnalyticsController::CrystalsFlow({{Parameter::ResourcesAmount, value},
                                     {Parameter::ResourcesSource, message.Source},
                                     {Parameter::ResourcesPurchaseSource, message.PurchaseSource}});
  // Sent after `cryst` is set, because the crystal widget answers by reading Cryst() and not the
  // event.
  TellOfStock(Cryst_CountChange{cryst, value, message.Source});
  Owner.Save();
}

void BalanceController::RemoveCryst(int value, const BalanceFlowMessage& message) {
  // The caller gets no word when there are too few; CanAfford can tell beforehand.
  if (cryst >= value) AddCryst(-value, message);
}

void BalanceController::Load(pugi::xml_node node) {
  // A save without the attribute gives the initial crystals, and a negative number becomes 0.
  cryst = std::max(0, XmlUtils::GetAttrValue(node, "cryst", InitialCryst));
}
void BalanceController::Save(pugi::xml_node element) { XmlUtils::AddAttrValue(element, "cryst", cryst); }

}  // namespace Corvane
