/*
 * Times the firing of one event to ten subscribed components, and counts the allocations of each
 * firing.
 */
#include "engine/engine.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "support/allocations.h"

namespace Corvane {
namespace {

class Counter : public engine::Component {
 public:
  void OnEnd(const Level_End& event) { wins += event.Win; }
  int wins = 0;
};

void FireEvent(benchmark::State& state) {
  engine::Engine engine({});
  for (int i = 0; i < 10; ++i) {
    Counter& counter = engine::SceneObject::Make("counter").Add<Counter>();
    EventManager::Subscribe(&counter, &Counter::OnEnd);
  }
  // Fired once before the count begins, so that what only a first firing allocates is left out.
  // The handler adds 1 to wins for each victory.
  EventManager::Fire(Level_End{true, false});
  CountAllocations count(state);
  for (auto _ : state) EventManager::Fire(Level_End{true, false});
}
BENCHMARK(FireEvent)->Unit(benchmark::kNanosecond);

}  // namespace
}  // namespace Corvane
