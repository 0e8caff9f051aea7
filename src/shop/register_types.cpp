/*
 * Hands the shop's windows, components and assets to the engine's type registry in a single call.
 * Many of them have a static Describe, which lists the fields and events of the type.
 */
#include "shop/register_types.h"

#include "engine/describe/assets.h"
#include "shop/additional_window.h"
#include "shop/adverts/ad_error_window.h"
#include "shop/adverts/dummy_ad.h"
#include "shop/adverts/televisor_widget_script.h"
#include "shop/adverts/televisor_window.h"
#include "shop/holidays/holidays_templates_selector.h"
#include "shop/offers/bank_offer_badge.h"
#include "shop/offers/offer_reject_window.h"
#include "shop/offers/offer_window.h"
#include "shop/offers/offers_config.h"
#include "shop/offers/offers_widget_script.h"
#include "shop/open_shop.h"
#include "shop/purchases/purchase_failed_window.h"
#include "shop/purchases/purchase_success_window.h"
#include "shop/purchases/shop_script.h"
#include "shop/shop_button_provider.h"
#include "shop/shop_window.h"

namespace Corvane {

// A new shop type that the engine has to know needs its own line here and its header above.
void RegisterShopTypes(engine::Types& types) {
  types.Add<AdErrorWindow>();
  types.Add<AdditionalWindow>();
  types.Add<AdvertisingButton>();
  types.Add<DummyAd>();
  types.Add<BankOfferBadge>();
  types.Add<HolidaysTemplatesSelector>();
  types.Add<OfferRejectWindow>();
  types.Add<OffersConfig>();
  types.Add<OffersWidgetScript>();
  types.Add<OffersWidgetViewScript>();
  types.Add<OfferView>();
  types.Add<OfferWindow>();
  types.Add<ShopScript>();
  types.Add<TelevisorWidgetScript>();
  types.Add<TelevisorWindow>();
  // Its header comes in through shop/shop_button_provider.h, which holds a button of this type.
  types.Add<PurchaseBlockerButton>();
  types.Add<PurchaseFailedWindow>();
  types.Add<PurchaseSuccessWindow>();
  types.Add<ShopButtonProvider>();
  // Added beside its base: it is a type of its own, whose Describe builds on that of
  // ShopButtonProvider.
  types.Add<ShopButtonProvider_Big>();
  types.Add<ShopScriptConsumablesIcons>();
  types.Add<ShopSummoner>();
  types.Add<ShopWindow>();
}

}  // namespace Corvane
