/*
 * Runs the window that sells a booster pack or a life for crystals. Both ways of showing it end in
 * SetUp, which stores what is sold and its price; the buy button later works from those two alone.
 * A life can also be had by watching an advertisement, in which case the window pays nothing
 * itself and only closes when the reward is announced.
 */
#include "shop/additional_window.h"

#include "boosters/boosters_controller.h"
#include "configuration/confs_controller.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "level/flow/level_controller.h"
#include "player/lives/lives_controller.h"
#include "player/money/balance_controller.h"
#include "services/analytics/analytics_utils.h"
#include "shop/open_shop.h"
#include "values/locale_utils.h"
#include "windows/window_controller.h"

namespace Corvane {

using Source = AnalyticsUtils::Source;

void AdditionalWindow::Describe(engine::Type<AdditionalWindow>& type) {
  type.Field("title", &AdditionalWindow::title)
      .Field("description", &AdditionalWindow::description)
      .Field("amountText", &AdditionalWindow::amountText)
      .Field("buyBtn", &AdditionalWindow::buyBtn)
      .Field("boostersPlace", &AdditionalWindow::boostersPlace)
      .Field("livePlace", &AdditionalWindow::livePlace)
      .Field("adButton", &AdditionalWindow::adButton);
  Hears(type, &AdditionalWindow::OnAdShowed);
}

void AdditionalWindow::OnCreate() { buyBtn->click.Add(this, &AdditionalWindow::OnBuyButtonClick); }

static const BoosterInfo& InfoOf(BoosterName name) { return ConfsController::Instance()->GetBoosterInfo(name); }

// Takes the price once, so the player is charged exactly what the text shows, even if the
// configuration gives another by the time of the tap.
void AdditionalWindow::SetUp(BoosterName name, const std::string& titleTerm, const std::string& descriptionTerm,
                             int crystals) {
  booster = name;
  price = crystals;
  LocaleUtils::SetLocale(title.Get(), titleTerm);
  LocaleUtils::SetLocale(description.Get(), descriptionTerm);
  amountText->SetText(std::to_string(price));
  boostersPlace->Object().SetActive(name != BoosterName::None);
  livePlace->SetActive(name == BoosterName::None);
  // The last purchase left the button disabled, and the same window is shown again.
  buyBtn->interactable = true;
  // Only a life can be earned by watching, and only while there is room for one. Offer also clears
  // a tap left unanswered from before.
  adButton->Offer(name == BoosterName::None && !LivesController::Instance()->IsMaxLives());
  WindowController& window = *Get<WindowController>();
  window.Show();
  window.EnablePause(LevelController::Playing());
}

void AdditionalWindow::Show(BoosterName name) {
  const std::string term = "Boosters/" + engine::EnumName(name);
  boostersPlace->SetSprite(BoostersController::GetSprite(name, "big"));
  // The picture may still be hidden after a life was sold, since SetUp turns it on only later;
  // without Include its text might not be found.
  boostersPlace->InChildren<engine::Text>(engine::Inactive::Include)
      ->SetText("x" + std::to_string(InfoOf(name).packAmount));
  SetUp(name, term + "/Name", term + "/Description", InfoOf(name).price);
}

void AdditionalWindow::Show(const std::string&) {
  SetUp(BoosterName::None, "Windows/Additional/LivesTitle", "Lives/MakeToCont",
        LivesController::LivePrice * LivesController::LiveRestoreAmount);
}

// Lives may have filled up while the window was open. Then nothing is wanted, and the tap just
// closes the window without charge.
void AdditionalWindow::OnBuyButtonClick() {
  const bool wanted = booster != BoosterName::None || !LivesController::Instance()->IsMaxLives();
  // A balance equal to the price is enough: at a price of 10, 10 crystals buy and 9 open the shop.
  // This window stays as it is, with its button still active, so the player can try again.
  if (wanted && price > BalanceController::Instance()->Cryst()) return OpenShop();
  // Disabled before paying, so that a second tap while the window hides cannot pay twice.
  buyBtn->interactable = false;
  if (wanted) booster == BoosterName::None ? BuyLife() : BuyBoosters();
  Get<WindowController>()->HideWhenShown();
}

void AdditionalWindow::BuyBoosters() {
  BalanceController::Instance()->RemoveCryst(price, {Source::Booster});
  BoostersController& boosters = *BoostersController::Instance();
  boosters.AddBooster(booster, InfoOf(booster).packAmount, {Source::Booster});
  // The pack is added first, so that there is something to activate.
  boosters.ActivateBooster(booster);
}

/// The life has come already.
void AdditionalWindow::OnAdShowed(const Ads_RewardedEvent& event) {
  if (event.Type == AdTypes::RestoreLive) Get<WindowController>()->HideWhenShown();
}

void AdditionalWindow::BuyLife() {
  BalanceController::Instance()->RemoveCryst(price, {Source::Live});
  LivesController::Instance()->AddLive();
}

}  // namespace Corvane
