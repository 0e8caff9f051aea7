/*
 * Checks when offers come, how long they stay and which one follows, for ordinary, special and
 * holiday offers. A small configuration is written for each test, and the controller is saved,
 * destroyed and loaded again after every jump in time, so all the rules are also checked across
 * restarts. Asking whether an offer is new also takes it, so a second question in a row gets no
 * for an answer.
 */
#include "events/event_manager.h"
#include "events/meta_events.h"
#include "shop/holidays/holidays_manager.h"
#include "shop/offers/offers_config.h"
#include "shop/offers/offers_controller.h"
#include "support/player_test.h"

namespace Corvane {
namespace {

/// A player whom offers reach from the first level on, in a year with a holiday in May.
class Offers : public PlayerTest {
 protected:
  // Who buys "hello" is led to "thanks", who lets it pass to "again". The existing times and
  // pauses are in hours.
  Offers() {
    engine->types.Add<OffersConfig>();
    engine->services.Bind<HolidaysManager>([] { return std::make_shared<HolidaysManager>(); });
    File("OffersConfigs.xml", R"(<OffersConfig EntryLevel="1"><OffersConfigs>
      <Offer id="hello" type="Base" isDefault="true" existingTime="48" noCooldown="24" yesIapId="thanks" noIapId="again"/>
      <Offer id="again" type="Base" existingTime="24" noCooldown="1" noIapId="rescue"/>
      <Offer id="thanks" type="Base" existingTime="24"/>
      <Offer id="rescue" type="Special" reason="LevelFailed" specLevel="0-0-2" failCount="2" existingTime="2"/>
      <Offer id="halloween_2020" type="Special" reason="LevelFailed" specLevel="9-9-9"/>
    </OffersConfigs></OffersConfig>)");
    Reopen();
  }
  ~Offers() override { ownState.reset(); }

  /// The offers as the next run finds them.
  void Reopen() {
    pugi::xml_document saved;
    pugi::xml_node element = saved.append_child("offer");
    // In the first call there is no controller yet, so nothing is written and the load below is
    // left out.
    if (OffersController::Instance()) Current().Save(element);
    // The old controller has to go before the new one is made. Assigning alone would build the
    // second while the first still lives, and both are reached through one Instance.
    ownState.reset();
    ownState = std::make_unique<OffersController>(*state);
    if (element.first_attribute()) Current().Load(element);
    Current().Update();
  }
  void Later(double hours) {
    // Noon gets the whole time since the beginning, not the step, so the seconds are summed up: 47
    // hours and then 2 make 176400.
    now += int(hours * 3600);
    Noon(now);
    Frames(1);
    Reopen();
  }
  static OffersController& Current() { return *OffersController::Instance(); }
  /// What comes now: nothing, or the name of an offer.
  static std::string Next() { return Current().IsNewOffer() ? Current().OfferId() : ""; }

  std::unique_ptr<OffersController> ownState;
  int now = 0;
};

TEST_F(Offers, FollowOneAnother) {
  EXPECT_EQ(Next(), "") << "nobody is met by one";
  Win(1);
  EXPECT_EQ(Next(), "hello");
  EXPECT_EQ(Next(), "");
  // "hello" lasts 48 hours, so it is looked at after 47 and after 49. Its pause of 24 hours then
  // ends at 72, between the questions at 71 and 73.
  Later(47);
  EXPECT_TRUE(Current().OfferIsActive());
  Later(2);
  EXPECT_FALSE(Current().OfferIsActive());
  Later(22);
  EXPECT_EQ(Next(), "") << "the pause after it counts from its end";
  Later(2);
  EXPECT_EQ(Next(), "again");
  // Nothing follows this one. Who was told that it ends does not see it all again at once.
  Later(24 + 6 * 24);
  EXPECT_EQ(Next(), "");
  // "again" ended 24 hours after it came. The chain was still silent six days after that end, and
  // begins anew by seven days and an hour.
  Later(24 + 1);
  EXPECT_EQ(Next(), "hello");

  Current().LookAtOffer();
  Current().Purchase("hello");
  EXPECT_FALSE(Current().OfferIsActive());
  Later(0.1);
  // Bought and seen are kept over a restart. They belong to the present offer and are cleared once
  // the next one is taken.
  EXPECT_TRUE(Current().OfferIsPurchased());
  EXPECT_TRUE(Current().IsHasBeenSeen());
  EXPECT_EQ(Next(), "thanks");
  EXPECT_FALSE(Current().OfferIsPurchased());
  EXPECT_FALSE(Current().IsHasBeenSeen());
}

TEST_F(Offers, HelpOnceWhereSomebodyFailsAgainAndAgain) {
  // Two wins bring the player to the level that "rescue" names, where two failures are asked for.
  Win(2);
  Progress().LoseLevel();
  EXPECT_FALSE(Current().IsNewSpecialOffer());
  Progress().LoseLevel();
  EXPECT_TRUE(Current().IsNewSpecialOffer());
  EXPECT_EQ(Current().SpecialOfferId(), "rescue");
  // It lasts two hours, so after three it is over, and it does not come back for the same
  // failures.
  Later(3);
  EXPECT_FALSE(Current().SpecialOfferIsActive());
  EXPECT_FALSE(Current().IsNewSpecialOffer());
}

TEST_F(Offers, OfAHolidayEndWithIt) {
  // A reference into the configuration, so what is set here is what the controller reads.
  HolidayInfo& holiday = ConfsController::Instance()->holidays["halloween"];
  holiday = {.name = "halloween", .active = true, .lockedUntil = {0, 0, 2}};
  holiday.start = engine::LocalNow() - std::chrono::hours(1);
  holiday.end = engine::LocalNow() + std::chrono::hours(30);
  EXPECT_FALSE(Current().IsNewHolidayOffer()) << "the player is not that far yet";
  Win(2);
  EXPECT_TRUE(Current().IsNewHolidayOffer());
  EXPECT_FALSE(Current().IsNewHolidayOffer());
  // The holiday has 30 hours left. After 29 its offer still stands, after 31 it is gone.
  Later(29);
  EXPECT_TRUE(Current().HolidayOfferIsActive());
  Later(2);
  EXPECT_FALSE(Current().HolidayOfferIsActive());
  EXPECT_FALSE(Current().IsNewHolidayOffer());
}

TEST_F(Offers, KnowAHolidayBeyondTheTurnOfTheYear) {
  pugi::xml_document document;
  document.load_string(R"(<holiday name="winter" active="True" start="20/12 00:00" end="10/01 00:00"/>)");
  using namespace std::chrono;
  for (const auto& [day, going] :
       {std::pair(2024y / 12 / 19, false), {2024y / 12 / 20, true}, {2025y / 1 / 9, true}, {2025y / 1 / 10, false}}) {
    // The dates carry no year, so the holiday is loaded afresh under each simulated day. At noon
    // on 9 January it still goes on, while on the 10th it ended at midnight.
    engine->clock.Simulate(sys_days(day) + hours(12));
    ConfsController::Instance()->holidays["winter"] = HolidayInfo().Load(document.child("holiday"));
    EXPECT_EQ(HolidaysManager().GetHoliday("winter") != nullptr, going) << int(unsigned(day.day()));
  }
}

}  // namespace
}  // namespace Corvane
