/*
 * Leads the player through two stages, watching a film and taking the crystal. The reward event
 * moves to the second stage, and the reward button starts a routine that plays the payment and
 * then returns to the first stage or closes. The balance itself is changed by AdsController; here
 * only the displayed amount is held back and released.
 */
#include "shop/adverts/televisor_window.h"

#include "events/event_manager.h"
#include "events/meta_events.h"
#include "player/money/balance_widget.h"
#include "rewards/flying/resource_flying_controller.h"
#include "windows/window_controller.h"

namespace Corvane {

void TelevisorWindow::Describe(engine::Type<TelevisorWindow>& type) {
  type.Field("firstStage", &TelevisorWindow::firstStage)
      .Field("secondStage", &TelevisorWindow::secondStage)
      .Field("adBtn", &TelevisorWindow::adBtn)
      .Field("getRewardBtn", &TelevisorWindow::getRewardBtn)
      .Field("crystal", &TelevisorWindow::crystal)
      .Field("crystWidg", &TelevisorWindow::crystWidg)
      .Inject(&TelevisorWindow::Init);
  Hears(type, &TelevisorWindow::OnAdShowed);
}

void TelevisorWindow::OnCreate() { getRewardBtn->click.Add(this, &TelevisorWindow::GetReward); }

void TelevisorWindow::OnActivate() {
  // A crystal left untaken last time already belongs to the player, so nothing stays held back in
  // the display.
  crystWidg->ClearRetained();
  SetBtnsAd(true);
}

void TelevisorWindow::SetBtnsAd(bool watch) {
  firstStage->SetActive(watch);
  secondStage->SetActive(!watch);
  getRewardBtn->interactable = !watch;
  adBtn->Offer(watch);
}

void TelevisorWindow::OnAdShowed(const Ads_RewardedEvent& event) {
  if (event.Type != AdTypes::Televisor) return;
  // Matches the single crystal that AdsController pays: with 6 before, the balance is 7 and the
  // widget still shows 6.
  crystWidg->Retain(1);
  SetBtnsAd(false);
}

void TelevisorWindow::GetReward() {
  // The exchange lets only the first tap start the routine; the next reward enables the button
  // again.
  if (std::exchange(getRewardBtn->interactable, false)) Start(PayCrystal());
}

engine::Routine TelevisorWindow::PayCrystal() {
  co_await engine::RealSeconds(0.8f);
  if (ResourceFlyingController* flights = ResourceFlyingController::Instance())
    flights->Launch(*crystal, *crystWidg, FlyingResourceType::Crystals, 1, false);
  else
    crystWidg->Release(1);
  crystal->SetActive(false);
  co_await engine::RealSeconds(1);
  // Checked again because the film just seen may have been the last one allowed.
  if (adsController->IsAdAvailableAndLoaded(AdTypes::Televisor))
    SetBtnsAd(true);
  else
    Get<WindowController>()->HideWhenShown();
}

}  // namespace Corvane
