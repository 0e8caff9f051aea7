/*
 * Simulates players who leave at some level and come back days later, and checks who is welcomed,
 * with how much, and when the chest follows. Leave and Open set level and day, Confirm takes the
 * waiting reward and Play ends a level. The order is always the same: a present first, then three
 * wins, then the chest.
 */
#include "events/event_manager.h"
#include "events/level_events.h"
#include "rewards/player_return/player_return_controller.h"
#include "support/player_test.h"

namespace Corvane {
namespace {

using enum ReturnedPlayerType;

/// Players are missed from the lodge's third level on.
class PlayerReturnTest : public PlayerTest {
 protected:
  void Restart() {
    PlayerTest::Restart();
    Progress().levelJustCompleted.Set(false);
  }
  /// The game is opened on that day, counted from the first one.
  void Open(double day) {
    // Fractions of a day count: 2.9 days become 250560 seconds, just short of a limit of three.
    Noon(int(day * 86400));
    Restart();
  }
  /// Somebody had come there before leaving.
  void Leave(double day, int level) {
    // The second opening is needed because the level is set after the first: it lets the game
    // start on that day with the level already reached.
    Open(day);
    Progress().DebugSetLevel({1, 0, level});
    Open(day);
  }
  static void Play(bool win) {
    if (win) Progress().CompleteLevel();
    EventManager::Fire(Level_End{win, false});
    Progress().levelJustCompleted.Set(false);
  }
  // Returns only the coins gained, so the rows need not know the balance.
  static int Confirm() {
    const int before = Balance().Coins();
    Returned().OnRewardConfirmed();
    return Balance().Coins() - before;
  }
  static PlayerReturnController& Returned() { return *PlayerReturnController::Instance(); }
};

TEST_F(PlayerReturnTest, WelcomesByHowFarAndHowLong) {
  // Level and absence decide together. The limit is 3 days at levels 2 and 4, 5 days at level 5;
  // there 5 days bring 20 coins and 15 bring 40. The chest is ten times the present.
  const struct {
    int level;
    double days;
    ReturnedPlayerType type;
    int present, chest;  ///< None when the player is not welcomed.
  } players[] = {{1, 90, None, 0, 0},          {2, 2.9, Bustler, 0, 0},    {2, 3, Bustler, 10, 100},
                 {4, 90, Bustler, 10, 100},    {5, 4.9, Unstable, 0, 0},   {5, 5, Unstable, 20, 200},
                 {5, 14.9, Unstable, 20, 200}, {5, 15, Unstable, 40, 400}, {8, 7, Mysterio, 30, 300},
                 {20, 17, Mysterio, 40, 400}};
  double today = 0;
  for (const auto& [level, days, type, present, chest] : players) {
    SCOPED_TRACE(fmt::format("level {}, {} days", level, days));
    Leave(today, level);
    Open(today += days);
    EXPECT_EQ(Returned().PlayerType(), type);
    ASSERT_EQ(Returned().IsRewardAwailable(), present > 0);
    // One player goes through all rows on a running calendar. A single day between rows is below
    // every limit, so Leave does not count as a return.
    today += 1;
    if (!present) continue;
    EXPECT_EQ(Confirm(), present);
    for (int wins = 0; wins < 3; ++wins) {
      EXPECT_FALSE(Returned().IsRewardAwailable());
      Play(true);
    }
    EXPECT_TRUE(Returned().IsRewardAwailable());
    // The three wins take a player from level 4 past level 5, where Unstable begins, yet the chest
    // is still the 100 of a Bustler.
    EXPECT_EQ(Confirm(), chest) << "that of whom the player was";
    EXPECT_FALSE(Returned().IsRewardAwailable() || Returned().IsGhost() || Returned().Wins());
  }
}

TEST_F(PlayerReturnTest, GoesOnAfterEveryRestart) {
  Leave(0, 5);
  for (const double day : {15.0, 15.0, 16.0}) {
    Open(day);
    EXPECT_TRUE(Returned().IsRewardAwailable()) << "the present still waits";
  }
  // Still the amount for 15 days away, although the game was last opened only a day before.
  EXPECT_EQ(Confirm(), 40);
  // The lost level neither counts nor resets anything: four levels give three wins.
  for (const bool win : {true, false, true, true}) {
    EXPECT_FALSE(Returned().IsRewardAwailable());
    Play(win);
    Restart();
  }
  EXPECT_EQ(Returned().Wins(), 3);
  EXPECT_TRUE(Returned().IsRewardAwailable());
  EXPECT_EQ(Confirm(), 400);
  // Day 20 is four days after the chest was taken on day 16, too short. Counted from day 0 it
  // would have been enough.
  Open(20);
  EXPECT_FALSE(Returned().IsRewardAwailable()) << "counted from the chest on";
  Open(27);
  EXPECT_TRUE(Returned().IsRewardAwailable());
}

TEST_F(PlayerReturnTest, MissesNobodyWhoWasNotFarEnoughBefore) {
  Leave(0, 1);
  Open(30);
  // The win makes the player a Bustler after the return, but the level before leaving is what
  // decides.
  Win(1);
  EXPECT_EQ(Returned().PlayerType(), Bustler);
  EXPECT_FALSE(Returned().IsRewardAwailable());
}

TEST_F(PlayerReturnTest, ForgivesClocksThatAreSetBack) {
  Leave(0, 2);
  Open(100);
  Confirm();
  for (int wins = 0; wins < 3; ++wins) Play(true);
  Open(50);
  EXPECT_TRUE(Returned().IsRewardAwailable()) << "the chest was earned";
  Confirm();
  Open(1);
  EXPECT_FALSE(Returned().IsRewardAwailable());
  // Five days after the opening on day 1. Were the later days 50 or 100 still the measure, nobody
  // would be missed for a long time.
  Open(6);
  EXPECT_TRUE(Returned().IsRewardAwailable()) << "counted by the clock as it is now";
}

}  // namespace
}  // namespace Corvane
