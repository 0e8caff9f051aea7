#include "upgrades/saving_up.h"

#include <algorithm>

#include "engine/time/moves.h"
#include "player/money/balance_controller.h"
#include "upgrades/recommendation_controller.h"
#include "upgrades/upgrade_shop.h"
#include "values/locale_utils.h"

namespace Corvane {

void SavingUp::Describe(engine::Type<SavingUp>& type) {
  type.Field("card", &SavingUp::card)
      .Field("picture", &SavingUp::picture)
      .Field("enough", &SavingUp::enough)
      .Field("name", &SavingUp::name)
      .Field("coins", &SavingUp::coins)
      .Field("bar", &SavingUp::bar);
}

void SavingUp::OnActivate() {
  UpgradeShop* shop = UpgradeShop::OfPlayersHotel();
  const std::string key = shop ? RecommendationController::Instance()->RecommendedUpgrade() : "";
  const int price = key.empty() ? 0 : shop->GetItem(key)->Next().PriceCoins;
  card->SetActive(price > 0);
  if (price <= 0) return;
  for (const auto& other : picture->Children()) other->SetActive(false);
  shop->FindOrCreateShopPreview(*picture, key, shop->GetItem(key)->NextTier()).SetActive(true);
  LocaleUtils::SetLocale(name.Get(), shop->TermOf(key, "Name"));
  const int saved = BalanceController::Instance()->Coins();
  coins->SetText(std::to_string(std::min(saved, price)) + " / " + std::to_string(price));
  enough->SetActive(saved >= price);
  bar->SetFillAmount(0);
  engine::FillTo(*bar, std::min(float(saved) / float(price), 1.0f), 1).Play();
}

}  // namespace Corvane
