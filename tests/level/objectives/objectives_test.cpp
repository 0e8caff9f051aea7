/*
 * Writes goals into a tiny level configuration, pays rewards, lets time run or fires events, and
 * compares what the objectives then make of the level. The fixture owns a GameState with the two
 * controllers that are needed. Play puts the goals in place and rebuilds the objectives from them,
 * and Outcome folds their answers into one verdict. What the objectives report arrives through
 * EventManager and collects in `told`. Objectives are reached through static members of their
 * controller, so a test calls Play before it looks at one.
 */
#include "configuration/confs_controller.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "level/objectives/objectives_controller.h"
#include "save/game_state.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

using enum ObjectiveType;

/// The only level of a small game.
class Objectives : public engine::EngineTest {
 protected:
  Objectives()
      : state({{"confs", [](GameState& owner) { return std::make_shared<ConfsController>(owner); }},
               {"objectives", [](GameState& owner) { return std::make_shared<ObjectivesController>(owner); }}}) {
    File("Configs/Confs.xml",
         "<root><progress><region name='Coast'><location name='Seaside'><chapters><chapter cycled='True'><levels>"
         "<level/></levels></chapter></chapters></location></region></progress>"
         "<locks><lock name='ObjectiveTypeSmile' level='3'/></locks></root>");
    state.Reload();
    TakeComplaints();  // The configuration is a small one.
    EventManager::Subscribe(this, &Objectives::OnUpdate);
  }
  // EventManager was given `this`, so the subscription has to end here, before `told` is destroyed
  // and while OnUpdate still has an object to work on.
  ~Objectives() override { EventManager::Drop(this); }

  /// A level with these goals, as they stand in the configuration.
  void Play(const std::string& goals, const std::string& kind = "") {
    // `kind` holds attributes, such as is_gentle='True', and lands inside the opening tag. Left
    // empty it yields "<level >", which is still valid XML.
    pugi::xml_document document;
    document.load_string(("<level " + kind + ">" + goals + "</level>").c_str());
    *ConfsController::Instance()->FindLevelInfo(LevelId()) = LevelInfo().Load(document.first_child());
    // The level info is overwritten in place first, because the objectives are built anew from it
    // here.
    ObjectivesController::Reload();
    for (const auto& objective : ObjectivesController::Objectives())
      if (objective->IsActive()) objective->Reset(), objective->Start();
    // Whatever was reported during the start is dropped, so `told` holds only what the test itself
    // causes.
    told.clear();
  }
  /// What the level would come to now.
  std::string Outcome() const {
    // One unfinished objective spoils `complete`, while a single one is enough to set `allow` or
    // `force`. With no active objective at all the result is "won".
    bool complete = true, allow = false, force = false;
    for (const auto& objective : ObjectivesController::Objectives()) {
      if (!objective->IsActive()) continue;
      complete = complete && objective->IsComplete();
      allow = allow || objective->AllowToContinue();
      force = force || objective->ForceLevelEnd();
    }
    // "lost" needs `force`: without it an incomplete level simply goes on, and so does a complete
    // one as long as some objective allows it. With it, `complete` alone decides.
    if (!force && (!complete || allow)) return "goes on";
    return complete ? "won" : "lost";
  }
  // Hands the reward straight to the score objective, without any guest or order. The values are
  // matched by position, so the last one is the keys.
  static void Pay(float gold, float likes = 0, int smiles = 0, int matchKeys = 0, int keys = 0) {
    ObjectivesController::ScoreObjective->ApplyOrderReward({gold, likes, smiles, matchKeys, keys});
  }
  // Ten steps of 0.1 make a second. Each frame is followed by state.Update(), since the clock of
  // the time objective stands still when only frames pass.
  void Pass(int seconds) {
    for (int i = 0; i < 10 * seconds; ++i) Frames(1, 0.1), state.Update();
  }
  void OnUpdate(const Objective_Update& event) { told += engine::EnumName(event.Type) + " "; }

  GameState state;
  std::string told;
};

TEST_F(Objectives, TheFirstKindWithAGoalCountsAndGoldComesLast) {
  struct {
    const char* goals;
    ObjectiveType type;
    int goal;
  } cases[] = {{"<score><gold>500</gold><likes>10</likes></score>", Likes, 10},
               {"<score><smiles>4</smiles><keys>3</keys></score>", Smile, 4},
               {"<score><match_keys>2</match_keys><gold>9</gold></score>", MatchKey, 2},
               {"", Gold, 0}};
  // The first row has 500 gold in front of 10 likes and still becomes a Likes level with goal 10,
  // so the order in the XML does not decide.
  for (const auto& one : cases) {
    Play(one.goals);
    EXPECT_EQ(ObjectivesController::ScoreObjective->Type(), one.type);
    EXPECT_EQ(ObjectivesController::ScoreObjective->CurrentGoal(), one.goal);
  }
  // Looks at the objective left by the last row, so the row without goals has to stay at the end
  // of the table.
  EXPECT_TRUE(ObjectivesController::ScoreObjective->IsComplete()) << "without any goal";
}

TEST_F(Objectives, GuestsPayWholePointsOfWhatIsUnlockedAndTellNobody) {
  Play("<score><gold>20</gold></score>");
  // Fractions are cut off, not rounded: 12.9 gold counts as 12 and 0.99 likes as 0. The one smile
  // is lost to the ObjectiveTypeSmile lock of the fixture's configuration, while keys have no lock
  // there.
  Pay(12.9f, 0.99f, 1, 0, 2);
  const IScoreObjective& score = *ObjectivesController::ScoreObjective;
  EXPECT_EQ(score.GoldScore(), 12);
  EXPECT_EQ(score.LikesScore(), 0);
  EXPECT_EQ(score.SmileScore(), 0) << "the player has not come to smiles yet";
  EXPECT_EQ(score.KeysScore(), 2);
  EXPECT_EQ(told, "") << "a level does not end while a guest is paying";
}

TEST_F(Objectives, DecideHowALevelEnds) {
  const auto serve = [](int guests) {
    while (guests-- > 0) EventManager::Fire(Objective_GuestServed{});
  };
  const std::string gold = "<score><gold>10</gold></score><time_limit>60</time_limit>";

  // One guest of two is served, and the full gold then wins without the second. The only entry in
  // `told` stems from the served guest, as paying reports nothing.
  Play(gold + "<guests>2</guests>");
  serve(1);
  EXPECT_EQ(Outcome(), "goes on");
  Pay(10);
  EXPECT_EQ(Outcome(), "won") << "whoever is still to come";
  EXPECT_EQ(told, "Guests ");

  Play(gold + "<guests>2</guests>");
  serve(2);
  EXPECT_EQ(Outcome(), "lost") << "nobody is left who could pay";

  Play(gold);
  Frames(10, 0.1);
  EXPECT_FLOAT_EQ(ObjectivesController::TimeObjective->Time(), 0) << "nobody has updated the controllers";
  // 601 steps come to 60.1 seconds, one step beyond the limit of 60, so small rounding errors in
  // the sum cannot leave the clock just short of it.
  for (int i = 0; i < 601; ++i) Frames(1, 0.1), state.Update();
  EXPECT_EQ(Outcome(), "lost") << "the time is over";
  // The verdict is worked out afresh on each call, so gold that arrives after the time is over
  // still turns "lost" into "won".
  Pay(10);
  EXPECT_EQ(Outcome(), "won");
  ObjectivesController::TimeObjective->AddTime(30);
  told.clear();
  state.Update();
  EXPECT_EQ(told, "") << "there is time again";

  Play(gold + "<limits><no_trash/></limits>");
  Pay(10);
  // Failing twice leaves a single entry: the objective reports its failure once. It also outweighs
  // the gold, which is paid in full.
  ObjectivesController::NoTrash->Failed();
  ObjectivesController::NoTrash->Failed();
  EXPECT_EQ(told, "NoTrash ");
  EXPECT_EQ(Outcome(), "lost");

  // The event names an objective type, here Build, and two calls are needed to fulfil it. Until
  // then the level stays open although the gold is complete.
  Play(gold + "<limits><custom><event>Build</event><count>2</count></custom></limits>");
  Pay(10);
  ObjectivesController::CustomObjective->OnCustomEvent();
  EXPECT_EQ(Outcome(), "goes on") << "while something is being built";
  ObjectivesController::CustomObjective->OnCustomEvent();
  EXPECT_EQ(Outcome(), "won");

  Play(gold + "<limits><custom><event>Party</event><count>2</count></custom></limits>");
  EXPECT_FALSE(ObjectivesController::CustomObjective->IsActive()) << "there is no objective of that name";
}

TEST_F(Objectives, TheClockOfAGentleLevelWaitsAsLongAsGuestsPay) {
  Play("<score><gold>30</gold></score><time_limit>20</time_limit>", "is_gentle='True'");
  // The payments add up to 20 of 30 gold, so the level is never won here. After the limit of 20
  // seconds, 9 seconds without a payment are still tolerated, but 12 are not.
  Pay(10);
  Pass(30);
  EXPECT_EQ(Outcome(), "goes on");
  Pay(10);
  Pass(9);
  EXPECT_EQ(Outcome(), "goes on") << "somebody has paid meanwhile";
  Pass(3);
  EXPECT_EQ(Outcome(), "lost") << "nobody plays any more";
}

TEST_F(Objectives, TheClockWaitsForAWhileForSlowHandsThatSeeTheGoal) {
  struct {
    const char* level;
    int earned;
    // At 21 seconds the limit is over. 40 of 100 gold is just enough for the clock to wait and 39
    // is not; a hard level draws the line no higher than 40.
    const char* outcome;
  } cases[] = {{"", 40, "goes on"}, {"", 39, "lost"}, {"is_hard='True'", 40, "goes on"}};
  for (const auto& one : cases) {
    Play("<score><gold>100</gold></score><time_limit>20</time_limit>", one.level);
    Pay(one.earned);
    Pass(21);
    EXPECT_EQ(Outcome(), one.outcome) << one.level << one.earned;
  }
  // Starts at the limit with 75 of 100 gold, then pays 1 per interval and returns how long the
  // level held out, 60 at most. An interval of 4 seconds means 15 payments, which makes 90 gold,
  // so the goal is not reached and a win cannot end the loop early.
  const auto extraTime = [&](int betweenPayments) {
    Play("<score><gold>100</gold></score><time_limit>20</time_limit>");
    Pay(75);
    Pass(20);
    int seconds = 0;
    for (; Outcome() == "goes on" && seconds < 60; seconds += betweenPayments) Pay(1), Pass(betweenPayments);
    return seconds;
  };
  EXPECT_GE(extraTime(4), 60);
  EXPECT_LT(extraTime(12), 60) << "That is too slow.";
}

TEST_F(Objectives, AWonLevelEarnsCoins) {
  Play("<score><likes>30</likes></score><limits><no_trash/></limits>");
  // The 40 likes bring 80 coins, two each and also for the 10 beyond the goal. Gold brings its own
  // amount though it is no goal here, the 5 keys bring nothing, and the untouched NoTrash adds 25.
  Pay(300, 40, 0, 0, 5);
  auto coins = ObjectivesController::GetEarnedCoins();
  const ObjectivesController::Coins expected = {
      {None, 0},     {Gold, 300},   {Likes, 80},     {Smile, 0},  {Key, 0},  {MatchKey, 0}, {Build, 0},
      {NoExpire, 0}, {NoTrash, 25}, {NoBanished, 0}, {Guests, 0}, {Time, 0}, {AllSmiles, 0}};
  EXPECT_EQ(coins, expected);
  ObjectivesController::Reload();
  EXPECT_EQ(coins[Gold], 300) << "whoever asked keeps the answer";
}

TEST_F(Objectives, AReplacedStateHearsNothingAnyMore) {
  const char* level = "<guests>3</guests><limits><no_expire/></limits>";
  Play(level);
  // Holding the former objective lets the test count its owners after the reload. A count of 1
  // means that neither the old state nor a subscription keeps it alive.
  auto old = ObjectivesController::NoExpired;
  state.Reload();
  TakeComplaints();
  Play(level);
  EXPECT_EQ(old.use_count(), 1);
  // The old objective dies here, before the events are fired. Each event must then show up once in
  // `told`; a second listener would double the entry.
  old = nullptr;
  EventManager::Fire(Objective_OrderExpired{});
  EventManager::Fire(Objective_GuestServed{});
  EXPECT_EQ(told, "NoExpire Guests ");
}

}  // namespace
}  // namespace Corvane
