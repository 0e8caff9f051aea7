/*
 * Fills the shop's tiles from an offer and its product. Init sets the product to buy, picture,
 * price and stickers; the big tile does that first and then spreads the remaining payouts over
 * rows of slots. Both read offer.Product(), so the product must be set beforehand. Later,
 * Offer_TimerChange drives the big tile's countdown until its time is up.
 */
#include "shop/shop_button_provider.h"

#include "engine/base/format.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "windows/tooltips/tooltip_summoner.h"

namespace Corvane {

void ShopScriptConsumablesIcons::Describe(engine::Type<ShopScriptConsumablesIcons>& type) {
  type.Field("consumablesIcons", &ShopScriptConsumablesIcons::consumablesIcons);
}

void ShopButtonProvider::Describe(engine::Type<ShopButtonProvider>& type) {
  type.Field("iapButton", &ShopButtonProvider::iapButton)
      .Field("price", &ShopButtonProvider::price)
      .Field("amount", &ShopButtonProvider::amount)
      .Field("title", &ShopButtonProvider::title)
      .Field("lotImage", &ShopButtonProvider::lotImage)
      .Field("bestFlag", &ShopButtonProvider::bestFlag)
      .Field("saleFlag", &ShopButtonProvider::saleFlag);
}

static bool Has(const Offer& offer, OfferSticker sticker) {
  // A sticker that is not in the map counts as not shown.
  const bool* shown = offer.stickers.Find(sticker);
  return shown && *shown;
}

void ShopButtonProvider::Init(const Offer& offer) {
  const Product& product = *offer.Product();
  iapButton->productId = product.id;
  lotImage->SetSprite(offer.sprite);
  price->SetText(product.price.Rounded(2).Text());
  // A product without crystals leaves the amount as it was.
  for (const ProductPayout& payout : product.payouts)
    if (payout.data == "crystals") amount->SetText(engine::Format("{0}", payout.quantity));
  if (title) title->SetTerm(product.TitleTerm());
  ShowStickers(offer);
}

void ShopButtonProvider::ShowStickers(const Offer& offer) {
  const bool best = Has(offer, OfferSticker::BestPrice);
  // One flag serves two stickers; when both are set, the best price wins.
  bestFlag->Object().Parent()->SetActive(best || Has(offer, OfferSticker::Choise));
  bestFlag->SetTerm(best ? "Windows/Shop/BestPrice" : "Windows/Shop/PlayersChoise");
  if (!saleFlag) return;
  saleFlag->Object().Parent()->SetActive(Has(offer, OfferSticker::Sale));
  // A saleValue of 70 gives 30 here.
  saleFlag->Object().GetOrAdd<engine::TermParameters>().Set("SALE", 100 - offer.saleValue);
}

void ShopButtonProvider_Big::Describe(engine::Type<ShopButtonProvider_Big>& type) {
  type.Base<ShopButtonProvider>()
      .Field("icons", &ShopButtonProvider_Big::icons)
      .Field("layouts", &ShopButtonProvider_Big::layouts)
      .Field("consSlot", &ShopButtonProvider_Big::consSlot)
      .Field("expensiveHead", &ShopButtonProvider_Big::expensiveHead)
      .Field("timer", &ShopButtonProvider_Big::timer);
  Hears(type, &ShopButtonProvider_Big::OnTimer);
}

void ShopButtonProvider_Big::Init(const Offer& offer) {
  ShopButtonProvider::Init(offer);
  size_t shown = 0;
  // Crystals are skipped, as the base has shown them as the amount. Two slots share a row: the
  // third payout finds shown at 2 and goes to row 1. Once the rows are full, the rest is left out.
  for (const ProductPayout& payout : offer.Product()->payouts)
    if (const size_t row = shown / 2; payout.data != "crystals" && row < layouts.size()) {
      AddConsumable(*layouts[row], payout);
      ++shown;
    }
}

void ShopButtonProvider_Big::AddConsumable(engine::SceneObject& row, const ProductPayout& payout) {
  row.SetActive(true);
  engine::SceneObject& slot = consSlot->Copy(&row);
  // Without an icon for this payout the slot keeps the picture of its template.
  if (const auto* icon = icons->consumablesIcons.Find(payout.data)) slot.InChildren<engine::Image>()->SetSprite(*icon);
  const bool isTime = payout.data == "immortal";
  // If the unit has no translation, the number of hours stands alone.
  const std::string hour = engine::Localization::Get().Translate("Timer/H").value_or("");
  slot.InChildren<engine::Text>()->SetText(isTime ? engine::Format("{0}{1}", payout.quantity, hour)
                                                  : engine::Format("x{0}", payout.quantity));
  // The tooltip is found by the payout's name, except that immortal goes by Immortality.
  slot.Get<TooltipSummoner>()->SetTooltip("Tooltips/" + (isTime ? "Immortality" : payout.data));
}

void ShopButtonProvider_Big::SetExpensive(const Offer& offer) {
  if (!expensiveHead) return;
  expensiveHead->Object().Parent()->SetActive(true);
  expensiveHead->SetTerm(offer.Product()->TitleTerm());
}

void ShopButtonProvider_Big::OnTimer(const Offer_TimerChange& event) {
  // Once the time is up it stays so: later events change nothing on this tile.
  if (!timer || timeIsUp) return;
  timeIsUp = !event.Offer || !event.IsAvailable || event.Timer == TimeDelta();
  // Set is not called at the end, so the last time shown stays and turns red.
  timeIsUp ? timer->SetColor({1, 0, 0, 1}) : timer->Set(event.Timer);
}

}  // namespace Corvane
