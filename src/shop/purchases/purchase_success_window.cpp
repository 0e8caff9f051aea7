/*
 * Fills the window with a product's picture and words, sends its crystals towards the counter, and
 * then has the WindowController show it.
 */
#include "shop/purchases/purchase_success_window.h"

#include "player/money/balance_widget.h"
#include "rewards/flying/resource_flying_controller.h"
#include "shop/offers/offers_config.h"
#include "shop/purchases/purchases_controller.h"
#include "windows/window_controller.h"

namespace Corvane {

void PurchaseSuccessWindow::Describe(engine::Type<PurchaseSuccessWindow>& type) {
  type.Field("iconPlace", &PurchaseSuccessWindow::iconPlace)
      .Field("title", &PurchaseSuccessWindow::title)
      .Field("description", &PurchaseSuccessWindow::description);
}

void PurchaseSuccessWindow::Show(const Product& product, BalanceCrystalWidget* counter) {
  const Offer* offer = OffersConfig::GetById(product.id);
  // A product without an offer, or whose offer has no sprite, falls back on its own picture.
  iconPlace->SetSprite(offer && offer->sprite ? offer->sprite : product.picture);
  title->SetTerm(product.TitleTerm());
  description->SetTerm(product.DescriptionTerm());
  const int crystals = PurchasesController::GetCrystalsInProduct(product);
  ResourceFlyingController* flights = ResourceFlyingController::Instance();
  if (counter && crystals > 0) {
    // The counter was made to hold the crystals back, so without a flight they must be released
    // here, or it would stay short.
    if (flights)
      flights->Launch(iconPlace->Object(), *counter, FlyingResourceType::Crystals, crystals, false);
    else
      counter->Release(crystals);
  }
  Get<WindowController>()->Show();
}

}  // namespace Corvane
