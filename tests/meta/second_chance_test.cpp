/*
 * Checks which offer a player gets after losing, and what it does. Offers are picked by objective
 * and by the number of chances already used, then their actions run against a journal that records
 * each effect. The parser drops what it does not understand, with a log entry for unknown boosters
 * and actions.
 */
#include "core/core_test.h"
#include "engine/base/format.h"
#include "meta/second_chance/second_chance_configs.h"

namespace Corvane {

class EffectsJournal : public SecondChanceEffects {
 public:
  std::string entries;
  bool canAddGuests = true;

  bool IsAddGuestAvailable() override { return canAddGuests; }
  void AddGuests(int amount) override { entries += engine::Format("guests {0};", amount); }
  void AddTime(int seconds) override { entries += engine::Format("time {0};", seconds); }
  void ForgiveMistakes() override { entries += "forgive;"; }
  void UseBoosterForFree(BoosterName name) override { entries += engine::EnumName(name) + ";"; }
};

using SecondChanceTest = CoreTest;

TEST_F(SecondChanceTest, LaterChancesGetLaterOffers) {
  SecondChanceConfigs configs;
  // Time offers advance with each chance and then stay at the last: 0, 1 and 2 used give indexes
  // 2, 3 and 4, and further ones stay at 4. For Gold the first entry, numbered 2, is chosen
  // throughout.
  configs.offers = {{2, {ObjectiveType::Gold}, {}},
                    {1, {ObjectiveType::Gold}, {}},
                    {1, {ObjectiveType::Time}, {}},
                    {2, {ObjectiveType::Time}, {}},
                    {3, {ObjectiveType::Time}, {}}};
  for (int used = 0; used < 5; ++used) {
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
  // "many" is no number, so the progression falls back to 0.
  EXPECT_EQ(configs.priceProgressionCrystals, 0);
  EXPECT_TRUE(Logged("Failed to parse booster name!") && Logged("Failed to parse action type: sing"));

  const SecondChanceConfigs::Offer& offer = *configs.GetOffer(ObjectiveType::Guests, 0);
  // One record serves both objectives: the list is split at commas, with spaces and case ignored.
  EXPECT_EQ(&offer, configs.GetOffer(ObjectiveType::Time, 0));
  // The actions find the journal without being handed it, so it must exist before they run.
  EffectsJournal journal;
  EXPECT_TRUE(offer.IsAvailableCompleteActions());
  for (const auto& data : offer.actionsData) data.action->Execute();
  EXPECT_EQ(journal.entries, "time 30;guests 2;forgive;Rocket;");
  journal.canAddGuests = false;
  // One action that cannot be carried out makes the whole offer unavailable, though the others
  // still could.
  EXPECT_FALSE(offer.IsAvailableCompleteActions());
  EXPECT_TRUE(Logged("Add guests isn't available for 0-0-000"));
  // Its only action was dropped, so the offer is still found but has nothing to run.
  EXPECT_FALSE(configs.GetOffer(ObjectiveType::Gold, 0)->IsAvailableCompleteActions()) << "nothing to sell";
}

}  // namespace Corvane
