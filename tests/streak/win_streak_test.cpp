/*
 * Follows a win streak from its configuration through play to its payout. The first two tests
 * check the plain data; the others run the controller in a small player world, where firing the
 * prepare and end events plays a level and setting the clock before an update lets time pass. A
 * win can make a streak available, StartStreak begins it, and it ends as won, lost or out of time,
 * after which its reward is collected once. A restart builds the world anew, so the offers have to
 * be added again.
 */
#include "events/event_manager.h"
#include "events/level_events.h"
#include "events/system_events.h"
#include "game_types.h"
#include "level/guests/guest.h"
#include "level/guests/in_a_hurry.h"
#include "level/orders/perform_order.h"
#include "rewards/chests/chapter_chest_controller.h"
#include "support/player_test.h"
#include "support/quiet_test.h"

namespace Corvane {

TEST(WinStreakConfig, CountsTheLastMilestoneAndRewardReached) {
  WinStreakConfig config;
  // Neither list is sorted by level, so the lookups must not depend on the order in the XML.
  config.Load(
      Xml("<s initial_orders='1'><level_rewards><reward level='8'><coins>8</coins></reward>"
          "<reward level='3'><coins>3</coins></reward><reward level='5'><coins>5</coins></reward></level_rewards>"
          "<milestones><milestone level='7' orders='3'/><milestone level='4' orders='2'/></milestones></s>"));
  struct {
    // At level 6 the last reward reached is that of level 5 and the last milestone that of level
    // 4, with 2 orders. Milestones are indexed by level, not by place in the XML: level 7 is
    // written first but has index 1. Level 2 comes before all of them, which leaves the initial
    // order, no reward and index -1.
    int level, orders, reward, milestone;
    bool isMilestone;
  } cases[] = {{2, 1, 0, -1, false}, {4, 2, 3, 0, true}, {6, 2, 5, 0, false}, {7, 3, 5, 1, true}, {9, 3, 8, 1, false}};
  for (const auto& [level, orders, coins, milestone, isMilestone] : cases) {
    EXPECT_EQ(config.GetOrdersCount(level), orders) << level;
    const RewardContent* reward = config.TryGetLevelReward(level);
    EXPECT_EQ(reward ? reward->Coins() : 0, coins) << level;
    EXPECT_EQ(config.GetMilestoneIndex(level), milestone) << level;
    EXPECT_EQ(config.IsMilestoneLevel(level), isMilestone) << level;
  }
}

TEST(WinStreakState, ComesBackAsItWasSaved) {
  auto config = std::make_shared<WinStreakConfig>();
  config->endLevel = 7;
  config->winReward.content["coins"] = 5;
  // 2^32 seconds do not fit into 32 bits, so a start date cut to that size on its way through the
  // save would show.
  WinStreakState state{LevelId(0, 1, 4), config, StreakState::Lose, engine::UtcTime(std::chrono::seconds(1LL << 32))};
  state.levelTutorShown = true;
  const Xml saved, again;
  state.Save(saved);
  WinStreakState loaded;
  loaded.Load(saved).Save(again);
  // Comparing the two written forms also covers saved fields that have no expectation of their own
  // here.
  EXPECT_EQ(Written(again), Written(saved));
  EXPECT_EQ(loaded.streakStartDate, state.streakStartDate) << "also after 2038";
  EXPECT_EQ(loaded.activeStreakConfig->winReward.Coins(), 5);
  // A state number that the enumeration does not know is read as Inactive.
  EXPECT_EQ(WinStreakState().Load(Xml("<e state='99'/>")).currentStreakState, StreakState::Inactive);
}

/// The first hotel offers a streak from its second to its fourth level, and another one at its third.
class WinStreakTest : public PlayerTest {
 protected:
  WinStreakTest() { Offer(); }

  // Changes the configuration of the running world only. It must follow each Restart, which makes
  // a new ConfsController without these streaks.
  void Offer() {
    auto& streaks = ConfsController::Instance()->regions[0].locations[0].winStreakConfigs;
    streaks.emplace_back().Load(
        Xml("<s start_level='1' end_level='3' time_mins='60' initial_orders='1'><level_rewards><reward "
            "level='2'><coins>20</coins></reward>"
            "</level_rewards><win_reward><coins>100</coins></win_reward><lose_reward><coins>7</coins></lose_reward>"
            "<milestones><milestone level='2'/></milestones></s>"));
    streaks.emplace_back().Load(Xml("<s start_level='2' end_level='9' time_mins='60'/>"));
  }
  void ComeBack() {
    Restart();
    Offer();
  }
  static void Play(bool win) {
    EventManager::Fire(Level_Prepare{});
    // Progress moves on before the end is announced, so whoever hears Level_End already finds the
    // next level as the current one.
    if (win) Progress().CompleteLevel();
    EventManager::Fire(Level_End{win, false});
  }
  void BeginStreak() {
    Play(true);
    Streak().StartStreak();
    ASSERT_EQ(Streak().CurrentState(), StreakState::InProgress);
  }
  static WinStreakController& Streak() { return *WinStreakController::Instance(); }
  /// What the chest of the ended streak pays.
  static int Collect() {
    const int coins = Balance().Coins();
    Streak().ApplyEndedStreakReward();
    // The second call must pay nothing; if it did, the amount returned here would be too large.
    Streak().ApplyEndedStreakReward();
    EXPECT_EQ(Streak().CurrentState(), StreakState::Inactive);
    return Balance().Coins() - coins;
  }
};

TEST_F(WinStreakTest, PaysEachWinAndAChestAtTheEnd) {
  EXPECT_FALSE(Streak().IsStreakStartAvailable());
  Play(true);
  ComeBack();
  EXPECT_TRUE(Streak().IsStreakStartAvailable()) << "the player may have left in between";
  Streak().StartStreak();
  EXPECT_FALSE(Streak().IsStreakStartAvailable());

  // Called before the coins are counted, so that whatever the chapter chest pays stays out of the
  // sums below.
  ChapterChestController::Instance()->GainReward();
  const int coins = Balance().Coins();
  // This win leads to level 2, which pays 20 and is the milestone. The next leads to level 3,
  // where the reward of level 2 is still the last one reached, so 20 more are paid; 3 is also the
  // end level, so the streak is won.
  Play(true);
  EXPECT_EQ(Balance().Coins(), coins + 20);
  EXPECT_TRUE(Streak().IsMilestoneLevel());
  EXPECT_FALSE(Streak().IsRewardAvailable());
  Play(true);
  EXPECT_EQ(Balance().Coins(), coins + 40);
  ComeBack();
  EXPECT_EQ(Streak().CurrentState(), StreakState::Win);
  EXPECT_EQ(Collect(), 100);
}

TEST_F(WinStreakTest, EndsWithALostLevelOrItsTime) {
  BeginStreak();
  Play(false);
  EXPECT_EQ(Streak().CurrentState(), StreakState::Lose);
  EXPECT_EQ(Collect(), 7);

  Play(true);
  // The streak starts a day ahead and the clock then returns to noon, which puts the start into
  // the future. The update moves the start back to the present: 3600 seconds are left, the streak
  // still runs at 3600 and is over at 3601.
  Noon(86400);
  Streak().StartStreak();
  Noon(0);
  state->Update();
  EXPECT_EQ(Streak().StreakTimeLeft().Sec(), 3600) << "the clock was set back";
  Noon(3600);
  state->Update();
  EXPECT_EQ(Streak().CurrentState(), StreakState::InProgress);
  Noon(3601);
  state->Update();
  EXPECT_EQ(Streak().CurrentState(), StreakState::TimeOver);
  EXPECT_TRUE(Streak().StreakTimeLeft().IsZero());
}

TEST_F(WinStreakTest, LosesALevelThatTheProgramDidNotSeeToItsEnd) {
  BeginStreak();
  // A prepare without an end is what remains when the program closes in the middle of a level; the
  // restart counts it as lost.
  EventManager::Fire(Level_Prepare{});
  ComeBack();
  EXPECT_EQ(Streak().CurrentState(), StreakState::Lose);
  EXPECT_EQ(Collect(), 7);
  Play(true);
  Streak().StartStreak();
  ComeBack();
  EXPECT_EQ(Streak().CurrentState(), StreakState::InProgress) << "the next streak knows nothing of that level";
}

TEST_F(WinStreakTest, ForgetsOneThatWasSavedInPart) {
  // One save has a start level but no streak, the other a streak without its content or start
  // level. Neither may come alive once the loading screen is shown, nor keep a new streak from
  // beginning.
  for (const char* saved :
       {"<e><streak_start_level region='0' location='0' level='1'/></e>", "<e><active_streak/></e>"}) {
    Streak().Load(Xml(saved));
    EventManager::Fire(LoadingScreenAction{LoadingScreenAction::Subject::Shown});
    EXPECT_EQ(Streak().CurrentState(), StreakState::Inactive);
  }
  BeginStreak();
}

TEST_F(WinStreakTest, PausesWhileThePlayerIsInAnotherHotel) {
  BeginStreak();
  const auto moveTo = [](int location) {
    Progress().SetCurrentLocation(0, location, true);
    // The controller looks at the current hotel again when the loading screen is shown; without
    // this event the move would go unnoticed.
    EventManager::Fire(LoadingScreenAction{LoadingScreenAction::Subject::Shown});
  };
  moveTo(1);
  // A level lost in the other hotel must not end the streak that waits in the first.
  Play(false);
  EXPECT_EQ(Streak().CurrentState(), StreakState::Inactive);
  EXPECT_FALSE(Streak().IsStreakStartAvailable());
  moveTo(0);
  EXPECT_EQ(Streak().CurrentState(), StreakState::InProgress);
}

TEST_F(WinStreakTest, TurnsAsManyOrdersGoldenAsThereAreToBe) {
  RegisterGameTypes(engine->types);
  File("cake.xml", "<CustomRoutineOrder icon='items/cake'/>");
  File("secret.xml", "<CustomRoutineOrder/>");
  // Sends in one guest and tells whether the order turned golden. The order has to be set before
  // the event that announces it, and the guest is put away afterwards so that it is not among
  // those present when the next one comes.
  const auto turnsGolden = [&](const char* wish, bool late = false) {
    Guest& guest = engine::SceneObject::Make("Guest").Add<Guest>();
    if (late) guest.Object().Add<InAHurry>();
    guest.order = engine->assets.Load<OrderAsset>(wish)->CreateOrder(guest);
    EventManager::Fire(PerformOrder::OrderAssigned{guest.order});
    guest.Object().SetActive(false);
    return guest.order->IsGolden();
  };
  BeginStreak();
  EventManager::Fire(Level_Prepare{});
  ObjectivesController::ScoreObjective->SetGoldScore(1000);
  EXPECT_FALSE(turnsGolden("secret")) << "it has no bubble that could shine";
  EXPECT_FALSE(turnsGolden("cake", true)) << "who is late cannot wait";
  // The streak stands at level 1, before its milestone, so the initial count of one golden order
  // holds. The two refusals above did not use it up; this order does, and the next stays plain.
  EXPECT_TRUE(turnsGolden("cake")) << "nobody else will come";
  EXPECT_FALSE(turnsGolden("cake")) << "there was one";
  EventManager::Fire(Level_End{false, false});
  EXPECT_FALSE(turnsGolden("cake"));
}

}  // namespace Corvane
