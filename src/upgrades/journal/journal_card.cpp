/*
 * Draws one upgrade of the journal and passes on what the player taps. SetCard builds the whole
 * view from the present state, and events about the shown upgrade lead back to it through Refresh,
 * so a purchase changes the state first and the view follows. Either upgradeRoot or deliveryRoot
 * is shown, or neither. After a purchase, boughtAt and the onItsWay clip hold back further taps
 * for a moment, and the handlers of events use the same check to decide when to redraw.
 */
#include "upgrades/journal/journal_card.h"

#include <algorithm>
#include <cmath>

#include "engine/sound/audio_source.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "hotel/hotel_config.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "shop/open_shop.h"
#include "upgrades/journal/exchange_window.h"
#include "upgrades/upgrades_controller.h"
#include "values/locale_utils.h"
#include "windows/elements/pretty_timer.h"
#include "windows/window_manager.h"

namespace Corvane {

using engine::TextStyle;

static UpgradesController& Upgrades() { return *ProgressController::Instance()->Upgrades(); }

void JournalCard::Describe(engine::Type<JournalCard>& type) {
  type.Field("title", &JournalCard::title)
      .Field("body", &JournalCard::body)
      .Field("artPlace", &JournalCard::artPlace)
      .Field("upgradeRoot", &JournalCard::upgradeRoot)
      .Field("upgradeButton", &JournalCard::upgradeButton)
      .Field("tooDear", &JournalCard::tooDear)
      .Field("deliveryTimerRoot", &JournalCard::deliveryTimerRoot)
      .Field("instantDeliveryLabel", &JournalCard::instantDeliveryLabel)
      .Field("deliveryLabel", &JournalCard::deliveryLabel)
      .Field("upgradeCostCoins", &JournalCard::upgradeCostCoins)
      .Field("upgradeCostCryst", &JournalCard::upgradeCostCryst)
      .Field("deliveryRoot", &JournalCard::deliveryRoot)
      .Field("payoffBtn", &JournalCard::payoffBtn)
      .Field("payoffBtnText", &JournalCard::payoffBtnText)
      .Field("journalTimerBar", &JournalCard::journalTimerBar)
      .Field("adButton", &JournalCard::adButton)
      .Field("adText", &JournalCard::adText)
      .Field("specLayout", &JournalCard::specLayout)
      .Field("onItsWay", &JournalCard::onItsWay)
      .Field("admired", &JournalCard::admired)
      .Inject(&JournalCard::Init);
  Hears(type, &JournalCard::OnTimer, &JournalCard::OnLaunched, &JournalCard::OnDelivered, &JournalCard::OnTier,
        &JournalCard::OnAdShowed, &JournalCard::OnCoins, &JournalCard::OnCrystals);
}

void JournalCard::OnCreate() {
  upgradeButton->click.Add(this, &JournalCard::Buy);
  payoffBtn->click.Add(this, &JournalCard::Payoff);
  adButton->Get<engine::Button>()->click.Add(this, &JournalCard::WatchAd);
}

// What the card shows

void JournalCard::SetCard(JournalItem& view) {
  // Another upgrade ends the pause and the cheer of the last one. A refresh of the same upgrade
  // must leave them running, since purchases cause refreshes themselves.
  if (curItem.Get() != &view) {
    boughtAt = -1;
    journalTimerBar->Arrive();
    onItsWay->Finish();
  }
  curItem = view;
  UpgradeShop::Item& item = *view.Item();
  LocaleUtils::SetLocale(title.Get(), HotelConfig::Instance()->upgradeShop->TermOf(item.Name, "Name"));
  // Both parts start hidden and ShowUnlocked turns on the one it needs. A locked upgrade, a last
  // tier and a packed one thus offer nothing.
  upgradeRoot->SetActive(false);
  deliveryRoot->SetActive(false);
  adButton->Offer(true);
  const bool locked = item.IsJournalLocked();
  specLayout->Object().SetActive(!locked);
  TextStyle style = body->Style();
  style.upright = locked ? TextStyle::Upright::Middle : TextStyle::Upright::Top;
  body->SetStyle(style);
  if (locked)
    ShowLocked();
  else
    ShowUnlocked(item);
}

void JournalCard::ShowLocked() {
  UpgradeShop::Item& item = *curItem->Item();
  // The player counts levels from 1.
  body->Object().GetOrAdd<engine::TermParameters>().Set("LEVEL", item.tiers[0].UnlocksAtLevel + 1);
  LocaleUtils::SetLocale(body.Get(), "Windows/Journal/Unlock", &body->Object());
  ShowPicture(item, 0);
}

void JournalCard::ShowUnlocked(UpgradeShop::Item& item) {
  const int tier = item.Tier(), last = int(item.tiers.size()) - 1;
  LocaleUtils::SetLocale(body.Get(), HotelConfig::Instance()->upgradeShop->TermOf(item.Name, "Body"));
  specLayout->Setup(item, tier);
  // The picture is the one of the tier to come: with tiers 0 to 2, tier 1 shows 2, and tier 2
  // stays at 2.
  ShowPicture(item, std::clamp(tier + 1, 0, last));
  const auto record = Upgrades().GetUpgradeData(item);
  if (tier >= last || record->Packed > 0) return;
  // A made-up timer event draws a running delivery in the same way as a real tick, so the card is
  // right before the next tick comes.
  if (record->Timer.isActive) return OnTimer({true, item.Name, record->TimeLeft()});

  const UpgradeShop::TierData& next = NextTier();
  upgradeRoot->SetActive(true);
  const bool isInstant = next.DeliveryTimeMinutes().IsZero();
  instantDeliveryLabel->SetActive(isInstant);
  deliveryTimerRoot->SetActive(!isInstant);
  deliveryLabel->SetText(PrettyTimer::TextOf(next.DeliveryTimeMinutes()));
  upgradeCostCoins->SetText(std::to_string(next.PriceCoins));
  // A price of crystals alone hides the coins, but a free tier still shows its 0 coins.
  upgradeCostCoins->Object().Parent()->SetActive(next.PriceCoins != 0 || next.PriceCryst == 0);
  upgradeCostCryst->SetText(std::to_string(next.PriceCryst));
  upgradeCostCryst->Object().Parent()->SetActive(next.PriceCryst != 0);
  ShowWhetherAffordable();
}

void JournalCard::ShowWhetherAffordable() {
  // NextTier is asked for just while something is on sale; at the last tier upgradeRoot is hidden
  // and the check stops here.
  if (upgradeRoot->ActiveSelf()) tooDear->SetActive(!HasResourcesForUpgrade());
}

void JournalCard::ShowPicture(UpgradeShop::Item& item, int tier) {
  // Hidden before the lookup, since the same preview may come back and has to end up active.
  if (currentArt) currentArt->SetActive(false);
  currentArt = HotelConfig::Instance()->upgradeShop->FindOrCreateShopPreview(*artPlace, item.Name, tier);
  currentArt->SetActive(true);
}

// Buying

const UpgradeShop::TierData& JournalCard::NextTier() const { return curItem->Item()->Next(); }

bool JournalCard::HasResourcesForUpgrade() const {
  return curItem && BalanceController::Instance()->CanAfford(NextTier().PriceCoins, NextTier().PriceCryst);
}

static constexpr float pauseAfterPurchase = 0.8f;

bool JournalCard::HasJustBought() const {
  // A purchase at second 10 blocks taps until 10.8, or longer while the cheer plays. With boughtAt
  // at -1 the first part is false.
  return engine::Clock::Get().RealTime() < boughtAt + pauseAfterPurchase || onItsWay->Playing();
}

engine::Routine JournalCard::AdmirePurchase() {
  upgradeRoot->SetActive(false);
  admired->Play();
  co_await engine::RealSeconds(pauseAfterPurchase);
  // curItem is read after the wait, so if the player has turned to another upgrade meanwhile, that
  // one is redrawn.
  SetCard(*curItem);
}

void JournalCard::Buy() {
  if (!curItem || HasJustBought()) return;
  // A copy, because the tier that counts as next changes with the purchase and the exchange offer
  // outlives this call.
  const UpgradeShop::TierData next = NextTier();
  // For a price of 500 coins and 10 crystals, a player with 300 coins and 20 crystals is offered
  // an exchange, while one with 5 crystals is sent to the shop.
  const int lackingCrystals = next.PriceCryst - BalanceController::Instance()->Cryst();
  if (HasResourcesForUpgrade()) {
    // The time has to be set before the tier is raised: OnDelivered and OnTier look at it to
    // recognise a purchase made here.
    boughtAt = engine::Clock::Get().RealTime();
    Get<engine::AudioSource>()->Play();
    Upgrades().RaiseTier(curItem->Item()->Name, next);
  } else if (lackingCrystals > 0) {
    OpenShop();
  } else {
    OfferExchange(next);
  }
}

void JournalCard::OfferExchange(const UpgradeShop::TierData& next) {
  // Buy comes here when crystals cover their part of the price, so coins are what is lacking and
  // lack is above 0. With 300 coins for a price of 500 it is 200, and the crystals for it are
  // added to those the tier costs anyway.
  const int coins = BalanceController::Instance()->Coins(), lack = next.PriceCoins - coins;
  const int crystals = BalanceController::ExchangePrice(lack) + next.PriceCryst;
  const auto buy = [card = engine::Ref(this), key = curItem->Item()->Name, next, coins, crystals] {
    // The card may be gone by the time the offer is accepted. Then the sound is left out, but the
    // purchase still goes through with the captured key and prices.
    if (card) card->Get<engine::AudioSource>()->Play();
    Upgrades().RaiseTierForHard(key, next, coins, crystals);
  };
  WindowManager::ShowWindow<ExchangeWindow>(
      [=, price = next.PriceCoins](ExchangeWindow& window) { window.Show(price, lack, crystals, buy); });
}

// A delivery that is under way

void JournalCard::Payoff() {
  if (!curItem || HasJustBought()) return;
  const std::string& key = curItem->Item()->Name;
  const auto record = Upgrades().GetUpgradeData(key);
  // The delivery may have ended since the button was drawn.
  if (!record || !record->Timer.isActive) return;
  // payoffPrice comes from the last OnTimer, so the player is held to the price that stands on the
  // button.
  if (payoffPrice > BalanceController::Instance()->Cryst()) return OpenShop();
  Get<engine::AudioSource>()->Play();
  Upgrades().PayoffTimer(key);
}

void JournalCard::OnTimer(const Upgrades_TimerChange& event) {
  // Ticks of other deliveries arrive here too.
  if (!Shows(event.Name)) return;
  journalTimerBar->Set(event.Timer, NextTier().DeliveryTimeMinutes());
  deliveryRoot->SetActive(event.IsAvailable);
  // The two parts swap places, so the end of the timer brings the offer back.
  upgradeRoot->SetActive(!event.IsAvailable);
  const int price = UpgradesController::UpgradePayoffPrice(event.Timer.Sec() / 60);
  // Ticks come often and the price changes seldom, so the text is written just when it differs.
  if (std::exchange(payoffPrice, price) != price) payoffBtnText->SetText(std::to_string(price));
  ShowSpeedup(event.Timer);
}

const engine::Button* JournalCard::AdButton() const {
  return adButton->Object().Active() ? adButton->Get<engine::Button>() : nullptr;
}

void JournalCard::ShowSpeedup(TimeDelta left) {
  const TimeDelta saved = TimeDelta::FromHours(adsController->DeliverySpeedup(curItem->Item()->Name));
  // The two were taken one after the other, so what saves all of it may lack a moment.
  const int minutes = saved.Sec() > left.Sec() - 1 ? 0 : int(std::lround(saved.Sec() / 60));
  if (std::exchange(speedup, minutes) == minutes) return;
  adText->Object().GetOrAdd<engine::TermParameters>().Set("MINUTES", minutes);
  LocaleUtils::SetLocale(adText.Get(), minutes > 0 ? "Advertising/JournalButton1" : "Advertising/JournalButton2",
                         &adText->Object());
}

void JournalCard::WatchAd() {
  if (!curItem || HasJustBought()) return;
  const UpgradeShop::Item& item = *curItem->Item();
  adButton->Watch({{"CurItem", item.Name}}, {{"upg", item.Name}, {"tier", UpgradeShop::TierNow(item.Name)}});
}

void JournalCard::OnAdShowed(const Ads_RewardedEvent& event) {
  // The kind of advertisement is checked, but not the upgrade; the bar belongs to the one on show.
  if (event.Type == AdTypes::DeliveryBoost) journalTimerBar->Drive();
}

void JournalCard::OnLaunched(const Upgrades_DeliveryLaunched& event) {
  // The redraw comes first and puts the payoff button where the offer was. The cheer then keeps
  // HasJustBought true, so a hasty second tap does not pay for the delivery.
  Refresh(event.Name);
  if (Shows(event.Name)) onItsWay->Play();
}

void JournalCard::OnDelivered(const Upgrades_UpgradeDelivered& event) {
  // A tier bought here that arrives at once is admired first, and AdmirePurchase redraws the card
  // at its end. Otherwise the card is redrawn right away.
  if (Shows(event.Name) && HasJustBought())
    Start(AdmirePurchase());
  else
    Refresh(event.Name);
}

void JournalCard::OnTier(const Upgrades_UpgradeTierChange& event) {
  // During the pause a redraw would put the next tier under the player's finger; the routine or
  // the launch handler sees to it instead.
  if (!HasJustBought()) Refresh(event.Name);
}

bool JournalCard::Shows(const std::string& key) const { return curItem && curItem->Item()->Name == key; }

void JournalCard::Refresh(const std::string& key) {
  // Passing the same item again redraws the card without ending the pause.
  if (Shows(key)) SetCard(*curItem);
}

}  // namespace Corvane
