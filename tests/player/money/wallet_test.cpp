/*
 * Checks that the balance refuses payments it cannot cover, stops at the largest int, keeps coins
 * by region and lets crystals cover missing coins. The fixture turns each balance event into text
 * with the new count, the change and the reason. Told hands this text over and empties it, so
 * every check sees only what happened since the one before.
 */
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "support/player_test.h"

namespace Corvane {
namespace {

class Wallet : public PlayerTest {
 protected:
  Wallet() {
    EventManager::Subscribe(this, &Wallet::OnCoins);
    EventManager::Subscribe(this, &Wallet::OnCryst);
  }
  // The events hold this object as a listener, so it has to leave before it is destroyed.
  ~Wallet() override { EventManager::Drop(this); }
  void OnCoins(const Coins_CountChange& event) {
    told += fmt::format("coins {} {:+} in {} {};", event.Coins, event.Diff, event.Region, event.Reason);
  }
  void OnCryst(const Cryst_CountChange& event) {
    told += fmt::format("crystals {} {:+} {};", event.Cryst, event.Diff, event.Reason);
  }
  std::string Told() { return std::exchange(told, {}); }

  std::string told;
};

TEST_F(Wallet, PaysWhatItHasAndNeverMore) {
  const FlowMessage shop{"shop"};
  // The player starts with 100 coins and 1 crystal. One more than that is refused as a whole,
  // without an event.
  Balance().RemoveCoins(101, shop);
  Balance().RemoveCryst(2, shop);
  EXPECT_EQ(Told(), "");
  Balance().RemoveCoins(100, shop);
  Balance().RemoveCryst(1, shop);
  EXPECT_EQ(Told(), "coins 0 -100 in 0 shop;crystals 0 -1 shop;");
  // The second round adds to a balance that is already full, where a plain sum would overflow.
  for (int i = 0; i < 2; ++i) {
    Balance().AddCryst(std::numeric_limits<int>::max(), shop);
    Balance().AddCoins(std::numeric_limits<int>::max(), shop);
  }
  EXPECT_EQ(Balance().Cryst(), std::numeric_limits<int>::max());
  EXPECT_EQ(Balance().Coins(), std::numeric_limits<int>::max());
}

TEST_F(Wallet, EachRegionHasItsOwnCoins) {
  EXPECT_EQ(BalanceController::InitialCoins(0), 100);
  EXPECT_EQ(BalanceController::InitialCoins(7), 500);

  const FlowMessage win{"win"};
  Progress().DebugSetLevel({1, 0, 0});
  Balance().AddCoins(5, win);
  Balance().AddCoins(5, win, "Coast");
  // No region has this name, so nothing is added and no event is told.
  Balance().AddCoins(5, win, "Moon");
  Balance().RemoveCoins(200, win, "Coast");
  EXPECT_EQ(Told(), "coins 505 +5 in 1 win;coins 105 +5 in 0 win;") << "Coast has no 200, whatever Hills has";
  Restart();
  EXPECT_EQ(Progress().GetCoinsFrom(0), 105);
  EXPECT_EQ(Balance().Coins(), 505);
}

TEST_F(Wallet, CrystalsCanStandForMissingCoins) {
  Balance().AddCryst(2, {"gift"});
  // With 100 coins and 3 crystals, a price of 300 and 2 leaves one crystal spare, which stands for
  // the 200 missing coins but not for 201. Coins never stand for crystals, so 4 crystals are out
  // of reach either way.
  const struct {
    int coins, crystals;
    bool affordable, withExchange;
  } cases[] = {{100, 3, true, true},
               {100, 4, false, false},
               {101, 2, false, true},
               {300, 2, false, true},
               {301, 2, false, false}};
  for (const auto& [coins, crystals, affordable, withExchange] : cases) {
    EXPECT_EQ(Balance().CanAfford(coins, crystals), affordable) << coins;
    EXPECT_EQ(Balance().CanAfford(coins, crystals, true), withExchange) << coins;
  }
}

}  // namespace
}  // namespace Corvane
