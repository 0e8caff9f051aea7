/*
 * Shows how far the player's coins reach towards the next tier of the recommended upgrade:
 * OnActivate sets the price and resets the card, and OnLateFrame follows the number that the purse
 * shows.
 */
#include "upgrades/saving_up.h"

#include <algorithm>
#include <utility>

#include "engine/animation/clip_player.h"
#include "engine/time/moves.h"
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
      .Field("bar", &SavingUp::bar)
      .Field("purse", &SavingUp::purse);
}

void SavingUp::OnActivate() {
  UpgradeShop* shop = UpgradeShop::OfPlayersHotel();
  const std::string key = shop ? RecommendationController::Instance()->RecommendedUpgrade() : "";
  UpgradeShop::Item* item = key.empty() ? nullptr : shop->GetItem(key);
  price = item ? item->Next().PriceCoins : 0;
  card->SetActive(price > 0);
  // A price above zero means that an item was found, so shop is not null below.
  if (price <= 0) return;
  shop->ShowNext(*picture, key);
  LocaleUtils::SetLocale(name.Get(), shop->TermOf(key, "Name"));
  bar->SetFillAmount(0);
  enough->SetActive(false);
  // Differs from any sum of zero or more, so the first late frame writes the label.
  saved = -1;
}

void SavingUp::OnLateFrame() {
  // At a price of 500, a purse of 700 counts as 500: nothing is missing and the bar fills up.
  // Further coins leave the capped sum as it is, so the clip is not started again.
  const int now = std::min(purse->Shown(), price);
  if (price <= 0 || std::exchange(saved, now) == now) return;
  coins->Object().GetOrAdd<engine::TermParameters>().Set("COINS", price - saved);
  coins->SetTerm(saved < price ? "Windows/Win/Missing" : "Windows/Win/Enough");
  if (saved == price) card->Get<engine::ClipPlayer>()->Play();
  // The earlier fill is stopped, or both would move the bar at once.
  filling.Kill();
  filling = engine::FillTo(*bar, float(saved) / float(price), 0.4f).Play();
}

}  // namespace Corvane
