/*
 * Opens the crystal shop over the real menu and checks which goods it shows, small at first and
 * larger after a tap on More, and what the player is told after a purchase or when the store is
 * closed. The goods are read from the product ids on the buy buttons, so their order is checked as
 * well. Frame counts set the limits for how soon something has to appear.
 */
#include "shop/shop_window.h"

#include "events/event_manager.h"
#include "events/meta_events.h"
#include "platform/store/store.h"
#include "shop/purchases/purchase_blocker_button.h"
#include "shop/purchases/purchase_failed_window.h"
#include "shop/purchases/purchase_success_window.h"
#include "support/real_game_test.h"
#include "support/texts_fit.h"
#include "windows/window_manager.h"

namespace Corvane {
namespace {

/// The shop over the menu of the real game.
class InShop : public RealGameTest {
 protected:
  // The menu gets time to settle, because the tests begin by tapping in it.
  InShop() {
    EnterHotel();
    Frames(60);
  }
  void TapCrystals() { TapOnce(*engine->scenes.FindObject("MainMenu/Status/Crystals")); }
  /// By their names, without the button that leads to more.
  std::string Goods() {
    std::string names;
    for (const auto* button : engine->scenes.All<PurchaseBlockerButton>()) names += button->productId + " ";
    return names;
  }
};

TEST_F(InShop, IsThereWithinTwoFramesAndGrowsOnce) {
  TapCrystals();
  Frames(1);
  EXPECT_EQ(Goods(), "service_pack party_pack crystals_small crystals_medium crystals_large ");
  Frames(30);
  // The second tap comes while the shop is already growing and must not add the goods again.
  TapTwice(*engine->scenes.FindObject("More"));
  Frames(60);
  EXPECT_EQ(Goods(),
            "season_pack party_pack service_pack crystals_small crystals_medium crystals_large crystals_huge ");
  EXPECT_TRUE(engine->scenes.FindObject("season_pack/Head")) << "the best one says so";
  engine::ExpectTextsFit(*engine, "ShopWindow");
  // The offer on "party_pack" is over, so the open shop closes instead of being arranged anew.
  EventManager::Fire(Offer_Offed{"party_pack"});
  EXPECT_FALSE(engine->scenes.FindObject("ShopWindow")) << "what it shows is not true any more";
  Frames(30);
  TapCrystals();
  Frames(1);
  EXPECT_EQ(Goods(), "service_pack party_pack crystals_small crystals_medium crystals_large ")
      << "it begins small again";
}

TEST_F(InShop, TellsWhatCameOfIt) {
  WindowManager::ShowWindow<PurchaseSuccessWindow>(
      [](PurchaseSuccessWindow& window) { window.Show(*Store::Get().Find("season_pack"), nullptr); });
  Opened("PurchaseSuccessWindow");
  engine::ExpectTextsFit(*engine, "PurchaseSuccessWindow");
  // The first message is hidden before the second is asked for, so that one can open.
  WindowManager::Instance().CurrentWindow()->Hide(true);
  WindowManager::ShowWindow<PurchaseFailedWindow>(
      [](PurchaseFailedWindow& window) { window.Say("Windows/PurchaseFailed/Late"); });
  Opened("PurchaseFailedWindow");
  engine::ExpectTextsFit(*engine, "PurchaseFailedWindow");
}

TEST_F(InShop, SaysWhenTheStoreCannotSell) {
  // Never gets ready and ignores every request, which leaves the shop to find out by waiting.
  class ClosedStore : public Store {
   public:
    bool Initialized() const override { return false; }
    const std::vector<Product>& Products() const override { return none; }
    void Buy(const std::string&) override {}
    void Restore() override {}
    void Confirm(const std::string&) override {}
    // Products returns a reference, so the empty list has to live as long as the store.
    std::vector<Product> none;
  };
  // Replaces the game's store before the shop is opened for the first time.
  engine->services.Bind<Store>(std::make_shared<ClosedStore>());
  // Whoever leaves before that hears nothing of it.
  TapCrystals();
  // The shop is left while it still waits. The 180 frames after that would be enough for the
  // message, as the second visit shows, yet none may come.
  Frames(60);
  TapOnce(*engine->scenes.FindObject("ShopWindow/Stand/XButton"));
  Frames(180);
  EXPECT_FALSE(WindowManager::Instance().HasWindows());
  TapCrystals();
  Frames(180);
  EXPECT_TRUE(WindowManager::Instance().IsPrevWindow(WindowType::NoInternetWindow));
}

}  // namespace
}  // namespace Corvane
