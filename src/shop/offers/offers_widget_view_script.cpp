/*
 * Opens the offer's window on a tap if the store is ready, and the no-internet notice if not. Init
 * has to run first, as it sets the offer and connects the button.
 */
#include "shop/offers/offers_widget_view_script.h"

#include "services/network/network_controller.h"
#include "shop/offers/offer_window.h"
#include "windows/notices/no_internet_window.h"
#include "windows/window_manager.h"

namespace Corvane {

void OffersWidgetViewScript::Describe(engine::Type<OffersWidgetViewScript>& type) {
  type.Field("btn", &OffersWidgetViewScript::btn).Field("timer", &OffersWidgetViewScript::timer);
}

void OffersWidgetViewScript::Init(const Offer& shown) {
  offer = &shown;
  btn->click.Add(this, &OffersWidgetViewScript::Open);
}

void OffersWidgetViewScript::Open() {
  if (!NetworkController::Instance()->IAPStoreReady) return WindowManager::ShowWindow<NoInternetWindow>();
  // The pointer is copied into the callback, which thus does not need this widget to live on.
  WindowManager::TryShowWindow<OfferWindow>([shown = offer](OfferWindow& window) { window.Show(*shown); });
}

}  // namespace Corvane
