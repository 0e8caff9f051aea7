/*
 * Runs the shop window from opening to closing. OnActivate empties the shelves and starts
 * WaitForStore, which takes stock and sets up the small shop once the store is ready, or gives up
 * after two seconds. SetUp asks the arrangement functions what to show, builds the tiles and
 * reveals them; OnMoreClick clears them and sets up the big shop. The running animation is held in
 * moves, and xBtn->interactable tells whether closing has begun.
 */
#include "shop/shop_window.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/time/clock.h"
#include "engine/time/moves.h"
#include "engine/ui/linear_layout.h"
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "platform/store/store.h"
#include "services/analytics/analytics_controller_old.h"
#include "shop/offers/offers_controller.h"
#include "shop/purchases/purchases_controller.h"
#include "shop/shop_button_provider.h"
#include "windows/notices/no_internet_window.h"
#include "windows/window_manager.h"

namespace Corvane {

using engine::SceneObject;

void ShopWindow::Describe(engine::Type<ShopWindow>& type) {
  type.Field("slot", &ShopWindow::slot)
      .Field("lotSampleBig", &ShopWindow::lotSampleBig)
      .Field("lotSampleLil", &ShopWindow::lotSampleLil)
      .Field("lotSampleOffer", &ShopWindow::lotSampleOffer)
      .Field("moreButton", &ShopWindow::moreButton)
      .Field("scroll", &ShopWindow::scroll)
      .Field("xBtn", &ShopWindow::xBtn)
      .Field("people", &ShopWindow::people);
  Hears(type, &ShopWindow::OnOfferOffed);
}

// Opening and closing

void ShopWindow::OnActivate() {
  // This applies to the whole input, so OnDeactivate has to turn it on again.
  engine::Input::Get().multiTouch = false;
  xBtn->interactable = true;
  xBtn->click.Add(this, &ShopWindow::OnXClick);
  scroll->content->Object().DestroyChildrenNow();
  tiles.clear();
  opening = Start(WaitForStore());
}

void ShopWindow::OnDeactivate() {
  engine::Input::Get().multiTouch = true;
  // Undoes the Add in OnActivate, so that handlers do not pile up when the window is opened again.
  xBtn->click.Remove(this, &ShopWindow::OnXClick);
  moves.Kill();
}

engine::Routine ShopWindow::WaitForStore() {
  constexpr double longestWait = 2;
  const double end = engine::Clock::Get().RealTime() + longestWait;
  while (!Store::Get().Initialized()) {
    if (engine::Clock::Get().RealTime() >= end) {
      OnXClick();
      WindowManager::ShowWindow<NoInternetWindow>();
      co_return;
    }
    co_await engine::NextFrame();
  }
  // Taken once the products are known; the big shop later arranges this same stock.
  TakeStock();
  SetUp(false);
}

BackCommand ShopWindow::CreateCommand() {
  // Closing is under way when the button is off, so going back has nothing left to do.
  if (!xBtn->interactable) return {};
  return [this] { OnXClick(); };
}

void ShopWindow::OnXClick() {
  // The wait must stop first, or it could still fill the shelves of a window that is closing.
  opening.Stop();
  xBtn->interactable = false;
  // The window hides only after its tiles have shrunk away.
  moves = Clear().OnComplete(this, [this] { Get<WindowController>()->HideWhenShown(); }).Play();
}

void ShopWindow::OnOfferOffed(const Offer_Offed&) { Get<WindowController>()->Hide(true); }

// What there is

/// What the shop knows of a product. Null, with a warning, when that is nothing.
static const Offer* OfferOf(const Product& product) {
  Offer* offer = OffersConfig::GetById(product.id);
  // The offer gets its product here; sorting, AddLot and the tiles read it back through Product().
  if (offer)
    offer->SetProduct(&product);
  else
    engine::Log::Warning("Offer {} doesn't exist. Check OfferConfig", product.id);
  return offer;
}

void ShopWindow::TakeStock() {
  stock = {};
  // Offers of a type other than None are left out. Fewer than two payouts make a pack, more make a
  // bundle.
  for (const Product& product : Store::Get().Products())
    if (const Offer* offer = OfferOf(product); offer && offer->type == OfferType::None)
      (product.payouts.size() < 2 ? stock.packs : stock.bundles).push_back(offer);

  const OffersController& offers = *OffersController::Instance();
  const Product* onSale =
      offers.OfferIsActive() && !offers.OfferIsPurchased() ? Store::Get().Find(offers.OfferId()) : nullptr;
  // An offer that is not meant for the bank is ignored, and bankOffer stays null from the reset
  // above.
  if (const Offer* offer = onSale ? OfferOf(*onSale) : nullptr; offer && offer->isBank) stock.bankOffer = offer;
}

// The shelves

void ShopWindow::SetUp(bool big) {
  SceneObject& content = scroll->content->Object();
  content.DestroyChildrenNow();
  tiles.clear();
  // Back to 0, so that the first AddTile copies a new slot: the previous one was destroyed with
  // the content.
  units = 0;
  const bool hasPaid = PurchasesController::Instance()->IsPayingUser();
  const ShopArrangement shop = big ? ArrangeBigShop(stock, hasPaid) : ArrangeLittleShop(stock, hasPaid);
  for (const Offer* offer : shop.shown) AddLot(*offer, offer == shop.expensive);
  if (!big) AddTile(*moreButton, 1).Get<engine::Button>()->click.Add(this, &ShopWindow::OnMoreClick);
  people->SetActive(!big);
  FitContent();
  if (big) AnalyticsControllerOld::CustomEvent("WindowShow", {{"window", "ShopWindow"}, {"is_big_bank", true}});
  Reveal(big);
}

void ShopWindow::AddLot(const Offer& offer, bool isExpensive) {
  const bool isBundle = offer.Product()->payouts.size() > 1;
  // Comparing addresses is enough, as the arrangement passes on the pointers from the stock.
  const bool isOnSale = &offer == stock.bankOffer;
  if (isOnSale) OffersController::Instance()->LookAtOffer();
  SceneObject& tile = AddTile(*(isOnSale   ? lotSampleOffer
                                : isBundle ? lotSampleBig
                                           : lotSampleLil),
                              isOnSale || isBundle ? 2 : 1);
  tile.SetName(offer.id);
  tile.Get<ShopButtonProvider>()->Init(offer);
  // The mark is taken from the bundles alone, so a small tile never gets here.
  if (isExpensive) tile.Get<ShopButtonProvider_Big>()->SetExpensive(offer);
}

SceneObject& ShopWindow::AddTile(const engine::Template& look, int size) {
  constexpr float spared = 85;  ///< Small things need less room.
  // A slot has room for two units. Of three small tiles, the first comes at 0 and opens a slot,
  // the second comes at 1 and joins it, the third comes at 2 and opens another.
  if (units % 2 == 0) {
    currentSlot = slot->Copy(&scroll->content->Object());
    engine::Rectangle& place = *currentSlot->InterfaceRectangle();
    if (size == 1) place.SetSize(place.Size() - engine::Vec2{spared, 0});
  }
  units += size;
  return *tiles.emplace_back(look.Copy(currentSlot.Get()));
}

void ShopWindow::FitContent() {
  engine::Rectangle& content = *scroll->content;
  const float wanted = content.Get<engine::HorizontalLayout>()->Wanted(engine::Axis::X).preferred;
  // The content is at least as wide as the view: 600 wanted in a view of 800 gives 800.
  content.SetSize({std::max(wanted, scroll->viewport->Size().x), content.Size().y});
  scroll->SetHorizontalPosition(0);
}

// Moves

static constexpr float showTime = 0.1f, showDelay = 0.04f, glideTime = 0.4f;

void ShopWindow::Reveal(bool big) {
  engine::Sequence show;
  // Scrolling is off while the tiles grow, so that the player does not work against the glide; the
  // callback at the end turns it on.
  scroll->SetEnabled(false);
  for (const auto& tile : tiles) {
    tile->SetLocalScale(0);
    // Each tile is inserted at the same moment, so they grow together and not one after another.
    show.Insert(showDelay, engine::ScaleTo(*tile, 1, showTime).Ease(engine::Easing::OutBack));
  }
  // Where not all has room the shelves glide along, and stop where one sees that there is more on both sides.
  if (big)
    show.Insert(0, engine::Change(*scroll, &engine::ScrollView::HorizontalPosition,
                                  &engine::ScrollView::SetHorizontalPosition, 0.85f, glideTime));
  show.AppendCallback(this, [this] { scroll->SetEnabled(true); });
  moves.Kill();
  moves = show.Play();
}

// Stops what is running and only builds the shrinking. The caller adds what comes after it, then
// plays it.
engine::Tween ShopWindow::Clear() {
  moves.Kill();
  engine::Sequence hide;
  for (const auto& tile : tiles) hide.Insert(0, engine::ScaleTo(*tile, 0, showTime));
  return hide;
}

void ShopWindow::OnMoreClick() {
  // A shop that is closing must not be filled again, and its closing animation must not be
  // replaced.
  if (!xBtn->interactable) return;
  moves = Clear().OnComplete(this, [this] { SetUp(true); }).Play();
}

}  // namespace Corvane
