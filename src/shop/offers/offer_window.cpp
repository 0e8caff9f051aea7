/*
 * Builds the window around a copy of the offer's own view and decides what closing it means. Fill
 * runs before the base class's Show, so an offer that the store lacks ends in a notice instead.
 * Cancelling closes an offer with a countdown at once, any other only after the question is
 * confirmed.
 */
#include "shop/offers/offer_window.h"

#include "events/event_manager.h"
#include "events/meta_events.h"
#include "shop/offers/offer_reject_window.h"
#include "shop/offers/offers_controller.h"
#include "windows/notices/no_internet_window.h"
#include "windows/window_manager.h"

namespace Corvane {

void OfferWindow::Describe(engine::Type<OfferWindow>& type) {
  type.Base<WindowController>();
  Hears(type, &OfferWindow::OnPurchase);
}

void OfferWindow::Show(const Offer& offer) {
  try {
    Fill(offer);
  } catch (const std::exception&) {
    // The store doesn't know it now.
    Kill();
    WindowManager::ShowWindow<NoInternetWindow>();
    throw;
  }
  WindowController::Show();
  // From now on BankOfferBadge hides its badge.
  if (offer.isBank) OffersController::Instance()->LookAtOffer();
}

void OfferWindow::Fill(const Offer& offer) {
  view = Needed(offer.view->Copy(&Object()).Get<OfferView>());
  view->Init(offer);
  HideButton = view->CancelBtn();
  HideButton->click.Add(this, &OfferWindow::OnHideClick);
  BackgroundHide = view->HasCountdown();
}

/// One that waits in the menu may be looked at again; any other is gone.
void OfferWindow::OnHideClick() {
  if (view->HasCountdown()) return HideWhenShown();
  // The window may be gone before the player answers, so the callback keeps a Ref and tests it.
  const std::function<void()> letGo = [window = engine::Ref(*this)] {
    if (window) window->HideWhenShown();
  };
  WindowManager::ShowWindow<OfferRejectWindow>([=](OfferRejectWindow& question) { question.Show(letGo); });
}

}  // namespace Corvane
