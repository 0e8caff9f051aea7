/*
 * Fires game events at a level and checks the analytics text that comes out. Order and guest
 * events feed the counters in LevelStats, LevelEnded turns them into analytics events, and a
 * listening service writes those down. Two attempts run on one fixture, so what the first leaves
 * behind matters to the second.
 */
#include "level/flow/level_stats.h"

#include "events/event_manager.h"
#include "events/level_events.h"
#include "platform/firebase.h"
#include "services/analytics/analytics_controller.h"
#include "services/install_services.h"
#include "support/player_test.h"

namespace Corvane {
namespace {

/// Hears of levels as one of the services does.
class Ear : public Analytics {
 public:
  bool IsReady(AnalyticsSink sink) const override { return sink == AnalyticsSink::Facebook; }
  std::string Send(AnalyticsSink sink, const std::string& event, const Parameters& parameters) override {
    if (sink != AnalyticsSink::Facebook) return Ok;
    heard += event;
    // Region, level and names ending in _current are left out, so the expected lines don't depend
    // on them.
    for (const auto& [name, value] : parameters)
      if (name != "region" && name != "level" && !name.ends_with("_current")) heard += " " + name + "=" + value.Text();
    heard += "\n";
    return Ok;
  }
  void SetUserId(AnalyticsSink, const std::string&) override {}
  std::string heard;
};

class LevelStatsTest : public PlayerTest {
 protected:
  // The ear is bound after the standard services to take the place of their Analytics. The likes
  // goal has to be set before the objectives are reloaded.
  LevelStatsTest() {
    InstallServiceBindings(engine->services);
    engine->services.Bind<Analytics>(ear);
    analytics = std::make_unique<AnalyticsController>(*state, engine->services.Share<FirebaseInitializer>());
    LevelInfo& level = *ConfsController::Instance()->FindLevelInfo(LevelId());
    level.scores.likesGoal = 100;
    ObjectivesController::Reload();
    stats = engine::SceneObject::Make("Stats").Add<LevelStats>();
    EventManager::Fire(Level_Started{});
    ear->heard.clear();
  }
  static void Count(Order::State to, int times) {
    while (times-- > 0) EventManager::Fire(Order::StateChange{std::make_shared<Order>(), Order::State::SERVABLE, to});
  }
  // Empties the ear while reading it, so each call returns only what came since the last one.
  std::string Heard() { return std::exchange(ear->heard, {}); }

  std::shared_ptr<Ear> ear = std::make_shared<Ear>();
  std::unique_ptr<AnalyticsController> analytics;
  engine::Ref<LevelStats> stats;
};

TEST_F(LevelStatsTest, TellHowALevelWent) {
  Count(Order::State::COMPLETE, 3);
  Count(Order::State::EXPIRED, 1);
  Count(Order::State::IN_SERVICE, 1);
  EventManager::Fire(Game_GuestLeaveFromReception{false});
  // Both guests count as left, but only one of the two flags makes a banished guest.
  EventManager::Fire(Game_GuestLeaveFromReception{true});
  EXPECT_EQ(stats->GetBubblesOnLevel(Order::Speed::FAST), 3);
  EXPECT_EQ(stats->LeavedGuestsCount(), 2);
  // 85 likes against the goal of 100 give goal_percent=0.85.
  ObjectivesController::ScoreObjective->ApplyOrderReward({30, 85});
  ObjectivesController::NoTrash->Failed();
  LevelStats::LevelEnded(false, false, false);
  EXPECT_EQ(Heard(),
            "level_lose attempt=1 timeleft=0 goal_percent=0.85 second_chance=0 lose_condition=trash\n"
            "level_boosters result=lose\n"
            "level_orders fast_orders=3 expired_orders=1 result=lose banished_guest=1\n"
            "level_scores result=lose scores_gold=30 scores_likes=85 scores_smiles=0 scores_matches=0 scores_keys=0\n");
  EXPECT_EQ(stats->ExpiredOrdersCount(), 1) << "whoever hears of the level's end may ask";

  Progress().LoseLevel();
  // The start clears the order counters but not the score, so the second attempt still reports
  // 0.85.
  EventManager::Fire(Level_Started{});
  EXPECT_EQ(stats->ExpiredOrdersCount(), 0);
  EXPECT_EQ(Heard(), "level_start attempt=2\n");
  LevelStats::LevelEnded(false, true, false);
  EXPECT_TRUE(Heard().starts_with("level_quit attempt=2 timeleft=0 goal_percent=0.85 second_chance=0\n"));
}

}  // namespace
}  // namespace Corvane
