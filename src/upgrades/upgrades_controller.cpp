/*
 * Keeps the player's records of upgrades, sells tiers and sees to their delivery. Buy() takes the
 * money and either raises the tier at once or starts a timer; Update() or PayoffTimer() ends the
 * timer and packs the tier, and CleanFinishedUpgrades() later raises the record by what is packed.
 * Packed and finished belong together: packing changes both, and Load() rebuilds the list from the
 * counts. The shop's items read the same records through weak pointers.
 */
#include "upgrades/upgrades_controller.h"

#include <algorithm>
#include <cmath>

#include "configuration/general_configs.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "player/money/balance_controller.h"
#include "player/money/stock.h"
#include "save/game_state.h"
#include "services/analytics/analytics_controller.h"
#include "services/analytics/analytics_utils.h"
#include "values/xml_utils.h"

namespace Corvane {

using Parameter = AnalyticsUtils::Parameter;
using Source = AnalyticsUtils::Source;
using Progress::Upgrade;

static void SaveState() {
  if (GameState* state = GameState::Instance()) state->Save();
}

// Costs 2 for a start and 2 more for a full half hour left: 0 minutes give 2, 45 give 4, 90 give
// 8. At -45 minutes the sum would be -2, so the max makes it 0.
int UpgradesController::UpgradePayoffPrice(double minutes) {
  return FreePayoff ? 0 : std::max(0, int(std::floor(minutes / 30) * 2 + 2));
}

bool UpgradesController::CheckUpgradeReceived(const std::string& key) const {
  const Record upgrade = GetUpgradeData(key);
  return upgrade && upgrade->Tier() >= 0;
}

UpgradesController::Record UpgradesController::GetUpgradeData(const std::string& key) const {
  const Record* found = Upgs.Find(key);
  return found ? *found : nullptr;
}

// Unlike the lookup by key, this one makes and stores a missing record.
UpgradesController::Record UpgradesController::GetUpgradeData(const UpgradeShop::Item& item) {
  const Record found = GetUpgradeData(item.Name);
  return found ? found : CreateUpgradeState(item);
}

UpgradesController::Record UpgradesController::CreateUpgradeState(const UpgradeShop::Item& item) {
  const int level = UpgradeShop::PlayerLevel();
  // Finds the first tier that the level does not give. With automatic tiers at levels 1 and 4 and
  // then one to buy, level 5 stops at index 2, so the record starts at 1. If the first tier has to
  // be bought, it starts at -1.
  const auto bought = std::ranges::find_if_not(item.tiers, [&](const UpgradeShop::TierData& tier) {
    return tier.AutoUnlockAtLevel && level >= tier.UnlocksAtLevel;
  });
  return Upgs[item.Name] = std::make_shared<Upgrade>(item.Name, int(bought - item.tiers.begin()) - 1);
}

void UpgradesController::PushAutoUnlocks(bool forceDown, bool overwritePreview) {
  UpgradeShop* shop = UpgradeShop::OfPlayersHotel();
  if (!shop) return;
  const int level = UpgradeShop::PlayerLevel();
  // Whoever hears of a new tier may make further records.
  for (size_t i = 0; i < Upgs.Size(); ++i) {
    // Looked up by index in each round, as new records may move the container's entries. The
    // record itself lives behind a shared pointer and stays where it is.
    Upgrade& upgrade = *(Upgs.begin() + ptrdiff_t(i))->second;
    const UpgradeShop::Item* item = shop->GetItem(upgrade.Name);
    if (!item) continue;
    for (int tier = 0; tier < int(item->tiers.size()); ++tier) {
      const UpgradeShop::TierData& data = item->tiers[size_t(tier)];
      if (!data.AutoUnlockAtLevel) continue;
      const bool reached = level >= data.UnlocksAtLevel;
      // At level 3, with automatic tiers at 1, 5 and 9 and a record at 2, forceDown sets it to 0
      // when tier 1 is looked at, and tier 2 then changes nothing. Without forceDown the record
      // stays at 2, while Item::Tier() gives 0.
      const bool changes = reached ? upgrade.Tier() <= tier : forceDown && upgrade.Tier() >= tier;
      if (!changes) continue;
      upgrade.SetTier(reached ? tier : tier - 1);
      if (overwritePreview) upgrade.ShownTier = upgrade.Tier();
    }
  }
}

// The price paid is coins and cryst; of the tier just the delivery time is used. Saving comes
// last, so that the saved state holds both the payment and what it bought.
void UpgradesController::Buy(const std::string& key, const UpgradeShop::TierData& tier, int coins, int cryst,
                             const std::string& source, Analytics::Parameters told) {
  BalanceController& balance = *BalanceController::Instance();
  const Record upgrade = GetUpgradeData(key);
  if (!upgrade || !balance.CanAfford(coins, cryst)) return;
  told[Parameter::UpgradeId] = key;
  // Noted before InstantUpgrade() can raise the tier, or it would be one too high.
  told[Parameter::UpgradeTier] = upgrade->Tier() + 1;
  balance.RemoveCoins(coins, {source});
  balance.RemoveCryst(cryst, {source});
  if (const TimeDelta time = tier.DeliveryTimeMinutes(); time.IsZero()) {
    InstantUpgrade(key);
  } else {
    upgrade->Timer.Start(time);
    EventManager::Fire(Upgrades_DeliveryLaunched{key, time});
  }
  AnalyticsController::UpgradeBought(std::move(told));
  SaveState();
}

void UpgradesController::RaiseTier(const std::string& key, const UpgradeShop::TierData& tier) {
  Buy(key, tier, tier.PriceCoins, tier.PriceCryst, Source::Upgrade);
}

void UpgradesController::RaiseTierForHard(const std::string& key, const UpgradeShop::TierData& tier, int coins,
                                          int cryst) {
  Buy(key, tier, coins, cryst, Source::UpgradeExchange, {{Parameter::UpgradeBuyout, cryst}});
}

// Stops at the last tier: from tier 1 of three, raising by 2 gives 2. Without the player's shop or
// the item there is no list to go by, and the sum is taken as it is.
void UpgradesController::Raise(Upgrade& upgrade, int by) {
  int tier = upgrade.Tier() + by;
  UpgradeShop* shop = UpgradeShop::OfPlayersHotel();
  if (const UpgradeShop::Item* item = shop ? shop->GetItem(upgrade.Name) : nullptr)
    tier = std::min(tier, int(item->tiers.size()) - 1);
  upgrade.SetTier(tier);
}

// Raises the tier at once, without packing, and leaves saving to the caller.
void UpgradesController::InstantUpgrade(const std::string& key) {
  const Record upgrade = GetUpgradeData(key);
  if (!upgrade) return;
  Raise(*upgrade, 1);
  upgrade->Timer.Stop();
  EventManager::Fire(Upgrades_UpgradeDelivered{key});
}

void UpgradesController::PayoffTimer(const std::string& key) {
  const Record upgrade = GetUpgradeData(key);
  if (!upgrade || !upgrade->Timer.isActive) return;
  const std::chrono::duration<double, std::ratio<60>> left = upgrade->TimeLeft().Span();
  const int price = UpgradePayoffPrice(left.count());
  if (BalanceController::Instance()->Cryst() < price) return;
  AnalyticsController::UpgradeSpeedup(
      {{Parameter::UpgradeId, key}, {Parameter::UpgradeTier, upgrade->Tier() + 1}, {Parameter::UpgradeBuyout, price}});
  // Paid before Deliver(), because packing saves the state.
  BalanceController::Instance()->RemoveCryst(price, {Source::UpgradeSpeedup});
  Deliver(upgrade);
}

void UpgradesController::Pack(const Record& upgrade) {
  upgrade->Timer.Stop();
  // The tier itself does not rise yet. A record packed twice stands in finished twice with Packed
  // at 2; CleanFinishedUpgrades() adds both tiers at the first entry and 0 at the second.
  ++upgrade->Packed;
  finished.push_back(upgrade);
  SaveState();
}

void UpgradesController::Deliver(const Record& upgrade) {
  Pack(upgrade);
  EventManager::Fire(Upgrades_UpgradeDelivered{upgrade->Name});
}

void UpgradesController::CleanFinishedUpgrades() {
  if (finished.empty()) return;
  // The list is emptied before the loop, so whatever is packed meanwhile waits for the next call
  // and does not disturb this one.
  for (const Record& upgrade : std::exchange(finished, {})) {
    Raise(*upgrade, std::exchange(upgrade->Packed, 0));
    AnalyticsController::UpgradeReceived(
        {{Parameter::UpgradeId, upgrade->Name}, {Parameter::UpgradeTier, upgrade->Tier()}});
  }
  SaveState();
}

void UpgradesController::PlusTimeById(const std::string& key, float hours) {
  if (const Record upgrade = GetUpgradeData(key)) upgrade->Timer.PlusTime(hours);
}

void UpgradesController::PlusTime(float hours) {
  if (!GeneralConfigs::IsCheater()) return;
  for (const auto& [key, upgrade] : Upgs) upgrade->Timer.PlusTime(hours);
}

void UpgradesController::DebugDeliver() {
  UpgradeShop* shop = UpgradeShop::OfPlayersHotel();
  if (!shop) return;
  for (UpgradeShop::Item* item : shop->Items()) {
    const Record upgrade = GetUpgradeData(item->Name);
    // Packs a further tier whether or not a timer runs; at the last one Raise() keeps the record
    // there.
    if (upgrade && !item->IsLocked() && item->Tier() >= 0) Deliver(upgrade);
  }
}

void UpgradesController::Load(pugi::xml_node location) {
  Upgs = XmlUtils::LoadNodeDict(location, "upgrade",
                                [](const std::string& key) { return std::make_shared<Upgrade>(key, -1); });
  // These shared pointers would keep old records alive, and the weak pointers of the shop's items
  // would then not expire and look for the new ones.
  finished.clear();
  // One entry is enough for several packed tiers, since Packed holds their number.
  for (const auto& [key, upgrade] : Upgs)
    if (upgrade->Packed > 0) finished.push_back(upgrade);
}

void UpgradesController::Save(pugi::xml_node location) const { XmlUtils::SaveNodeDict(location, "upgrade", Upgs); }

void UpgradesController::Update() {
  // Sorted first and told later, because listeners may change Upgs while it is walked through. The
  // shared pointers keep these records alive until the end, even if a listener replaces them.
  std::vector<Record> arrived, running;
  for (const auto& [key, upgrade] : Upgs) {
    if (!upgrade->Timer.isActive) continue;
    upgrade->Timer.CorrectStart();
    (upgrade->Timer.TryComplete() ? arrived : running).push_back(upgrade);
  }
  // Listeners may change anything, and fail: they hear of it when all that has come is there.
  for (const Record& upgrade : arrived) Pack(upgrade);
  for (const Record& upgrade : arrived) TellOfStock(Upgrades_UpgradeDelivered{upgrade->Name});
  for (const Record& upgrade : running)
    EventManager::Fire(Upgrades_TimerChange{true, upgrade->Name, upgrade->TimeLeft()});
}

}  // namespace Corvane
