/*
 * Times frames of a hotel level that a bot plays: with the bot alone, with a crowd added, and with
 * that crowd drawn. PlayedLevel starts a game from a hotel's save and script and runs it until a
 * level is being played; Fill, which needs that level, then adds the crowd. Time moves only
 * through the fixed steps of 1/60 second that the code asks for, so a round stands for the same
 * stretch of game time on a fast or a slow machine.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <cstdlib>

#include "engine/scene/template.h"
#include "engine/tree/behavior_tree.h"
#include "engine/tree/tree_asset.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest_asset.h"
#include "level/hud/guest_bubble.h"
#include "level/light/day_night_cycler.h"
#include "support/as_picture.h"
#include "support/played_game.h"

namespace Corvane {

namespace {

struct Hotel {
  const char *save, *guests;  ///< What is saved of a player who has just arrived there.
  int lastLevel;
};

constexpr Hotel Seaside{"", "guests/anyone", 12};
// The player stands in region 1 at level 0, while region 0 keeps level 12, the same number as
// Seaside's last level.
constexpr Hotel Alps{R"(<root version="17"><balance cryst="4"/><progress region="1" location="0" level="0">
    <region region="0" location="0" level="12" name="Coast" coins="0">
      <location region="0" location="0" level="12" name="Seaside"/></region>
    <region region="1" location="0" level="0" name="Mountains" coins="500">
      <location region="1" location="0" level="0" name="Alps"/></region></progress></root>)",
                     "hotels/Alps/guests", 10};

/// The last level of a hotel, which the bot plays.
struct PlayedLevel : PlayedGame {
  // Alps gives the script "bot level=10 levels=100000 reaction=0.7". Here hotel is the parameter,
  // as the base is built before the member of that name is bound.
  explicit PlayedLevel(const Hotel& hotel = Seaside)
      : PlayedGame(fmt::format("bot level={} levels=100000 reaction=0.7\n", hotel.lastLevel), hotel.save),
        hotel(hotel) {
    // The outcome is not looked at here, so each benchmark asks Playing() itself before it goes
    // on.
    Until(&LevelController::Playing);
  }

  /// Thirty more guests walk about, each with a wish in its bubble, and a third servant comes.
  void Fill() {
    // The three files name one another: life performs the order in wish, whose behavior is stroll.
    // All of them are written before life is loaded below.
    Write("stroll.xml", R"(<tree><SetOrderState state="SERVABLE"/><Repeat><RandomSelector>
        <GoTo position="-350 -100"/><GoTo position="300 -450"/><GoTo position="0 -100"/><GoTo position="450 -350"/>
        </RandomSelector></Repeat></tree>)");
    Write("wish.xml", R"(<CustomRoutineOrder icon="items/drink" config="9000 9000 9000" rewardConfig="1 1 1"
        likesRewardConfig="1 1 1" behaviorAsset="stroll"/>)");
    Write("life.xml", R"(<tree><variable name="wish" type="order" value="wish"/>
        <PerformOrder order="$wish"/></tree>)");
    engine::Assets& assets = engine->assets;
    for (int i = 0; i < 30; ++i) {
      // The guests start in a row, from x = -300 for the first to x = 280 for the thirtieth.
      engine::SceneObject& guest =
          *assets.Load<GuestAssetBase>(hotel.guests)->SpawnGuest({-300 + 20.0f * float(i), -300}, false);
      // The guest's own "Logic" tree gives way to life, so the guest asset must have a tree of
      // that name.
      engine::BehaviorTree& life = *engine::BehaviorTree::Find(guest, "Logic");
      life.SetTree(assets.Load<engine::TreeAsset>("life"));
      life.Run();
    }
    assets.Load<engine::Template>("people/servant")->Copy().SetPosition({300, -300});
    // Two seconds of game time pass here, so the start of the new trees is not part of what is
    // measured.
    for (int i = 0; i < 120; ++i) engine->Frame(1.0 / 60);
  }

  // Only a reference is kept, so the hotel must outlive the level, as the constants above do.
  const Hotel& hotel;
};

}  // namespace

/// A second of a busy level that the bot plays, without drawing it.
static void HeadlessLevel(benchmark::State& state) {
  PlayedLevel level;
  if (!LevelController::Playing()) state.SkipWithError("no level begins");
  for (auto _ : state)
    for (int i = 0; i < 60; ++i) level.engine->Frame(1.0 / 60);
  // A round is 60 frames of 1/60 second, thus one game second, and the rate tells how many of them
  // fit into a second of measured time.
  state.counters["game seconds"] = benchmark::Counter(double(state.iterations()), benchmark::Counter::kIsRate);
}
BENCHMARK(HeadlessLevel)->Unit(benchmark::kMillisecond);

/// A frame of a full level; it is not drawn.
static void FullLevelFrame(benchmark::State& state, const Hotel& hotel) {
  PlayedLevel level(hotel);
  if (!LevelController::Playing()) return state.SkipWithError("no level begins");
  level.Fill();
  for (auto _ : state) level.engine->Frame(1.0 / 60);
  state.counters["bubbles"] = double(level.engine->scenes.All<GuestBubble>().size());
}
// 1200 frames are 20 seconds of game time; the fixed count makes each run cover an equally long
// part of the level.
BENCHMARK_CAPTURE(FullLevelFrame, Seaside, Seaside)->Unit(benchmark::kMicrosecond)->Iterations(1200);
BENCHMARK_CAPTURE(FullLevelFrame, Alps, Alps)->Unit(benchmark::kMicrosecond)->Iterations(1200);

/// The same with drawing it, by day or while evening falls within 20 seconds; HOTEL_PICTURE names a file that is to
/// show it.
static void FullLevelPicture(benchmark::State& state, const Hotel& hotel, bool evening) {
  PlayedLevel level(hotel);
  if (!LevelController::Playing()) return state.SkipWithError("no level begins");
  level.Fill();
  // Evening starts a third of the way through the cycle: the 30 frames of warming up end at 430 /
  // 1200, and the 100 measured ones run from there to 530 / 1200, about 0.44.
  int frames = 400;
  const auto draw = [&] {
    if (evening) DayNightCycler::Instance()->SetDayNight(float(++frames % 1200) / 1200);
    level.engine->Frame(1.0 / 60);
    level.engine->Draw();
    level.engine->renderer.Painter().Finish();
  };
  for (int i = 0; i < 30; ++i) draw();
  for (auto _ : state) draw();
  state.counters["pieces"] = level.engine->renderer.Painter().Pieces();
  if (const char* file = std::getenv("HOTEL_PICTURE")) level.engine->renderer.Shot().Save(file);
}
BENCHMARK_CAPTURE(FullLevelPicture, SeasideByDay, Seaside, false)->Apply(AsPicture)->Iterations(100);
BENCHMARK_CAPTURE(FullLevelPicture, SeasideAtDusk, Seaside, true)->Apply(AsPicture)->Iterations(100);
BENCHMARK_CAPTURE(FullLevelPicture, AlpsByDay, Alps, false)->Apply(AsPicture)->Iterations(100);
BENCHMARK_CAPTURE(FullLevelPicture, AlpsAtDusk, Alps, true)->Apply(AsPicture)->Iterations(100);

}  // namespace Corvane
