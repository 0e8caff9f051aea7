/*
 * Fills an offer's panel with the title, goods and price from the store, connects the buy button
 * and follows the countdown. Init has to come first: it sets the offer that the other methods
 * read, and until then OnTimer ignores what it hears. Three kinds of timer event share one
 * handler, which picks out its own offer by address. Once the time is up, isOver stays set and the
 * button stays disabled.
 */
#include "shop/offers/offer_view.h"

#include "engine/base/text.h"
#include "engine/time/clock.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "platform/store/store.h"
#include "rewards/reward_content.h"
#include "rewards/reward_slots.h"

namespace Corvane {

void OfferView::Describe(engine::Type<OfferView>& type) {
  type.Field("iapButton", &OfferView::iapButton)
      .Field("cancelBtn", &OfferView::cancelBtn)
      .Field("title", &OfferView::title)
      .Field("price", &OfferView::price)
      .Field("oldPrice", &OfferView::oldPrice)
      .Field("money", &OfferView::money)
      .Field("saving", &OfferView::saving)
      .Field("goods", &OfferView::goods)
      .Field("timer", &OfferView::timer)
      .Field("stickersDict", &OfferView::stickersDict);
  Hears(type, &OfferView::OnTimer<Offer_TimerChange>, &OfferView::OnTimer<SpecialOffer_TimerChange>,
        &OfferView::OnTimer<HolidayOffer_TimerChange>);
}

static RewardContent GoodsOf(const Product& product) {
  RewardContent goods;
  for (const ProductPayout& payout : product.payouts) {
    const bool isTime = payout.data == "immortal";
    // A quantity of 2 of "immortal" becomes 7200 under "immortality"; other goods keep their
    // quantity under their name in lower case.
    goods.content[isTime ? "immortality" : engine::LowerCase(payout.data)] = int(payout.quantity * (isTime ? 3600 : 1));
  }
  return goods;
}

void OfferView::Init(const Offer& shown) {
  offer = &shown;
  shownAt = engine::Clock::Get().RealTime();
  const Product* product = Store::Get().Find(offer->id);
  // OfferWindow::Show catches this and gives the window up before it is shown half filled.
  if (!product) throw std::runtime_error("the store does not sell the offer " + offer->id);
  title->SetTerm(product->TitleTerm());
  goods->Fill(GoodsOf(*product));
  ShowPrice(*product);
  for (const auto& [sticker, isSet] : offer->stickers) ShowSticker(sticker, isSet);
  if (timer) timer->Object().Parent()->SetActive(HasCountdown());
  iapButton->click.Add(this, &OfferView::Buy);
}

void OfferView::ShowPrice(const Product& product) {
  constexpr int mostPlaces = 2;
  price->SetText(product.price.Text());
  const std::string left = Store::Get().Money();
  money->SetText(left);
  money->Object().Parent()->SetActive(!left.empty());
  oldPrice->Object().Parent()->SetActive(offer->saleValue > 0);
  // saleValue is the part of the old price, in percent, that is still to be paid: a price of 3 at
  // 60 gives 3 * 100 / 60 = 5, and a saving of 40. Zero means no sale and must not reach the
  // division.
  if (offer->saleValue > 0) oldPrice->SetText((product.price * 100).DividedBy(offer->saleValue, mostPlaces).Text());
  saving->Set("SALE", 100 - offer->saleValue);
}

void OfferView::ShowSticker(OfferSticker sticker, bool shown) {
  if (auto* object = stickersDict.Find(sticker)) (*object)->SetActive(shown);
}

/// Nobody buys with a tap that was meant for what stood there before.
void OfferView::Buy() {
  constexpr double moment = 1;
  if (engine::Clock::Get().RealTime() >= shownAt + moment) Store::Get().Buy(offer->id);
}

template <class TimerChange>
void OfferView::OnTimer(const TimerChange& event) {
  // Events also come without an offer or for another one, and are dropped here, as is everything
  // after the end.
  if (!offer || isOver || event.Offer != offer || !HasCountdown()) return;
  isOver = !event.IsAvailable || event.Timer.Sec() <= 0;
  if (isOver) {
    timer->SetColor({1, 0, 0, 1});
    iapButton->interactable = false;
    return;
  }
  constexpr float soon = 2 * 60 * 60;
  // Turned on below 7200 seconds, whatever the configuration says about this sticker.
  if (event.Timer.Sec() < soon) ShowSticker(OfferSticker::Hurry, true);
  timer->Set(event.Timer);
}

}  // namespace Corvane
