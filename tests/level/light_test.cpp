/*
 * Checks how day turns to evening over a level and back to day before the next. A hotel with one
 * wall, two lamps and one window is begun with a limit of 100 seconds, so seconds on the level's
 * clock read as percent. The tests then move that clock or fire level events, and compare
 * DayNight, which runs from 0 by day to 1 in the evening, with the colours and sprites in the
 * scene.
 */
#include <set>

#include "level/level_test.h"
#include "level/light/day_night_cycler.h"

namespace Corvane {
namespace {

struct Light : LevelTest {
  /// A level of 100 seconds in a hotel with one wall and one window.
  void Begin() {
    LevelTest::Begin("<score><gold>5000</gold></score><time_limit>100</time_limit>", R"(
      <DayNightCycler spriteSwapRoot="Hall"><tintGroups>
        <TintGroup tag="walls" night="#000000"/><TintGroup tag="lamps" day="#ffffff00" randomOffsetRange="0.3"/>
      </tintGroups></DayNightCycler>
      <object name="Hall" tag="walls"><object name="Wall"><SpriteRenderer/></object>
        <object name="Lamps" tag="lamps"><object><SpriteRenderer/></object><object><SpriteRenderer/></object></object>
      </object>
      <object name="Window"><SpriteRenderer/><SpriteSwapperBlock enabled="false"/></object>
      <object name="Party"><PartyLights/><object name="String"/></object>)");
    // The block is declared disabled so that the renderer holds the day picture before the block
    // is switched on and given the night one. The tests tell the two apart by address.
    Picture("Window").SetSprite(&day);
    SpriteSwapperBlock& block = *Picture("Window").Get<SpriteSwapperBlock>();
    block.SetEnabled(true);
    block.SetSprite(&night);
  }
  engine::SpriteRenderer& Picture(const char* path) {
    // Paths start at the object that carries the cycler, which is the More object that
    // LevelTest::Begin wraps around the addition.
    return *Cycler().Object().Find(path)->Get<engine::SpriteRenderer>();
  }
  static DayNightCycler& Cycler() { return *DayNightCycler::Instance(); }
  void PlayUntil(float seconds) {
    // Waits for the level's clock and not for a span of time, so calls with rising seconds follow
    // one another without adding up.
    EXPECT_TRUE(Until([&] { return ObjectivesController::TimeObjective->Time() >= seconds; }, 100));
  }

  engine::Sprite day{"day", {10, 10}}, night{"night", {10, 10}};
};

TEST_F(Light, FallsWithTheLevelsClockInStepsTooSmallToBeSeen) {
  Begin();
  PlayUntil(62.5f);
  EXPECT_TRUE(Cycler().IsDay());
  EXPECT_EQ(Cycler().DayNight(), 0);
  EXPECT_EQ(Picture("Window").Sprite(), &day);
  EXPECT_EQ(Picture("Window").SharedMaterial(), nullptr);

  // Sampling every 0.1 seconds from 63 to 81 gives about 180 looks at the wall, enough to meet
  // each shade. A set keeps equal ones once, so its size is the number of steps plus one, for the
  // shade before the first step.
  std::set<float> shades;
  bool lampsDiffer = false;
  for (float second = 63; second < 81; second += 0.1f) {
    PlayUntil(second);
    shades.insert(Picture("Hall/Wall").color.r);
    const auto lamps = Cycler().Object().Find("Hall/Lamps")->AllInChildren<engine::SpriteRenderer>();
    lampsDiffer = lampsDiffer || lamps[0]->color.a != lamps[1]->color.a;
    // Halfway through dusk the window carries a material whose second picture is the night sprite.
    // Before and after dusk it has no material, just a plain sprite.
    if (second > 71.4f && second < 71.5f) {
      EXPECT_NEAR(Cycler().DayNight(), 0.5f, 0.02f);
      EXPECT_FALSE(Cycler().IsDay());
      ASSERT_TRUE(Picture("Window").SharedMaterial());
      EXPECT_EQ(Picture("Window").SharedMaterial()->second, &night);
    }
  }
  EXPECT_EQ(shades.size(), size_t(DayNightCycler::Steps) + 1);
  EXPECT_TRUE(lampsDiffer);
  EXPECT_EQ(Cycler().DayNight(), 1);
  EXPECT_EQ(Picture("Hall/Wall").color.r, 0);
  EXPECT_EQ(Picture("Window").Sprite(), &night);
  EXPECT_EQ(Picture("Window").SharedMaterial(), nullptr);
}

TEST_F(Light, EveningComesWithAWonLevelAndPartyLightsWithItsCheers) {
  Begin();
  EventManager::Fire(Level_Prepare{});
  const engine::SceneObject& lights = *Cycler().Object().Find("Party/String");
  // The lost closing goes first, while DayNight is still 0; after the won one it stands at 1.
  for (const bool won : {false, true}) {
    EventManager::Fire(Level_Closing{won});
    Wait(5);
    EXPECT_EQ(Cycler().DayNight(), won ? 1 : 0);
    EXPECT_FALSE(lights.Active()) << "They would hang behind wishes.";
  }
  EventManager::Fire(Level_Applause{});
  Wait(1);
  EXPECT_TRUE(lights.Active());
  EventManager::Fire(Level_Prepare{});
  EXPECT_FALSE(lights.Active());
}

TEST_F(Light, WaitsForAClockThatWasTurnedBackAndDawnsGentlyBeforeTheNextLevel) {
  Begin();
  PlayUntil(85);
  ObjectivesController::TimeObjective->AddTime(40);
  Wait(3);
  EXPECT_EQ(Cycler().DayNight(), 1);

  Reset();
  Wait(3);
  EXPECT_EQ(Cycler().DayNight(), 1) << "the menu keeps the evening";
  EventManager::Fire(Level_Prepare{});
  // Each frame must bring more light, but less than 0.05 of the whole, so dawn takes more than 20
  // frames of 0.05 seconds. The strict fall also ends the loop: if dawn stood still, the assertion
  // would leave the test.
  for (float last = 1; last > 0; last = Cycler().DayNight()) {
    Frames(1, 0.05);
    ASSERT_LT(Cycler().DayNight(), last);
    ASSERT_GT(Cycler().DayNight(), last - 0.05f);
  }
}

TEST_F(Light, StaysWithALevelThatIsPlayedByLamplight) {
  Begin();
  Cycler().BringEvening();
  // At 10 seconds the clock alone would still mean day, as the first test finds day even at 62.5.
  PlayUntil(10);
  EXPECT_EQ(Cycler().DayNight(), 1);
}

}  // namespace
}  // namespace Corvane
