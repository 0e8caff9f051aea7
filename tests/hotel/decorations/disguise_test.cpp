/*
 * Checks that a disguise swaps the picture of a sprite for whoever looks it up by name, from the
 * moment its object is activated until its scene is left.
 */
#include "engine/draw/sprites.h"
#include "game_types.h"
#include "support/engine_test.h"

namespace Corvane {
namespace {

class DisguiseTest : public engine::EngineTest {};

TEST_F(DisguiseTest, IsWornByAllUntilItsSceneIsLeft) {
  RegisterGameTypes(engine->types);
  File("scenes/news.xml", R"(<scene><object name="Today" active="false">
    <Disguise sprite="items/newspaper" as="items/page-one"/></object></scene>)");
  File("scenes/menu.xml", "<scene/>");
  const auto shown = [this](const char* name) { return engine->sprites.Find(name)->placements.front().part.Min(); };
  const engine::Vec2 paper = shown("items/newspaper"), pageOne = shown("items/page-one");
  engine->scenes.LoadAlone("news");
  Frames(2);
  EXPECT_EQ(shown("items/newspaper"), paper);
  engine->scenes.FindObject("Today", engine::Inactive::Include)->SetActive(true);
  // No frame runs in between: activating the object has to swap the picture at once.
  EXPECT_EQ(shown("items/newspaper"), pageOne);
  engine->scenes.LoadAlone("menu");
  Frames(2);
  EXPECT_EQ(shown("items/newspaper"), paper);
}

}  // namespace
}  // namespace Corvane
