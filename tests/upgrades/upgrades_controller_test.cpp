/*
 * Runs the upgrades of a small test shop through buying, delivery, unpacking, early payoff,
 * automatic tiers and recommendations. The fixture listens to four upgrade events and joins them
 * into one string, so a test acts, reads the string and compares names and order. Time passes by
 * moving the clock with Noon and then calling Update or Restart, since moving the clock delivers
 * nothing by itself.
 */
#include "upgrades/upgrades_controller.h"

#include "events/event_manager.h"
#include "events/meta_events.h"
#include "upgrades/recommendation_controller.h"
#include "upgrades/upgrades_test.h"

namespace Corvane {
namespace {

class PlayersUpgrades : public UpgradesTest {
 protected:
  PlayersUpgrades() {
    EventManager::Subscribe(this, &PlayersUpgrades::OnTier);
    EventManager::Subscribe(this, &PlayersUpgrades::OnLaunched);
    EventManager::Subscribe(this, &PlayersUpgrades::OnDelivered);
    EventManager::Subscribe(this, &PlayersUpgrades::OnTime);
  }
  ~PlayersUpgrades() override { EventManager::Drop(this); }
  void OnTier(const Upgrades_UpgradeTierChange& event) { told += event.Name + " changed;"; }
  void OnLaunched(const Upgrades_DeliveryLaunched& event) {
    told += fmt::format("{} in {};", event.Name, event.Timer.Pretty());
  }
  void OnDelivered(const Upgrades_UpgradeDelivered& event) { told += event.Name + " delivered;"; }
  void OnTime(const Upgrades_TimerChange& event) { told += fmt::format("{} {};", event.Name, event.Timer.Sec()); }
  // Hands over the collected text and leaves it empty, so the next reading holds just what came
  // since.
  std::string Told() { return std::exchange(told, {}); }

  std::string told;
};

TEST_F(PlayersUpgrades, BuysDeliversAndUnpacks) {
  Upgrades().RaiseTier("sofa", Item("sofa").tiers[0]);
  EXPECT_EQ(Told(), "sofa changed;sofa delivered;") << "what takes no time needs no unpacking";
  Upgrades().RaiseTier("sofa", Item("sofa").tiers[1]);
  EXPECT_EQ(Told(), "sofa in 00:05:00;");
  EXPECT_EQ(Balance().Coins(), 60);
  Upgrades().RaiseTierForHard("sofa", Item("sofa").tiers[1], 61, 0);
  EXPECT_EQ(Balance().Coins(), 60) << "what cannot be paid changes nothing";

  // The delivery takes 300 seconds, so one is left here and Update reports it.
  Noon(299);
  Upgrades().Update();
  EXPECT_EQ(Told(), "sofa 1;");
  Noon(301);
  Restart();
  EXPECT_EQ(Told(), "sofa delivered;") << "the delivery came while the game was closed";
  // A delivered upgrade stays packed in the save; the tier rises from 0 to 1 when
  // CleanFinishedUpgrades unpacks it.
  Restart();
  ASSERT_EQ(Upgrades().FinishedUpgrades().size(), 1u) << "and waits over another run";
  EXPECT_EQ(Item("sofa").Tier(), 0);
  Upgrades().CleanFinishedUpgrades();
  EXPECT_EQ(Item("sofa").Tier(), 1);
  EXPECT_EQ(Record("sofa").ShownTier, -1) << "the hotel has not shown it yet";
  EXPECT_TRUE(Upgrades().FinishedUpgrades().empty());

  // Tier 1 is the sofa's last, so two more packed ones must not push the tier past the end of the
  // list.
  Record("sofa").Packed = 2;
  Restart();
  Upgrades().CleanFinishedUpgrades();
  EXPECT_EQ(Record("sofa").Tier(), 1) << "there is no further tier";
}

TEST_F(PlayersUpgrades, CrystalsEndADelivery) {
  // Two crystals for every half hour begun: 29.9 minutes cost 2, 30 open the second half hour and
  // cost 4, 61 the third and cost 6. An overdue delivery costs nothing.
  for (const auto& [minutes, price] : {std::pair(0.0, 2), {29.9, 2}, {30.0, 4}, {61.0, 6}, {-90.0, 0}})
    EXPECT_EQ(UpgradesController::UpgradePayoffPrice(minutes), price) << minutes;

  Balance().AddCryst(9, {"gift"});
  const int before = Balance().Cryst();
  const struct {
    int minutesLeft, price;
    bool free;
  } cases[] = {{29, 2, false}, {30, 4, false}, {61, 0, true}, {-40, 0, false}};
  for (const auto& [minutes, price, free] : cases) {
    const int crystals = Balance().Cryst();
    UpgradesController::FreePayoff = free;
    Record("sofa").Timer.Start(TimeDelta::FromMin(float(minutes)));
    Upgrades().PayoffTimer("sofa");
    EXPECT_EQ(crystals - Balance().Cryst(), price) << minutes;
  }
  // The flag is static; left on, it would let the payoff below go through without crystals.
  UpgradesController::FreePayoff = false;
  EXPECT_EQ(Record("sofa").Packed, 4);
  // The cases above cost 2 + 4 crystals, so this takes what remains, and the 2 for five minutes
  // are missing.
  Balance().RemoveCryst(before - 6, {"shop"});
  Record("sofa").Timer.Start(TimeDelta::FromMin(5));
  Upgrades().PayoffTimer("sofa");
  EXPECT_TRUE(Record("sofa").Timer.isActive) << "it cannot be paid";
  Noon(-86400);
  EXPECT_EQ(Record("sofa").TimeLeft(), TimeDelta::FromMin(5)) << "set back by a day, the clock makes nothing dearer";
}

TEST_F(PlayersUpgrades, WhatWasPaidForComesWhoeverFailsToHearOfIt) {
  // Throws at the payment and at the delivery; neither may stop the purchase halfway or keep the
  // fixture's own listener from hearing.
  struct Deaf {
    Deaf() {
      EventManager::Subscribe(this, &Deaf::OnCoins);
      EventManager::Subscribe(this, &Deaf::OnDelivered);
    }
    ~Deaf() { EventManager::Drop(this); }
    void OnCoins(const Coins_CountChange&) { throw std::runtime_error("deaf to money"); }
    void OnDelivered(const Upgrades_UpgradeDelivered&) { throw std::runtime_error("deaf to deliveries"); }
  } deaf;
  Upgrades().RaiseTier("sofa", Item("sofa").tiers[1]);
  EXPECT_TRUE(Record("sofa").Timer.isActive);
  EXPECT_NE(TakeComplaints().find("deaf to money"), std::string::npos);
  Record("desk").Timer.Start(TimeDelta::FromMin(5));
  Noon(301);
  Told();
  Upgrades().Update();
  EXPECT_EQ(Told(), "desk delivered;sofa delivered;");
  EXPECT_EQ(Upgrades().FinishedUpgrades().size(), 2u);
  EXPECT_NE(TakeComplaints().find("deaf to deliveries"), std::string::npos);
}

TEST_F(PlayersUpgrades, SomeTiersComeByThemselves) {
  EXPECT_EQ(Record("desk").Tier(), 0);
  Win(3);
  Upgrades().PushAutoUnlocks(false, false);
  EXPECT_EQ(Told(), "desk changed;");
  EXPECT_EQ(Record("desk").Tier(), 1);
  EXPECT_EQ(Record("desk").ShownTier, 0) << "to be revealed";
  // Level 2 lies below the 3 this tier needs, yet the plain call leaves the tier alone; the call
  // with both flags set takes it back to 0.
  GoToLevel(2);
  Upgrades().PushAutoUnlocks(false, false);
  EXPECT_EQ(Record("desk").Tier(), 1);
  Upgrades().PushAutoUnlocks(true, true);
  EXPECT_EQ(Record("desk").Tier(), 0);
  EXPECT_EQ(Record("desk").ShownTier, 0);
}

TEST_F(PlayersUpgrades, NothingIsRecommendedOnceTheNextHotelIsOpen) {
  RecommendationController recommended(*state);
  EXPECT_EQ(recommended.RecommendedUpgrade(), "desk");
  Win(2);
  EXPECT_EQ(recommended.RecommendedUpgrade(), "");
}

TEST_F(PlayersUpgrades, OneUpgradeAtATimeIsRecommended) {
  struct Ear {
    Ear() { EventManager::Subscribe(this, &Ear::Hear); }
    ~Ear() { EventManager::Drop(this); }
    void Hear(const Upgrades_RecommendationUpdated& event) { heard += event.Name + ";"; }
    std::string heard;
  } ear;
  // The nth mention of a key in "desk sofa desk" stands for its tier n, so a desk at tier 1 passes
  // the first entry and the sofa is next.
  RecommendationController recommended(*state);
  recommended.Init();
  Record("desk").SetTier(1);
  EXPECT_EQ(recommended.RecommendedUpgrade(), "sofa");
  EXPECT_TRUE(recommended.IsRecommendedAvailable());
  Record("sofa").SetTier(0);
  // Leaves 29 coins against the 30 that the sofa's second tier costs; the one added below makes up
  // the price.
  Balance().RemoveCoins(71, {"shop"});
  EXPECT_FALSE(recommended.IsRecommendedAvailable());
  Balance().AddCoins(1, {"gift"});
  Upgrades().RaiseTier("sofa", Item("sofa").tiers[1]);
  EXPECT_EQ(ear.heard, "sofa;desk;") << "what is on its way is recommended no more";
  Record("desk").SetTier(2);
  Record("sofa").SetTier(1);
  EXPECT_EQ(recommended.RecommendedUpgrade(), "");

  Progress().SetCurrentLocation(0, 1, true);
  EXPECT_EQ(recommended.RecommendedUpgrade(), "");
  EXPECT_FALSE(Upgrades().CheckExistance("desk")) << "the next hotel gets nothing from this one's shop";
  TakeComplaints();
  // The controller is local to this test, so its subscriptions must go before it does.
  EventManager::Drop(&recommended);
}

}  // namespace
}  // namespace Corvane
