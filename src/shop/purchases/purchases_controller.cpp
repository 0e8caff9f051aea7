/*
 * Books each purchase and then pays it out. PurchaseComplete turns away known transactions, counts
 * a new one, tells the offers, announces it, and sends its payouts through the Payouts table to
 * the function for their subtype. Load and Save carry the counts and the transactions, so that a
 * repeat is still recognised after loading.
 */
#include "shop/purchases/purchases_controller.h"

#include <algorithm>
#include <cmath>

#include "boosters/boosters_controller.h"
#include "boosters/buffs/buff_controller.h"
#include "engine/base/log.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "player/money/balance_controller.h"
#include "services/analytics/analytics_controller.h"
#include "services/orvis/orvis_metrics.h"
#include "shop/offers/offers_controller.h"
#include "values/xml_utils.h"

namespace Corvane {

using Parameter = AnalyticsUtils::Parameter;
using XmlUtils::AddAttrValue;
using XmlUtils::GetAttrValue;

// What is bought. The amounts are whole ones; halves go to the even neighbour

static int AmountOf(const ProductPayout& payout) { return int(std::nearbyint(payout.quantity)); }

static void PayBalance(const ProductPayout& payout, const FlowMessage& message) {
  BalanceController& balance = *BalanceController::Instance();
  if (payout.data == "coins") balance.AddCoins(AmountOf(payout), message);
  if (payout.data == "crystals") balance.AddCryst(AmountOf(payout), message);
}

static void PayBooster(const ProductPayout& payout, const FlowMessage& message) {
  BoosterName booster{};
  // An unknown name is logged and nothing more, so the other payouts of the product still go
  // ahead.
  if (engine::ReadEnum(payout.data, booster))
    BoostersController::Instance()->AddBooster(booster, AmountOf(payout), message);
  else
    engine::Log::Error("There is no booster \"{}\", which {} pays.", payout.data, message.PurchaseSource);
}

static void PayOther(const ProductPayout& payout, const FlowMessage&) {
  const float hours = float(payout.quantity);
  // The quantity counts hours and becomes whole seconds: 0.5 gives 1800.
  if (payout.data == "immortal") BuffController::Instance()->AddBuff(BuffName::Immortality, int(hours * 60 * 60));
}

// Ties a payout's subtype to the function that pays it. A new subtype needs a row here; one that
// matches none is passed over.
static constexpr std::pair<std::string_view, void (*)(const ProductPayout& payout, const FlowMessage& message)>
    Payouts[] = {{"balance", &PayBalance}, {"booster", &PayBooster}, {"other", &PayOther}};

int PurchasesController::GetCrystalsInProduct(const Product& product) {
  int crystals = 0;
  // Several crystal payouts add up: 100 and 20 give 120.
  for (const ProductPayout& payout : product.payouts)
    if (payout.subtype == "balance" && payout.data == "crystals") crystals += int(payout.quantity);
  return crystals;
}

/// Lets everybody else know.
static void Announce(const Product& product, bool isFirst) {
  EventManager::Fire(Purchase_Complete{product.id});
  AnalyticsController::PurchaseEvent(float(product.price.ToDouble()), product.currency,
                                     {{Parameter::PurchaseTransactionId, product.transaction},
                                      {Parameter::PurchaseProductId, product.id},
                                      {Parameter::PurchaseProductType, engine::EnumName(product.type)},
                                      {Parameter::PurchaseIsFirstPurchase, isFirst}});
  Orvis::OrvisMetrics::getInstance().AddPurchase(product);
}

bool PurchasesController::PurchaseComplete(const Product& product) {
  // Has to come before any change, as a repeat must neither count nor pay.
  if (std::ranges::count(transactions, product.transaction)) return false;
  transactions.push_back(product.transaction);
  // Compares before it adds: the first purchase sees 0 and gives true, the second sees 1 and gives
  // false.
  const bool isFirst = count++ <= 0;
  ++purchases[product.id].count;
  ChangeState();
  OffersController::Instance()->Purchase(product.id);
  // Whoever stumbles over the news must not cost the player the goods.
  engine::Guarded([&] { Announce(product, isFirst); }, [&] { return "The purchase of " + product.id; });
  // Each payout carries the product's id as its source, so the money flow can be traced back to
  // this purchase.
  for (const ProductPayout& payout : product.payouts)
    for (const auto& [subtype, pay] : Payouts)
      if (payout.subtype == subtype) pay(payout, {AnalyticsUtils::Source::Purchase, product.id});
  return true;
}

PurchasesController::PurchaseInfo& PurchasesController::PurchaseInfo::Load(pugi::xml_node node) {
  count = GetAttrValue(node, "count", 0);
  compensated = GetAttrValue(node, "compensated", 0);
  return *this;
}

void PurchasesController::PurchaseInfo::Save(pugi::xml_node element) const {
  AddAttrValue(element, "count", count);
  AddAttrValue(element, "compensated", compensated);
}

void PurchasesController::Load(pugi::xml_node node) {
  count = GetAttrValue(node, "count", 0);
  purchases = XmlUtils::LoadNodeDict(node, "purchase", [](const std::string&) { return PurchaseInfo(); });
  transactions = XmlUtils::LoadNodeTexts(node, "transaction", "id");
}

// The names must match those that Load reads. Otherwise the count would start at 0 again, and a
// transaction that was paid out could be paid once more.
void PurchasesController::Save(pugi::xml_node element) {
  AddAttrValue(element, "count", count);
  XmlUtils::SaveNodeDict(element, "purchase", purchases);
  XmlUtils::SaveNodeList(element, "transaction", "id", transactions);
}

}  // namespace Corvane
