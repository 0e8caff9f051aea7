#include <benchmark/benchmark.h>

#include "engine/scene/template.h"
#include "engine/tree/behavior_tree.h"
#include "engine/tree/tree_asset.h"
#include "level/flow/level_controller.h"
#include "level/guests/guest_asset.h"
#include "level/hud/guest_bubble.h"
#include "support/played_game.h"

namespace Corvane {

namespace {

/// The last level, which the bot plays.
struct PlayedLevel : PlayedGame {
  PlayedLevel() : PlayedGame("bot level=12 levels=100000 reaction=0.7\n") { Until(&LevelController::Playing); }
};

}  // namespace

/// A second of a busy level that the bot plays, without drawing it.
static void HeadlessLevel(benchmark::State& state) {
  PlayedLevel level;
  if (!LevelController::Playing()) state.SkipWithError("no level begins");
  for (auto _ : state)
    for (int i = 0; i < 60; ++i) level.engine->Frame(1.0 / 60);
  state.counters["game seconds"] = benchmark::Counter(double(state.iterations()), benchmark::Counter::kIsRate);
}
BENCHMARK(HeadlessLevel)->Unit(benchmark::kMillisecond);

/// A frame with thirty guests who walk about, each with a wish in its bubble, and three servants; it is not drawn.
static void FullLevelFrame(benchmark::State& state) {
  PlayedLevel level;
  if (!LevelController::Playing()) state.SkipWithError("no level begins");
  level.Write("stroll.xml", R"(<tree><SetOrderState state="SERVABLE"/><Repeat><RandomSelector>
      <GoTo position="-350 -100"/><GoTo position="300 -450"/><GoTo position="0 -100"/><GoTo position="450 -350"/>
      </RandomSelector></Repeat></tree>)");
  level.Write("wish.xml", R"(<CustomRoutineOrder icon="items/drink" config="9000 9000 9000" rewardConfig="1 1 1"
      likesRewardConfig="1 1 1" behaviorAsset="stroll"/>)");
  level.Write("life.xml", R"(<tree><variable name="wish" type="order" value="wish"/>
      <PerformOrder order="$wish"/></tree>)");
  engine::Assets& assets = level.engine->assets;
  for (int i = 0; i < 30; ++i) {
    engine::SceneObject& guest =
        *assets.Load<GuestAssetBase>("guests/anyone")->SpawnGuest({-300 + 20.0f * float(i), -300}, false);
    engine::BehaviorTree& life = *engine::BehaviorTree::Find(guest, "Logic");
    life.SetTree(assets.Load<engine::TreeAsset>("life"));
    life.Run();
  }
  assets.Load<engine::Template>("people/servant")->Copy().SetPosition({300, -300});
  for (int i = 0; i < 120; ++i) level.engine->Frame(1.0 / 60);
  for (auto _ : state) level.engine->Frame(1.0 / 60);
  state.counters["bubbles"] = double(level.engine->scenes.All<GuestBubble>().size());
}
BENCHMARK(FullLevelFrame)->Unit(benchmark::kMicrosecond)->Iterations(1200);

}  // namespace Corvane
