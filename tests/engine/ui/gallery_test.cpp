/*
 * Loads the gallery scene from the real content and checks it as a whole: its texts have to fit in
 * the languages and windows tried, and a dropdown, a field and a button are worked by input.
 * Pictures of the states are kept on the way.
 */
#include "engine/ui/dropdown.h"
#include "engine/ui/input_field.h"
#include "game_types.h"
#include "support/engine_test.h"
#include "support/keep_picture.h"
#include "support/texts_fit.h"

namespace engine {
namespace {

/// The real parts of windows in the real content.
struct GalleryTest : EngineTest {
  GalleryTest() : EngineTest(HOTEL_CONTENT) {
    // The game's types must be known before a scene of its content is read.
    Corvane::RegisterGameTypes(engine->types);
    engine->scenes.LoadAlone("UIGallery");
  }
  void Keep(const std::string& name) { KeepPicture(engine->renderer.Shot(), "gallery-" + name); }
};

TEST_F(GalleryTest, TextsFitInEveryLanguageAndWindow) {
  ExpectTextsFit(*engine, [&](const std::string& view) { Keep(view); });
}

TEST_F(GalleryTest, AnswersToTheHand) {
  using Kind = InputEvent::Kind;
  Frames(2);
  auto at = [&](const char* path) {
    return engine->scenes.FindObject(path)->InterfaceRectangle()->WorldBounds().Center();
  };
  auto send = [&](Kind kind, Vec2 point) {
    engine->input.Add({.kind = kind, .position = point});
    Frames(1);
  };
  auto tap = [&](Vec2 point) {
    send(Kind::Press, point);
    send(Kind::Release, point);
  };
  const Vec2 aside{5, 5};
  const Dropdown& choice = *engine->scenes.FindObject("Canvas/Left/Choice")->Get<Dropdown>();
  tap(at("Canvas/Left/Choice"));
  EXPECT_TRUE(choice.IsOpen());
  Keep("list");
  tap(aside);
  EXPECT_FALSE(choice.IsOpen());

  const InputField& name = *engine->scenes.FindObject("Canvas/Right/Name")->Get<InputField>();
  tap(at("Canvas/Right/Name"));
  EXPECT_TRUE(name.Writing());
  tap(aside);
  EXPECT_FALSE(name.Writing());
  tap(at("Canvas/Right/Name"));
  engine->input.Add({.kind = Kind::Text, .text = "Zoë Müller"});
  // A press without a release keeps the button down for the picture. The text was queued without a
  // frame of its own, so both arrive in the same frame and no letter may be lost.
  send(Kind::Press, at("PlayBtn"));
  EXPECT_EQ(name.Value(), "Zoë Müller");
  Frames(5);
  Keep("pressed");
}

}  // namespace
}  // namespace engine
