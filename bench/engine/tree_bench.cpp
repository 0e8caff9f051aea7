/*
 * Times behavior trees: a frame in which sixty of them run, and the handing of a tree to an
 * object. The tree is the text above the benchmarks, which Content writes to a temporary folder so
 * that the engine can load it as the asset "day".
 */
#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

#include "engine/engine.h"
#include "engine/tree/behavior_tree.h"
#include "engine/tree/tree_asset.h"

namespace engine {
namespace {

/// A guest's day in about 30 tasks; its routine is the same.
constexpr const char* day = R"(<tree>
  <variable name="seat" type="object"/><variable name="orders" type="int" value="3"/>
  <Wait seconds="0"/>
  <Repeat times="1000000">
    <Race>
      <Sequence><Compare variable="$orders" greater="0"/><Wait seconds="1"/><Set variable="$orders" to="3"/></Sequence>
      <Sequence><WaitForEvent eventName="expired"/><Set variable="$seat" to="$seat"/></Sequence>
      <Repeat><WaitForEvent eventName="get-angry"/><Wait seconds="2"/></Repeat>
    </Race>
    <Selector><IsSet variable="$seat"/><Sequence><Wait seconds="0.1"/><Compare variable="$orders" less="9"/></Sequence></Selector>
  </Repeat>
  <Sequence><Wait/><Wait/><Wait/><Wait/><Wait/><Wait/><Wait/><Wait/></Sequence>
</tree>)";

// Owns the folder for as long as it lives. It is declared before the engine in each benchmark, so
// the files are removed only after the engine is gone.
class Content {
 public:
  Content() {
    std::filesystem::create_directories(folder);
    // The stream is a temporary and closes at the end of this statement, so the file is complete
    // before anything loads it.
    std::ofstream(folder / "day.xml") << day;
  }
  ~Content() { std::filesystem::remove_all(folder); }
  std::filesystem::path folder = std::filesystem::temp_directory_path() / "hotel-tree-bench";
};

/// 30 guests, each with two trees at work.
void FrameOfTrees(benchmark::State& state) {
  Content content;
  Engine engine({.content = content.folder, .data = content.folder});
  for (int i = 0; i < 60; ++i)
    SceneObject::Make("guest").Add<BehaviorTree>().SetTree(engine.assets.Load<TreeAsset>("day"));
  // The trees keep busy: the first branch of the race needs orders above 0, waits a second and
  // sets 3 again, so the comparison holds anew in the next round.
  for (auto _ : state) engine.Frame(1.0 / 60);
}
BENCHMARK(FrameOfTrees)->Unit(benchmark::kMicrosecond);

void GiveTree(benchmark::State& state) {
  Content content;
  Engine engine({.content = content.folder, .data = content.folder});
  BehaviorTree& tree = SceneObject::Make("guest").Add<BehaviorTree>();
  for (auto _ : state) {
    tree.SetTree(engine.assets.Load<TreeAsset>("day"));
    // The tree is stepped directly, so its first step counts but the rest of an engine frame does
    // not.
    tree.OnFrame();
  }
}
BENCHMARK(GiveTree)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
