/*
 * Sends birds between nests and checks the curve of their flight, the side they face and the layer
 * they are drawn in. The birds come from the real templates, placed beside nests made for the
 * test. Level events choose the group of nests a dove heads for, and frames then have to pass for
 * it to get there.
 */
#include "hotel/decorations/birds.h"

#include "engine/draw/sorting_group.h"
#include "engine/scene/template.h"
#include "events/event_manager.h"
#include "events/level_events.h"
#include "hotel/camera/zoom_layers.h"
#include "hotel/register_types.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

using engine::Vec3;

struct Birds : engine::EngineTest {
  Birds() {
    // Links the real content into the test's own folder, so its templates load next to the
    // place.xml written there.
    for (std::string shared : {"/rigs", "/birds", "/sounds"})
      std::filesystem::create_directory_symlink(HOTEL_CONTENT + shared, folder + shared);
    RegisterHotelTypes(engine->types);
  }
  engine::SceneObject& Load(const std::string& content) {
    File("place.xml", "<object>" + content + "</object>");
    return engine->assets.Load<engine::Template>("place")->Copy();
  }
};

// The bend depends on the distance across: 100 to the side lifts the middle by 5, and a flight
// straight up stays straight. On the diagonal the middle moves from (50, 50) to (45, 55), off the
// line to one side.
TEST_F(Birds, FlyInAFlatArc) {
  Load(R"(<object name="Parrot" template="birds/parrot"><ParrotScript Nests="../Nests"/></object>
          <object name="Nests"><object><BirdNest/></object></object>)");
  const Bird& bird = *engine->scenes.All<ParrotScript>().front();
  const struct {
    Vec3 to, middle;
  } cases[] = {{{100, 0, 0}, {49.95f, 5, 0}}, {{0, 100, 0}, {0, 50, 0}}, {{100, 100, 0}, {45, 55, 0}}};
  for (const auto& [to, middle] : cases) {
    const auto path = bird.GetPath({}, to);
    EXPECT_NEAR(path[0].x, middle.x, 1e-3f);
    EXPECT_NEAR(path[0].y, middle.y, 1e-3f);
    EXPECT_EQ(path[3], to);
  }
}

TEST_F(Birds, DovesFollowTheGuestsInsideAndFaceWhereTheyGo) {
  engine::SceneObject& place = Load(R"(
      <object name="Dove" template="birds/dove"><DoveScript LobbyNests="../Out" PrepareToGameNests="../Door" GameNests="../In"/></object>
      <object name="Out"><object><BirdNest layer="1"/></object></object>
      <object name="Door"><object position="900 0"><BirdNest layer="2"/></object></object>
      <object name="In"><object position="700 0"><BirdNest layer="2" looksTo="1"/></object></object>)");
  engine::SceneObject& dove = *place.Find("Dove");
  Frames(2);
  EXPECT_EQ(dove.Position().x, 0);
  EventManager::Fire(Level_Prepare{});
  // No frame has passed since the event, so the layer changes at take-off and not on arrival.
  EXPECT_EQ(dove.Get<RigZoomLayer>()->layer, CameraLayer::Interior);
  EXPECT_EQ(dove.Get<engine::SortingGroup>()->sortingLayer, 0) << "behind people";
  Frames(30);
  EXPECT_TRUE(dove.Get<engine::Animator>()->GetBool("Fly"));
  EXPECT_LT(dove.LocalScale().x, 0) << "to the right";
  // Called away in mid-air, it flies on from there, and then walks on the same ledge.
  const float on = dove.Position().x;
  EXPECT_GT(on, 0);
  EventManager::Fire(Level_Out{});
  EXPECT_EQ(dove.Position().x, on);
  Frames(90);
  EXPECT_NEAR(dove.Position().x, 0, 0.1f);
  EventManager::Fire(Level_Prepare{});
  Frames(90);
  EXPECT_NEAR(dove.Position().x, 900, 0.1f);
  // Both nests are on layer 2, so the dove walks. From 900 to 700 it goes left, which is a
  // positive scale; on arrival looksTo turns it right.
  EventManager::Fire(Level_Started{});
  Frames(30);
  EXPECT_TRUE(dove.Get<engine::Animator>()->GetBool("Walk"));
  EXPECT_GT(dove.LocalScale().x, 0) << "to the left";
  Frames(60);
  EXPECT_NEAR(dove.Position().x, 700, 0.1f);
  EXPECT_FALSE(dove.Get<engine::Animator>()->GetBool("Walk"));
  EXPECT_LT(dove.LocalScale().x, 0) << "to the right, as that place wants it";
}

}  // namespace
}  // namespace Corvane
