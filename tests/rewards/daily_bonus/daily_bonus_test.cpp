/*
 * Opens the game at chosen hours and checks which daily gift it offers, when a missed day or a
 * changed clock matters, and how often readiness is announced. Open moves the clock, restarts and
 * takes the gift twice; the tests compare the tier it returns.
 */
#include "events/event_manager.h"
#include "support/player_test.h"

namespace Corvane {
namespace {

/// Three gifts, and the last one again and again.
class DailyBonusTest : public PlayerTest {
 protected:
  /// The game is opened at that hour, counted from the first noon. What it gives is the place of the gift, or -1.
  int Open(int hours) {
    Noon(hours * 3600);
    Restart();
    const int tier = Bonus().RewardTier();
    const ProgressRewardInfo* gift = Bonus().GainBonus(tier);
    EXPECT_EQ(Bonus().GainBonus(tier), nullptr) << "a second tap";
    return gift ? tier : -1;
  }
};

// Hours count from noon, so midnight falls at 12: hour 11 is still the first day and 13 the
// second. Hour 112 is two days after the gift of hour 64, so the row starts over. Going back two
// days gives nothing, while going back from 900 to 200 carries on with the next gift.
TEST_F(DailyBonusTest, ClimbsDayByDay) {
  const struct {
    const char* what;
    int hours, gift;
  } days[] = {{"the first day", 0, 0},        {"later that day", 11, -1},
              {"after midnight", 13, 1},      {"set back over midnight", 11, -1},
              {"and forward again", 14, -1},  {"the third day", 40, 2},
              {"the last gift again", 64, 2}, {"a day was missed", 112, 0},
              {"the next day", 136, 1},       {"set back by two days", 88, -1},
              {"a month later", 900, 0},      {"set back by weeks", 200, 1}};
  for (const auto& [what, hours, gift] : days) EXPECT_EQ(Open(hours), gift) << what;
}

TEST_F(DailyBonusTest, GoesByThePlayersOwnDays) {
  const auto evening = std::chrono::sys_days(std::chrono::year(2024) / 5 / 14) + std::chrono::hours(20);
  EXPECT_EQ(Open(0), 0);
  // 20:00 UTC is 23:00 for a player three hours ahead, still the day of the gift, but 01:00 of the
  // next day at five hours ahead.
  engine->clock.Simulate(evening, 3 * 3600);
  EXPECT_FALSE(Bonus().IsBonusAvailable());
  engine->clock.Simulate(evening, 5 * 3600);
  EXPECT_TRUE(Bonus().IsBonusAvailable()) << "it is tomorrow where the player is";
}

TEST_F(DailyBonusTest, TellsOnceThatAGiftIsReady) {
  struct Ear {
    void Hear(const DailyBonus::Ready&) { ++heard; }
    int heard = 0;
  } ear;
  EventManager::Subscribe(&ear, &Ear::Hear);
  Restart();
  state->Update();
  EXPECT_EQ(ear.heard, 1);
  Bonus().GainBonus(0);
  state->Update();
  EXPECT_EQ(ear.heard, 1);
  Noon(13 * 3600);
  state->Update();
  state->Update();
  EXPECT_EQ(ear.heard, 2);
  // The listener lives on this test's stack and must be dropped before it goes.
  EventManager::Drop(&ear);
}

}  // namespace
}  // namespace Corvane
