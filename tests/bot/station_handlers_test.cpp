/*
 * Asks the bot's handlers what they make of a station in a given situation, without letting the
 * bot play. A HandlerCreator makes a handler for a station; the test then changes suites, guests
 * or the bellboy's hands and asks again. GetCanStart() tells whether the errand may begin,
 * GetIsDone() whether there is nothing to go for, and Blocker() names the errand that has to come
 * first.
 */
#include "bot/hints/decision.h"
#include "bot/stations/reception_desk_handler.h"
#include "level/hud/bonus.h"
#include "level/level_test.h"
#include "level/stations/fuel_tank.h"
#include "level/stations/item_consumer.h"

namespace Corvane {
namespace {

class StationHandlers : public LevelTest {
 protected:
  // Makes a new handler at each call, so a customer or a habit set on one is unknown to the next.
  HandlerPtr For(const char* station) { return creator.Create(At<Interactable>(station)); }
  /// Lets the bellboy fetch something, without the bot.
  void Fetch(const char* heap) {
    Tap(heap);
    // Handlers judge by what is carried, so the bellboy must have come back to rest before they
    // are asked.
    ASSERT_TRUE(Until([this] { return !Bellboy().IsBusy(); }));
  }

  HandlerCreator creator;
};

TEST_F(StationHandlers, LinenComesBeforeCleaning) {
  Begin();
  At<Suite>("Sea").MakeDirty();
  HandlerPtr cleaning = creator.Create(*At<Suite>("Sea").CleanStation());
  EXPECT_FALSE(cleaning->GetCanStart());
  // Cleaning needs linen in hand: until then the blocker is the errand to the linen, afterwards
  // there is none.
  HandlerPtr before = cleaning->Blocker();
  ASSERT_TRUE(before);
  EXPECT_EQ(before->GetInteractable(), &At<Interactable>("Linen"));
  EXPECT_TRUE(before->GetCanStart());
  Fetch("Linen");
  EXPECT_FALSE(cleaning->Blocker());
  EXPECT_TRUE(cleaning->GetCanStart());
}

TEST_F(StationHandlers, OnlyWhatNobodyWantsIsDropped) {
  // What is only made into each other is of no use.
  Begin(AnyGoal, R"(<object name='Press'><ExchangeStation ingredients='linen' result='juice'/></object>
    <object name='Loom'><ExchangeStation ingredients='juice' result='linen'/></object>)");
  At<Suite>("Sea").MakeDirty();
  // Two things fill both hands, so juice could be taken only if linen were given up, and the dirty
  // suite still wants it.
  Fetch("Linen");
  Fetch("Linen");
  EXPECT_FALSE(For("Juice")->GetCanStart()) << "A suite needs what the bellboy carries.";
  EXPECT_TRUE(For("Juice")->GetIsDone()) << "Whoever was on the way there does not wait for a free hand.";
  At<Suite>("Sea").Clean();
  EXPECT_TRUE(For("Juice")->GetCanStart());
  Reset();
  // Now one hand is free, but no order asks for juice and the level forbids waste, so a free hand
  // alone is not enough.
  Play(std::string(AnyGoal) + "<limits><no_trash/></limits>");
  Fetch("Linen");
  EXPECT_FALSE(For("Juice")->GetCanStart()) << "It would be left over.";
}

TEST_F(StationHandlers, TwiceTheSameMakesRoomForWhatIsMissing) {
  // The smoothie needs one linen and one juice. Of the two linen in hand one can go, which the
  // dirty suite alone did not allow in the test before.
  Begin(AnyGoal, "<object name='Mixer'><ExchangeStation ingredients='linen juice' result='smoothie'/></object>");
  At<Suite>("Sea").MakeDirty();
  Fetch("Linen");
  Fetch("Linen");
  EXPECT_TRUE(For("Juice")->GetCanStart());
}

TEST_F(StationHandlers, WhoThinksAheadFetchesForAllWhoWaitAsFarAsHandsReach) {
  Begin();
  const auto thirsty = [this](const char* suite) {
    Guest& guest = Come("<variable name='juice' type='order' value='juice'/><PerformOrder order='$juice'/>");
    guest.SetSuite(&At<Suite>(suite));
    EXPECT_TRUE(Until([&] { return guest.IsServable(); }));
  };
  // This handler is kept through the whole test and thinks ahead; each For("Juice") beside it is a
  // new one that does not.
  HandlerPtr fetching = For("Juice");
  fetching->ThinkAhead();
  thirsty("Sea");
  Fetch("Juice");
  // One juice in hand for one thirsty guest is enough; with the second guest one is missing, and
  // the errand is open again.
  EXPECT_TRUE(fetching->GetIsDone());
  thirsty("Garden");
  EXPECT_FALSE(fetching->GetIsDone()) << "The second guest is thirsty, too.";
  EXPECT_TRUE(For("Juice")->GetIsDone()) << "Others take one thing at a time.";
  At<ItemHeap>("Juice").SetCount(0);
  EXPECT_TRUE(fetching->GetIsDone()) << "There is no more.";
  // The heap has juice again, so that full hands are the one reason left for being done.
  At<ItemHeap>("Juice").SetCount(1);
  At<Suite>("Garden").MakeDirty();
  Fetch("Linen");
  EXPECT_TRUE(fetching->GetIsDone()) << "Both hands are full.";
}

TEST_F(StationHandlers, NobodyGoesOnAskingForCoffeeWithoutBeans) {
  Begin(AnyGoal, R"(<object name="Tank"><FuelTank defaultValue="0"/></object>
    <object name="Machine"><ManualProducer result="coffee" operationTime="1"/></object>)");
  FuelTank& tank = Station<FuelTank>("Tank");
  auto& machine = Station<TimedInteractable>("Machine");
  machine.SetFuelSource({tank, 0.5f});
  HandlerPtr making = creator.Create(machine);
  // Without fuel the errand counts as done, not as waiting, so nobody stays with it. The same
  // handler opens again as soon as the tank has something.
  EXPECT_TRUE(making->GetIsDone()) << "Beans come first.";
  tank.AddFuel(1);
  EXPECT_FALSE(making->GetIsDone());
}

TEST_F(StationHandlers, SuitesAreChosenByWhatIsFree) {
  Begin(AnyGoal, "<object template='rooms/sea-suite' position='1600 0'/>");
  // The extra suite makes two of type sea against one garden. With true just the free ones count:
  // once a sea suite is dirty it is one against one, and Garden comes first. With false the dirty
  // one counts too, so sea leads by two to one.
  EXPECT_EQ(ReceptionDeskHandler::MostCommonSuite(true)->type.key, "sea");
  At<Suite>("Sea").MakeDirty();
  EXPECT_EQ(ReceptionDeskHandler::MostCommonSuite(true), &At<Suite>("Garden")) << "On equal counts the first one.";
  EXPECT_EQ(ReceptionDeskHandler::MostCommonSuite(false), &At<Suite>("Sea"));
}

TEST_F(StationHandlers, WhoTipsForItOrCannotWaitPassesOthersWithTheSameDream) {
  Begin();
  Guest& first = Come("<PerformOrder order='check-in'/>");
  ASSERT_TRUE(Until([&] { return first.IsServable(); }));
  Guest& second = Come("<PerformOrder order='check-in'/>");
  ASSERT_TRUE(Until([&] { return second.IsServable(); }));
  // Both guests want the same, and the errand is for the one who came later. Normally the first
  // has precedence; an order gone red or a bonus lifts the second over it, and renewing the order
  // takes that back. Once the first is red, the bonus no longer helps.
  HandlerPtr errand = For("Desk");
  errand->SetCustomer(&second);
  EXPECT_FALSE(errand->GetCanStart());
  second.DecayOrderToRed();
  EXPECT_TRUE(errand->GetCanStart());
  second.order->Renew();
  EXPECT_FALSE(errand->GetCanStart());
  second.Object().Add<class Bonus>();
  EXPECT_TRUE(errand->GetCanStart());
  first.DecayOrderToRed();
  EXPECT_FALSE(errand->GetCanStart()) << "Nobody is lost for a tip.";
}

TEST_F(StationHandlers, AMisreadWishLeadsToAnotherSuiteOrDish) {
  Begin(AnyGoal,
        R"(<object name='Cakes'><ItemHeap itemType='cake' items='A' fullAtStart='true'/><object name='A'/></object>)");
  Guest& guest = Come("<PerformOrder order='check-in'/>");
  ASSERT_TRUE(Until([&] { return guest.IsServable(); }));
  // Each call misreads anew with a handler of its own, so the answer follows from what is free or
  // in stock at that moment.
  const auto misread = [&](const char* station) {
    HandlerPtr errand = For(station);
    errand->SetCustomer(&guest);
    errand->Misread();
    return errand;
  };
  HandlerPtr checkIn = misread("Desk");
  // Sea would be right, so the mistake leads to Garden. When Garden is dirty later, no wrong suite
  // is left and the answer is Sea again.
  EXPECT_EQ(dynamic_cast<ReceptionDeskHandler&>(*checkIn).TryFindRoom(true), &At<Suite>("Garden"));
  EXPECT_EQ(misread("Juice")->GetInteractable(), &Station("Cakes"));
  // The wrong dish must be one that can be had: with no cake left the errand stays with the juice.
  Station<ItemHeap>("Cakes").SetCount(0);
  EXPECT_EQ(misread("Juice")->GetInteractable(), &At<Interactable>("Juice")) << "Linen is no dish.";
  At<Suite>("Garden").MakeDirty();
  checkIn = misread("Desk");
  EXPECT_EQ(dynamic_cast<ReceptionDeskHandler&>(*checkIn).TryFindRoom(true), &At<Suite>("Sea"));
}

TEST(OperatorComparer, KnowsItsOperators) {
  // Compares 1, 2 and 3 with 2 and writes one letter for each. Lesser gives ynn, LesserOrEquals
  // yyn and Equals nyn, which joined make the text below.
  const auto holds = [](Operator op) {
    std::string text;
    for (int first : {1, 2, 3}) text += OperatorComparer::Compare(first, 2, op) ? 'y' : 'n';
    return text;
  };
  EXPECT_EQ(holds(Operator::Lesser) + holds(Operator::LesserOrEquals) + holds(Operator::Equals), "ynnyynnyn");
  EXPECT_EQ(holds(Operator::GreaterOrEquals) + holds(Operator::Greater), "nyynny");
  // An unknown operator has to throw; a plain no would look like a comparison that failed.
  EXPECT_THROW(holds(Operator(5)), std::invalid_argument);
}

}  // namespace
}  // namespace Corvane
