#include "engine/animation/rig_renderer.h"
#include "engine/walking/walker.h"
#include "engine/walking/walking.h"
#include "game_types.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

using engine::Vec3;
using engine::Walker;

struct Lobby : engine::EngineTest {
  Lobby() : EngineTest(HOTEL_CONTENT) {}
};

TEST_F(Lobby, PeopleKeepOutOfFurnitureAndOfEachOther) {
  RegisterGameTypes(engine->types);
  engine->scenes.LoadAlone("hotels/Seaside/main");
  Frames(1, 0.1);

  constexpr int frames = 3600;
  for (int i = 0; i < frames && !HasFailure(); ++i) {
    Frames(1, 0.05);
    std::vector<Walker*> people;
    for (Walker* one : engine->scenes.All<Walker>())
      if (one->Get<engine::RigRenderer>()->color.a > 0.5f) people.push_back(one);
    for (size_t a = 0; a < people.size(); ++a) {
      const engine::SceneObject& one = people[a]->Object();
      const bool sits = one.Name() == "Ida";
      EXPECT_TRUE(sits || engine::Walking::Get().Nearest(one.Position(), engine::WalkMesh::Cell, ~0u))
          << one.Name() << " stands in furniture after " << engine->clock.Time() << " seconds";
      for (size_t b = 0; b < a; ++b) {
        const engine::SceneObject& other = people[b]->Object();
        const Vec3 apart = other.Position() - one.Position();
        // People are wider than deep.
        EXPECT_GT(std::hypot(apart.x, apart.y * 2.5f), 60)
            << one.Name() << " stands in " << other.Name() << " after " << engine->clock.Time() << " seconds";
      }
    }
  }
}

}  // namespace
}  // namespace Corvane
