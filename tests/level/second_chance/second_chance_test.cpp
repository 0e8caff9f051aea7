/*
 * Tests the offers that let a lost level go on, from choosing and parsing them to paying in
 * crystals. The first tests work on bare configurations. SecondChanceSale uses the controller
 * itself, adds crystals to the player's balance and writes down each sale from the event it fires.
 * A sale needs an objective that has stopped the level, so these tests end the time or fail the
 * trash limit before they call UseSecondChance.
 */
#include "events/event_manager.h"
#include "events/level_events.h"
#include "support/player_test.h"
#include "support/quiet_test.h"

namespace Corvane {

using SecondChanceTest = QuietTest;

TEST_F(SecondChanceTest, LaterChancesGetLaterOffers) {
  SecondChanceConfigs configs;
  configs.offers = {{2, {ObjectiveType::Gold}, {}},
                    {1, {ObjectiveType::Gold}, {}},
                    {1, {ObjectiveType::Time}, {}},
                    {2, {ObjectiveType::Time}, {}},
                    {3, {ObjectiveType::Time}, {}}};
  for (int used = 0; used < 5; ++used) {
    // Gold gets the offer numbered 2 even for the first chance, as it stands before the one
    // numbered 1. Time moves from index 2 to 4 and then stays at its last offer: after 3 used
    // chances, min(5, 4) is 4.
    EXPECT_EQ(configs.GetOffer(ObjectiveType::Gold, used), &configs.offers[0]) << used;
    EXPECT_EQ(configs.GetOffer(ObjectiveType::Time, used), &configs.offers[size_t(std::min(2 + used, 4))]) << used;
  }
  EXPECT_FALSE(configs.HasOffer(ObjectiveType::Likes));
}

TEST_F(SecondChanceTest, AnOfferRunsTheActionsThatAreUnderstood) {
  const SecondChanceConfigs configs = SecondChanceConfigsParser::Parse(
      Xml("<s><price_base><crystals>10</crystals></price_base><price_progression_add><crystals>many</crystals>"
          "</price_progression_add><offers>"
          "<offer objective_type='time, Guests,x' fail_num='1'><add_time amount='30'/><add_guest amount='2'/>"
          "<forgive_mistakes/><use_booster name='Rocket'/><use_booster name='Boat'/><sing/></offer>"
          "<offer objective_type='Gold'><sing/></offer></offers></s>"));
  EXPECT_EQ(configs.priceCrystals, 10);
  // A price that is not a number counts as 0 and does not spoil the rest of the configuration.
  EXPECT_EQ(configs.priceProgressionCrystals, 0);
  EXPECT_TRUE(Logged("Failed to parse booster name!") && Logged("Failed to parse action type: sing"));

  const SecondChanceConfigs::Offer& offer = *configs.GetOffer(ObjectiveType::Guests, 0);
  // One offer serves several types. Their names are split at commas, and neither the small letter
  // of "time" nor the space before "Guests" matters.
  EXPECT_EQ(&offer, configs.GetOffer(ObjectiveType::Time, 0));
  std::string actions;
  for (const auto& data : offer.actionsData) actions += data.actionName + " ";
  // Only one use_booster is left, since the one with the unknown name is dropped, and so is the
  // unknown action. The Gold offer loses its only action this way; it can still be found but has
  // nothing to give.
  EXPECT_EQ(actions, "add_time add_guest forgive_mistakes use_booster ");
  EXPECT_FALSE(configs.GetOffer(ObjectiveType::Gold, 0)->IsAvailableCompleteActions()) << "nothing to sell";
}

class SecondChanceSale : public PlayerTest {
 protected:
  SecondChanceSale() {
    EventManager::Subscribe(this, &SecondChanceSale::OnUsed);
    Balance().AddCryst(24, {"gift"});
  }
  ~SecondChanceSale() override { EventManager::Drop(this); }
  void OnUsed(const Game_SecondChanceUsed& event) {
    sold += fmt::format("{} {};", event.FailNum, engine::EnumName(event.StoppingObjective->Type()));
  }

  // Initialised after the base class and before the constructor's body, so the controller is
  // fetched from a player that is already set up.
  SecondChanceController& chance = *SecondChanceController::Instance();
  std::string sold;
};

TEST_F(SecondChanceSale, LetsALostLevelGoOnForMoreAndMoreCrystals) {
  ITimeObjective& time = *ObjectivesController::TimeObjective;
  chance.UseSecondChance();
  EXPECT_EQ(sold, "") << "nothing is lost yet";
  time.EndNow();
  chance.UseSecondChance();
  // The first call has already revived the level, so this one must neither sell nor charge
  // anything: there is one entry in `sold`.
  chance.UseSecondChance();
  EXPECT_EQ(time.Time(), 30);
  EXPECT_EQ(sold, "1 Time;");
  EXPECT_EQ(Balance().Cryst(), 15);

  ObjectivesController::NoTrash->Failed();
  chance.UseSecondChance();
  EXPECT_FALSE(ObjectivesController::NoTrash->IsFailed());
  // The second sale takes all of the 15 that were left, more than the 10 that Cost() names once a
  // new level has started.
  EXPECT_EQ(Balance().Cryst(), 0);
  time.EndNow();
  // The offer is available even with an empty balance. It is the purchase itself that does nothing
  // then.
  EXPECT_TRUE(chance.IsSecondChanceAvailable());
  chance.UseSecondChance();
  EXPECT_EQ(sold, "1 Time;2 NoTrash;") << "too few crystals";
  EventManager::Fire(Level_Started{});
  EXPECT_EQ(chance.Cost(), 10);
}

TEST_F(SecondChanceSale, GivesABoosterThatTheStockDoesNotPay) {
  // The stock holds one Rocket, and it is still there after both rounds. The activated one
  // therefore comes from the offer, and buying twice does not activate a second.
  Boosters().AddBooster(BoosterName::Rocket, 1, {"gift"});
  for (int i = 0; i < 2; ++i) {
    ObjectivesController::TimeObjective->EndNow();
    chance.UseSecondChance();
  }
  EXPECT_EQ(Boosters().GetActivatedBoostersPerLevel().At("Rocket"), 1);
  EXPECT_EQ(Boosters().GetBoosterCount(BoosterName::Rocket), 1);
}

}  // namespace Corvane
