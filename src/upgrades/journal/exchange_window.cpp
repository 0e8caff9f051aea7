/*
 * Shows how a price splits into the player's coins and crystals for the missing ones, and keeps
 * the purchase as a callback until the button is tapped.
 */
#include "upgrades/journal/exchange_window.h"

#include "player/money/balance_controller.h"
#include "shop/open_shop.h"
#include "windows/window_controller.h"

namespace Corvane {

void ExchangeWindow::Describe(engine::Type<ExchangeWindow>& type) {
  type.Field("coinsLackLabel", &ExchangeWindow::coinsLackLabel)
      .Field("fareCoinsLabel", &ExchangeWindow::fareCoinsLabel)
      .Field("fareCrystLabel", &ExchangeWindow::fareCrystLabel)
      .Field("buyBtn", &ExchangeWindow::buyBtn);
}

void ExchangeWindow::OnCreate() { buyBtn->click.Add(this, &ExchangeWindow::BuyThing); }

void ExchangeWindow::Show(int tierPrice, int missingCoins, int crystals, std::function<void()> purchase) {
  price = tierPrice;
  fareCoins = missingCoins;
  fareCryst = crystals;
  action = std::move(purchase);
  coinsLackLabel->SetText(std::to_string(fareCoins));
  fareCoinsLabel->SetText(std::to_string(price - fareCoins));
  // For a price of 500 with 120 missing, 380 is shown; if the whole price is missing, the coin
  // part disappears.
  fareCoinsLabel->Object().Parent()->SetActive(price > fareCoins);
  fareCrystLabel->SetText(std::to_string(fareCryst));
  Get<WindowController>()->Show();
}

void ExchangeWindow::BuyThing() {
  if (!action) return;
  const BalanceController& balance = *BalanceController::Instance();
  // The balance may have changed since Show. The action is kept, so the player can try again.
  if (balance.Coins() < price - fareCoins || balance.Cryst() < fareCryst) return OpenShop();
  // Emptied before the call, so a second tap does nothing.
  std::exchange(action, nullptr)();
  Get<WindowController>()->HideWhenShown();
}

}  // namespace Corvane
