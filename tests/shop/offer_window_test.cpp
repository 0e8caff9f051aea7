/*
 * Opens the offer window in the real game and checks its texts, its clock, its buy button and the
 * ways out of it. The offers come from the game's own configuration, and the remaining time is fed
 * in by events instead of waiting. Every test opens the window through the window manager and then
 * works on the scene objects found in it.
 */
#include "shop/offers/offer_window.h"

#include <algorithm>

#include "events/event_manager.h"
#include "events/meta_events.h"
#include "platform/store/store.h"
#include "support/real_game_test.h"
#include "support/texts_fit.h"
#include "windows/window_manager.h"

namespace Corvane {
namespace {

class OfferWindows : public RealGameTest {
 protected:
  engine::SceneObject& Open(const Offer& offer) {
    WindowManager::ShowWindow<OfferWindow>([&](OfferWindow& window) { window.Show(offer); });
    engine::SceneObject& window = Opened("OfferWindow");
    Frames(60);
    return window;
  }
};

TEST_F(OfferWindows, FitEveryOfferThatComesByItself) {
  for (const Offer& offer : OffersConfig::Load()->OffersConfigs) {
    // Offers of type None are left out, so they need no view and no product.
    if (offer.type == OfferType::None) continue;
    ASSERT_TRUE(offer.view && offer.widView && Store::Get().Find(offer.id)) << offer.id;
    // An empty id ends the chain. Any other has to lead to an offer that exists.
    for (const std::string& next : {offer.yesIapId, offer.noIapId})
      EXPECT_TRUE(next.empty() || OffersConfig::GetById(next)) << offer.id << " leads to " << next;
    engine::SceneObject& window = Open(offer);
    // The time has to be there before the texts are measured, or the clock would not be part of
    // the check.
    EventManager::Fire(Offer_TimerChange{&offer, true, TimeDelta::FromHours(1.9f)});
    engine::ExpectTextsFit(*engine, offer.id + "-offer");
    TapOnce(*window.Find("View/XButton"));
    Frames(60);
    EXPECT_FALSE(WindowManager::Instance().HasWindows());
  }
}

TEST_F(OfferWindows, SellNothingAfterTheirTime) {
  const Offer& offer = *OffersConfig::GetById("rescue_pack");
  engine::SceneObject& window = Open(offer);
  const auto& buy = *window.Find("View/Content/BuyButton")->Get<engine::Button>();
  const engine::SceneObject& hurry = *window.Find("View/Content/Time/Hurry");
  // The hint to hurry comes somewhere between 2.1 and 1.9 hours and stays on at zero, where the
  // button stops selling.
  for (const auto& [hours, sells, soon] : {std::tuple(2.1f, true, false), {1.9f, true, true}, {0.0f, false, true}}) {
    EventManager::Fire(SpecialOffer_TimerChange{&offer, true, TimeDelta::FromHours(hours)});
    EXPECT_EQ(buy.interactable, sells) << hours;
    EXPECT_EQ(hurry.Active(), soon) << hours;
  }
}

TEST_F(OfferWindows, GiveWayToAWordWhenTheStoreLacksTheGoods) {
  // A copy, so the changed id does not get into the configuration. No product in the store has
  // that id.
  Offer unknown = *OffersConfig::GetById("rescue_pack");
  unknown.id = "sold_out";
  const engine::RoutineHandle shown = engine->routines.Start(
      WindowManager::ShowWindowRoutine<OfferWindow>([&](OfferWindow& window) { window.Show(unknown); }));
  Opened("NoInternetWindow");
  // Whoever waits for the window must not hang: the routine ends although the offer was never
  // shown.
  EXPECT_FALSE(shown.Running());
  EXPECT_FALSE(engine->scenes.FindObject("OfferWindow"));
  EXPECT_NE(TakeComplaints().find("sold_out"), std::string::npos);
}

TEST_F(OfferWindows, AskBeforeAnOfferGoesForGood) {
  // A reference this time, so the zero goes into the loaded offer itself. It stands for an offer
  // that does not wait, and closing it needs a confirmation.
  Offer& offer = *OffersConfig::GetById("rescue_pack");
  offer.existingTime = 0;
  engine::SceneObject& window = Open(offer);
  // The refusal comes first because it leaves the offer open for the second tap on the cross.
  // After the yes there is no window left.
  for (const auto& [answer, goes] : {std::pair("Content/NoButton", false), {"Content/YesButton", true}}) {
    TapOnce(*window.Find("View/XButton"));
    engine::SceneObject& question = Opened("OfferRejectWindow");
    Frames(30);
    engine::ExpectTextsFit(*engine, "OfferRejectWindow");
    TapOnce(*question.Find(answer));
    Frames(90);
    EXPECT_EQ(WindowManager::Instance().HasWindows(), !goes) << answer;
  }
}

}  // namespace
}  // namespace Corvane
