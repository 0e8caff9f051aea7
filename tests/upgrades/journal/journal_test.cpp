/*
 * Drives the upgrade journal in the running game: what it lists, when the menu opens it by itself,
 * and how a purchase goes through coins, crystals and delivery. The tests set the balance to an
 * exact sum, open the journal at a chosen item, tap its buttons and compare balance, tiers and
 * windows afterwards. Many taps are doubled, to prove that a second one neither charges nor sells
 * again. Frames are run between the steps because windows need time to open and close.
 */
#include "menu/main_menu_controller.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "shop/shop_window.h"
#include "support/real_game_test.h"
#include "support/texts_fit.h"
#include "upgrades/journal/delivery_window.h"
#include "upgrades/journal/exchange_window.h"
#include "upgrades/journal/journal_window.h"
#include "upgrades/upgrade_shop.h"
#include "upgrades/upgrades_controller.h"
#include "windows/window_manager.h"

namespace Corvane {
namespace {

/// The journal over the menu of the real game.
class Journal : public RealGameTest {
 protected:
  Journal() {
    EnterHotel();
    Frames(30);
  }

  // Finds the window by the name of its type, so the window's object must carry that name. It
  // hides the base's method of the same name, hence the qualified call.
  template <class Window>
  Window& Opened() {
    return *RealGameTest::Opened(engine::TypeOf<Window>().name).template Get<Window>();
  }
  // Goes through the menu's own generator, which takes the item to show from RecommendedId; that
  // must be set before Require.
  JournalWindow& OpenAt(const std::string& key) {
    ShowJournal& journal = MainMenuController::Instance()->ShowJournalActivityGenerator();
    journal.RecommendedId = key;
    journal.Require(false);
    return Opened<JournalWindow>();
  }

  static BalanceController& Balance() { return *BalanceController::Instance(); }
  // Adds the difference to the present balance, which is negative when there is too much: with 300
  // coins, asking for 0 adds -300.
  static void HaveCoins(int coins) { Balance().AddCoins(coins - Balance().Coins(), {"test"}); }
  static void HaveCrystals(int crystals) { Balance().AddCryst(crystals - Balance().Cryst(), {"test"}); }
  static UpgradeShop::Item& Item(const std::string& key) { return *UpgradeShop::FindItem(key); }
  static UpgradesController& Upgrades() { return *ProgressController::Instance()->Upgrades(); }
};

TEST_F(Journal, ListsWhatCanBeImprovedAndWhatIsLockedLast) {
  JournalWindow& journal = OpenAt("sofa");
  EXPECT_EQ(journal.Card().CurrentItem()->Item(), &Item("sofa"));
  // Pairs compare by their first part and then by the second, and false comes before true. A
  // sorted list therefore means open items first, then locked ones, each group in shop order.
  std::vector<std::pair<bool, int>> order;
  for (const auto& view : journal.Items()) {
    EXPECT_FALSE(view->Item()->hidden);
    order.emplace_back(view->Item()->IsJournalLocked(), view->Item()->ShopOrder);
    journal.SwitchItem(*view, true, true);
    Frames(2);
    engine::ExpectTextsFit(*engine, [](const std::string&) {});
  }
  EXPECT_TRUE(std::ranges::is_sorted(order));
  EXPECT_FALSE(order.front().first);
  EXPECT_TRUE(order.back().first);

  // With the sofa hidden, the journal must have one item fewer, and a request for the sofa must
  // fall back to the first item in the list.
  const size_t all = order.size();
  Item("sofa").hidden = true;
  journal.Get<WindowController>()->Hide();
  Frames(15);
  // After 15 frames the coins are fully visible again, well before the wait for the journal's
  // closing is over.
  EXPECT_EQ(engine->scenes.FindObject("MainMenu/Status/Coins")->Get<engine::CanvasGroup>()->alpha, 1);
  Frames(45);
  EXPECT_EQ(&OpenAt("sofa"), &journal);
  EXPECT_EQ(journal.Items().size(), all - 1);
  EXPECT_EQ(journal.Card().CurrentItem(), journal.Items().front().Get());

  Item("sofa").hidden = false;
  journal.Get<WindowController>()->Hide();
  Frames(60);
  // This time the window manager opens the journal directly, without the menu's generator, and the
  // list must be just as complete.
  WindowManager::ShowWindow(WindowType::JournalWindow);
  EXPECT_EQ(&Opened<JournalWindow>(), &journal);
  EXPECT_EQ(journal.Items().size(), all) << "whoever opens it";
}

TEST_F(Journal, IsOpenedOnceForWhatTheMenuAdvises) {
  MainMenuController& menu = *MainMenuController::Instance();
  // Switching the menu off and on again repeats what it does on activation, which includes
  // deciding whether to open the journal.
  const auto comeToTheMenu = [&] {
    menu.Object().SetActive(false);
    menu.Object().SetActive(true);
  };
  HaveCoins(5000);
  // The soap has a tier that is delivered but not unpacked, so the advice must pass over it and
  // name the next item.
  Upgrades().GetUpgradeData("ny_soap")->Packed = 1;
  menu.ShowJournalActivityGenerator().Require(false);  // As after a lost level.
  comeToTheMenu();
  JournalWindow& journal = Opened<JournalWindow>();
  EXPECT_EQ(journal.Card().CurrentItem()->Item()->Name, "reception_desk") << "the soap waits in its box";
  journal.Get<WindowController>()->Hide();
  Frames(120);
  EXPECT_FALSE(WindowManager::Instance().HasWindows()) << "the player has seen it";

  // The first visit still finds 5000 coins, the second finds none. Neither may leave a window
  // open, even after 120 frames.
  comeToTheMenu();
  HaveCoins(0);
  comeToTheMenu();
  Frames(120);
  EXPECT_FALSE(WindowManager::Instance().HasWindows()) << "nothing can be paid any more";
}

TEST_F(Journal, ScrollsOnlyToWhatWouldNotBeSeen) {
  JournalWindow& journal = OpenAt("plants");
  Frames(60);
  // Reads the height of the object that holds the items; it grows as the list is scrolled down.
  const auto scrolled = [&] {
    return journal.Items().front()->Object().Parent()->InterfaceRectangle()->AnchoredPosition().y;
  };
  EXPECT_LT(scrolled(), 10);
  // The last item is the one furthest from the top, so opening the journal at it must move the
  // list.
  const std::string last = journal.Items().back()->Item()->Name;
  journal.Get<WindowController>()->Hide();
  Frames(60);
  OpenAt(last);
  Frames(60);
  EXPECT_GT(scrolled(), 100);
}

TEST_F(Journal, SellsATierOnce) {
  UpgradeShop::Item& plants = Item("plants");
  ASSERT_EQ(plants.tiers[1].DeliveryTime, 0);
  // The first purchase takes effect at once, as the line above makes sure, while this makes the
  // second one a delivery. The test thus meets both ways in which a sale can end.
  plants.tiers[2].DeliveryTime = 2;
  HaveCoins(6000);
  JournalWindow& journal = OpenAt("plants");
  engine::SceneObject& buy = journal.Card().UpgradeButton().Object();
  TapTwice(buy);
  EXPECT_EQ(plants.Tier(), 1);
  EXPECT_EQ(Balance().Coins(), 6000 - plants.tiers[1].PriceCoins);
  Frames(60);
  // Gives the second tap something to spend: without crystals, an unwanted hastening could not
  // show up in the balance.
  HaveCrystals(5);
  TapTwice(buy);
  EXPECT_EQ(Balance().Coins(), 6000 - plants.tiers[1].PriceCoins - plants.tiers[2].PriceCoins);
  EXPECT_EQ(Balance().Cryst(), 5) << "the second tap was not meant to hasten the delivery";
  EXPECT_FALSE(buy.Active()) << "while it is on its way, nothing is sold";
}

TEST_F(Journal, CrystalsPayForMissingCoinsOnce) {
  UpgradeShop::Item& beds = Item("beds");
  const int rate = ProgressController::Instance()->CurrentLocation()->exchangeRate;
  // Leaves the player short of rate + 1 coins, just too many for one crystal. With a rate of 100
  // that is 101 missing coins, which take two crystals, so 9 become 7. The balance ends at 0: the
  // part of the second crystal that was not needed does not come back as coins.
  HaveCoins(beds.tiers[1].PriceCoins - rate - 1);
  HaveCrystals(9);
  JournalWindow& journal = OpenAt("beds");
  TapTwice(journal.Card().UpgradeButton().Object());
  ExchangeWindow& exchange = Opened<ExchangeWindow>();
  engine::ExpectTextsFit(*engine, "ExchangeWindow");
  TapTwice(*exchange.Object().Find("Content/Buy"));
  EXPECT_EQ(Balance().Coins(), 0);
  EXPECT_EQ(Balance().Cryst(), 7) << "each crystal stands for so many coins, and one more for the rest";
  Frames(60);
  EXPECT_FALSE(exchange.Object().Active());
  // The exchange completes the purchase by itself; the upgrade button is not tapped again.
  EXPECT_EQ(beds.Tier(), 1);
}

// With neither coins nor crystals the path leads from the journal to the exchange, and from there
// to the shop.
TEST_F(Journal, LeadsToTheShopWhenCrystalsAreMissing) {
  HaveCoins(0);
  HaveCrystals(0);
  TapOnce(OpenAt("sofa").Card().UpgradeButton().Object());
  const ExchangeWindow& exchange = Opened<ExchangeWindow>();
  TapTwice(*exchange.Object().Find("Content/Buy"));
  engine::SceneObject& shop = Opened<ShopWindow>().Object();
  Frames(30);
  TapTwice(*shop.Find("Stand/XButton"));
  Frames(60);
  EXPECT_FALSE(shop.Active());
  EXPECT_TRUE(WindowManager::Instance().IsPrevWindow(WindowType::ExchangeWindow));
}

TEST_F(Journal, WhatIsOnItsWayIsTimedHastenedUnpackedAndRevealed) {
  HaveCoins(9000);
  HaveCrystals(5);
  JournalWindow& journal = OpenAt("ny_sandwitcher");
  // Raises the tiers directly, without a purchase, so the 5 crystals are untouched and two
  // deliveries are under way at the same time.
  Upgrades().RaiseTier("ny_sandwitcher", Item("ny_sandwitcher").tiers[1]);
  Upgrades().RaiseTier("coffee_machine", Item("coffee_machine").tiers[2]);
  Frames(2);
  engine::SceneObject& status = *engine->scenes.FindObject("MainMenu/StatusBar/Layout");
  EXPECT_EQ(status.Children().size(), 2u);
  // Two frames after it was sent, the clock is already below the full minute.
  EXPECT_EQ(status.Find("ny_sandwitcher")->InChildren<engine::Text>()->Shown(), "00:59");

  TapTwice(journal.Card().PayoffButton().Object());
  EXPECT_EQ(Balance().Cryst(), 5) << "First it sets off.";
  Frames(120);
  // The same button works once the delivery has had 120 frames to set off. Two taps cost 2
  // crystals in total, and the status bar keeps the one delivery that is left.
  TapTwice(journal.Card().PayoffButton().Object());
  EXPECT_EQ(Balance().Cryst(), 3);
  EXPECT_EQ(status.Children().size(), 1u);
  DeliveryWindow& delivery = Opened<DeliveryWindow>();
  EXPECT_EQ(Item("ny_sandwitcher").Tier(), 1) << "whatever happens to the window";
  Frames(60);
  engine::ExpectTextsFit(*engine, "DeliveryWindow");
  TapTwice(delivery.ButtonOpenBox().Object());
  Frames(30);
  TapTwice(delivery.ButtonGet().Object());
  Frames(150);
  EXPECT_FALSE(engine->scenes.FindObject("DeliveryWindow"));

  journal.Get<WindowController>()->Hide();
  // The shown tier follows the real one only when the hotel has revealed it, which can happen once
  // the journal is out of the way. The loop ends as soon as it does; after 600 frames it gives up
  // and the check below fails.
  for (int i = 0; i < 600 && Upgrades().GetUpgradeData("ny_sandwitcher")->ShownTier != 1; ++i) Frames(1);
  EXPECT_EQ(Upgrades().GetUpgradeData("ny_sandwitcher")->ShownTier, 1);
}

}  // namespace
}  // namespace Corvane
