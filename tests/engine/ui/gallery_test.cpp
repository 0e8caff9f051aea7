#include <filesystem>

#include "engine/engine.h"
#include "game_types.h"
#include "support/engine_test.h"
#include "support/texts_fit.h"

namespace engine {
namespace {

/// The real parts of windows in the real content, left in build/…/pictures to be looked at.
struct GalleryTest : testing::Test {
  Engine engine{{.content = HOTEL_CONTENT, .data = testing::TempDir() + "gallery"}};
  std::string complaints;
  GalleryTest() {
    Corvane::RegisterGameTypes(engine.types);
    engine.log.AddReceiver([this](const LogMessage& message) {
      if (message.kind != LogKind::Info) complaints += message.text + "\n";
    });
    engine.scenes.LoadAlone("UIGallery");
    std::filesystem::create_directories("pictures");
  }
  ~GalleryTest() override { EXPECT_EQ(complaints, ""); }
  void Frames(int count) {
    while (count-- > 0) engine.Frame(1.0 / 60);
  }
  void Keep(const std::string& name) { engine.renderer.Shot().Save("pictures/" + name + ".png"); }
};

TEST_F(GalleryTest, TextsFitInEveryLanguageAndWindow) {
  ExpectTextsFit(engine, [&](const std::string& view) { Keep("gallery-" + view); });
}

TEST_F(GalleryTest, AnswersToTheHand) {
  Frames(2);
  auto at = [&](const char* path) {
    return engine.scenes.FindObject(path)->InterfaceRectangle()->WorldBounds().Center();
  };
  auto send = [&](InputEvent::Kind kind, Vec2 point) {
    engine.input.Add({.kind = kind, .position = point});
    Frames(1);
  };
  for (const char* path : {"Canvas/Left/Choice", "Canvas/Right/Name"}) {
    send(InputEvent::Kind::Press, at(path));
    send(InputEvent::Kind::Release, at(path));
    if (path[7] == 'L') Keep("gallery-list");
    send(InputEvent::Kind::Press, {5, 5});
    send(InputEvent::Kind::Release, {5, 5});
  }
  send(InputEvent::Kind::Press, at("Canvas/Right/Name"));
  send(InputEvent::Kind::Release, at("Canvas/Right/Name"));
  engine.input.Add({.kind = InputEvent::Kind::Text, .text = "Zoë Müller"});
  send(InputEvent::Kind::Press, at("PlayBtn"));
  Frames(5);
  Keep("gallery-pressed");
}

}  // namespace
}  // namespace engine
