#include <filesystem>

#include "engine/engine.h"
#include "engine/ui/text.h"
#include "game_types.h"
#include "support/engine_test.h"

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
  static bool CutsWords(const Text& text) {
    char32_t before = ' ';
    int line = 0;
    for (const TextCharacter& c : text.Laid().Characters()) {
      if (c.line != std::exchange(line, c.line) && c.visible && before > ' ' && before != '-') return true;
      before = c.character;
    }
    return false;
  }
  void Keep(const std::string& name) { engine.renderer.Shot().Save("pictures/" + name + ".png"); }
};

TEST_F(GalleryTest, TextsFitInEveryLanguageAndWindow) {
  for (const Language& language : engine.localization.Languages()) {
    engine.localization.SetLanguage(language.code);
    EXPECT_EQ(engine.localization.Untranslated(), std::vector<std::string>()) << language.name;
    for (auto [width, height] : {std::pair{1024, 600}, {1920, 1080}, {3840, 2160}}) {
      engine.window.Resize(width, height);
      Frames(3);
      for (Text* text : engine.scenes.All<Text>()) {
        Rect room = text->Object().InterfaceRectangle()->Local(), taken = text->Laid().Bounds();
        EXPECT_LE(taken.width, room.width + 0.5f) << text->Shown();
        EXPECT_LE(taken.height, room.height + 0.5f) << text->Shown();
        EXPECT_FALSE(CutsWords(*text)) << text->Shown();
      }
      Keep("gallery-" + language.code + "-" + std::to_string(width));
    }
  }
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
