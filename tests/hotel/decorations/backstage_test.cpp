/*
 * Moves and widens a camera before a hall and checks that what lies behind the hall is active only
 * when the view reaches past its edges.
 */
#include "engine/draw/camera.h"
#include "game_types.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

class BackstageTest : public engine::EngineTest {};

TEST_F(BackstageTest, IsPutAwayWhileTheHallFillsTheView) {
  RegisterGameTypes(engine->types);
  File("scenes/stage.xml", R"(<scene>
    <object name="Eye" tag="MainCamera"><Camera orthographicSize="100"/></object>
    <object name="Outside"><Backstage hall="-300 -200 600 400" behind="Street"/><object name="Street"/></object></scene>)");
  engine->scenes.LoadAlone("stage");
  Frames(3);
  engine::SceneObject& eye = *engine->scenes.FindObject("Eye");
  const engine::SceneObject& street = *engine->scenes.FindObject("Outside/Street", engine::Inactive::Include);
  EXPECT_FALSE(street.Active());
  // The view reaches 100 up from its centre, and 110 + 100 = 210 passes the hall's top at -200 +
  // 400 = 200.
  eye.SetPosition({0, 110, 0});
  Frames(1);
  EXPECT_TRUE(street.Active());
  eye.SetPosition({0, 0, 0});
  Frames(1);
  EXPECT_FALSE(street.Active());
  eye.Get<engine::Camera>()->orthographicSize = 190;  // Now it sees beyond both sides.
  Frames(1);
  EXPECT_TRUE(street.Active());
}

}  // namespace
}  // namespace Corvane
