/*
 * Shows the badge while the latest Offer_TimerChange carries a bank offer that is available, has
 * time left and is not yet marked as seen in OffersController, and hides it otherwise.
 */
#include "shop/offers/bank_offer_badge.h"

#include "events/event_manager.h"
#include "events/meta_events.h"
#include "shop/offers/offers_config.h"
#include "shop/offers/offers_controller.h"

namespace Corvane {

void BankOfferBadge::Describe(engine::Type<BankOfferBadge>& type) {
  type.Field("badge", &BankOfferBadge::badge);
  Hears(type, &BankOfferBadge::OnTimer);
}

void BankOfferBadge::OnTimer(const Offer_TimerChange& event) {
  badge->SetActive(event.Offer && event.Offer->isBank && event.IsAvailable && event.Timer.Sec() > 0 &&
                   !OffersController::Instance()->IsHasBeenSeen());
}

}  // namespace Corvane
