/*
 * Builds a small player's world on a fresh engine: a configuration written as XML, a clock that
 * stands still and a game state with its controllers. Restart saves and destroys the present
 * state, then makes a new one that reads the save back, so it serves both to begin a test and to
 * see what survives a launch. The accessors go through static instances and thus reach the
 * controllers of the newest state; references taken before a restart have to be taken anew.
 */
#pragma once

#include <memory>
#include <string>

#include "boosters/boosters_controller.h"
#include "boosters/buffs/buff_controller.h"
#include "configuration/confs_controller.h"
#include "level/objectives/objectives_controller.h"
#include "level/second_chance/second_chance_controller.h"
#include "player/lives/lives_controller.h"
#include "player/money/balance_controller.h"
#include "player/progress/progress_controller.h"
#include "rewards/chests/chapter_chest_controller.h"
#include "rewards/daily_bonus/daily_bonus_controller.h"
#include "rewards/player_return/player_return_controller.h"
#include "save/game_state.h"
#include "services/time/time_controller.h"
#include "streak/win_streak_controller.h"
#include "support/engine_test.h"
#include "values/game_answers.h"
#include "windows/pause_controller.h"

namespace Corvane {

/// A player of a small world: the hotel "Pier" with two levels before its last chapter, then "Dune", and "Lodge" in
/// another region. The wall clock stands at noon unless a test moves it.
class PlayerTest : public engine::EngineTest {
 protected:
  PlayerTest() {
    // Written before the first Restart, whose controllers read it. Tests address hotels by their
    // order here, counted from zero: Pier is region 0, location 0, Dune is region 0, location 1,
    // and Lodge is region 1, location 0. Changing the order or the amounts changes what tests
    // built on this fixture expect.
    File("Configs/Confs.xml", R"(<root><progress>
      <region name="Coast">
        <location name="Pier" coins_income="60" exchange_rate="200"><chapters>
          <chapter><levels><level><time_limit>60</time_limit><limits><no_trash/></limits></level><level/></levels>
            <rewards><reward level="1"><coins>50</coins></reward><reward level="2"><crystals>2</crystals><rocket>1</rocket></reward></rewards></chapter>
          <chapter cycled="True"><levels><level/></levels></chapter>
        </chapters></location>
        <location name="Dune"><chapters><chapter cycled="True"><levels><level/></levels></chapter></chapters></location>
      </region>
      <region name="Hills">
        <location name="Lodge"><chapters><chapter cycled="True"><levels><level/></levels></chapter></chapters></location>
      </region></progress>
      <locks><lock name="MainMenu" level="1"/><lock name="Rocket" level="2"/><lock name="PlayerReturn" region="1" level="2"/></locks>
      <daily_bonus><reward><coins>10</coins></reward><reward><coins>20</coins></reward><reward><crystals>3</crystals></reward></daily_bonus>
      <player_return additional_missing_time="1">
        <player name="Bustler" missing_time="2" level_min="1-0-2">
          <base_reward><coins>10</coins></base_reward><main_reward><coins>100</coins></main_reward></player>
        <player name="Unstable" missing_time="4" level_min="1-0-5">
          <base_reward><coins>20</coins></base_reward><main_reward><coins>200</coins></main_reward></player>
        <player name="Mysterio" missing_time="6" level_min="1-0-8">
          <base_reward><coins>30</coins></base_reward><main_reward><coins>300</coins></main_reward></player>
        <ghost missing_time="10">
          <base_reward><coins>40</coins></base_reward><main_reward><coins>400</coins></main_reward></ghost>
      </player_return>
      <second_chance>
        <price_base><crystals>10</crystals></price_base>
        <price_progression_add><crystals>5</crystals></price_progression_add>
        <offers>
          <offer objective_type="Time" fail_num="1"><add_time amount="30"/></offer>
          <offer objective_type="Time" fail_num="2"><add_time amount="45"/><use_booster name="Rocket"/></offer>
          <offer objective_type="NoTrash, NoExpire"><forgive_mistakes/></offer>
        </offers>
      </second_chance></root>)");
    // Set before the state is built, so that its controllers find noon from their first moment on.
    Noon(0);
    Restart();
  }
  ~PlayerTest() override {
    // The state goes first, while the engine still lives; the base class destroys the engine only
    // after this destructor.
    state.reset();
    // The answers are global, so they return to their defaults lest the next test inherit them.
    GameAnswers::Get() = GameAnswers();
  }

  /// The player ends the game and comes back.
  void Restart() {
    // The first call comes from the constructor, when there is nothing to save yet. Later ones
    // save at once, since changes not yet written would be lost with the state.
    if (state) state->SaveInstant();
    // The old controllers go before new ones are made, because both would be reached through the
    // same static instances.
    state.reset();
    state = std::make_unique<GameState>(std::vector<GameState::Entry>{
        Made<BalanceController>("balance"), Made<BoostersController>("boosters"), Made<ConfsController>("confs"),
        Made<LivesController>("lives"), Made<ProgressController>("progress"),
        Made<ChapterChestController>("chapter_chest"), Made<TimeController>("time"),
        Made<ObjectivesController>("objectives"), Made<BuffController>("buffs"),
        Made<DailyBonusController>("daily_bonus"), Made<SecondChanceController>("second_chance"),
        Made<WinStreakController>("win_streak"), Made<PauseController>("pause"),
        Made<PlayerReturnController>("player_return")});
    state->Reload();
    // This also drops complaints from before the restart, so a test that expects some has to take
    // them earlier.
    TakeComplaints();  // The configuration is a small one.
    state->Update();
    state->SaveInstant();  // Each launch is remembered.
  }
  // No controller is made here: the entry carries a factory, which is given the owning state when
  // it is called.
  template <class T>
  static GameState::Entry Made(const char* key) {
    return {key, [](GameState& owner) { return std::make_shared<T>(owner); }};
  }
  // Counts from noon of one fixed day, not from the present moment: Noon(3600) is one o'clock, and
  // Noon(0) after it turns the clock back. Controllers that look at the time in their update
  // notice the change only when the state is updated.
  void Noon(int secondsLater) {
    engine->clock.Simulate(std::chrono::sys_days(std::chrono::year(2024) / 5 / 14) + std::chrono::hours(12) +
                           std::chrono::seconds(secondsLater));
  }
  // Moves progress on without firing the events of a level, so listeners to those events hear
  // nothing of these wins.
  void Win(int levels) {
    while (levels-- > 0) Progress().CompleteLevel();
    // Cleared so that what follows does not take the player for one who has just left a won level.
    Progress().levelJustCompleted.Set(false);
  }

  // Like the accessors below, this follows the instance pointer unchecked, so it may be called
  // only while a state exists.
  static ProgressController& Progress() { return *ProgressController::Instance(); }
  static BalanceController& Balance() { return *BalanceController::Instance(); }
  static LivesController& Lives() { return *LivesController::Instance(); }
  static BoostersController& Boosters() { return *BoostersController::Instance(); }
  static ChapterChestController& Chest() { return *ChapterChestController::Instance(); }
  static DailyBonusController& Bonus() { return *DailyBonusController::Instance(); }
  static BuffController& Buffs() { return *BuffController::Instance(); }

  // No starter drives it in this fixture, so a test that wants time to count sets the clock and
  // then calls Update itself.
  std::unique_ptr<GameState> state;
};

}  // namespace Corvane
