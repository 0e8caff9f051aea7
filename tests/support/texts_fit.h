#pragma once

#include <gtest/gtest.h>

#include <concepts>

#include "engine/engine.h"
#include "engine/ui/text.h"
#include "support/keep_picture.h"

namespace engine {

inline bool CutsWords(const Text& text) {
  char32_t before = ' ';
  int line = 0;
  for (const TextCharacter& c : text.Laid().Characters()) {
    if (c.line != std::exchange(line, c.line) && c.visible && before > ' ' && before != '-') return true;
    before = c.character;
  }
  return false;
}

/// Whatever stands on the screen has to fit its place in every finished language and window. `look` may keep a picture
/// of each.
template <std::invocable<const std::string&> Look>
void ExpectTextsFit(Engine& engine, const Look& look) {
  for (const Language& language : engine.localization.Languages()) {
    if (!language.enabled) continue;
    engine.localization.SetLanguage(language.code);
    for (auto [width, height] : {std::pair{1024, 600}, {1920, 1080}, {3840, 2160}}) {
      engine.window.Resize(width, height);
      for (int i = 0; i < 3; ++i) engine.Frame(1.0 / 60);
      for (Text* text : engine.scenes.All<Text>()) {
        Rect room = text->Object().InterfaceRectangle()->Local(), taken = text->Laid().Bounds();
        EXPECT_LE(taken.width, room.width + 0.5f) << text->Shown();
        EXPECT_LE(taken.height, room.height + 0.5f) << text->Shown();
        EXPECT_FALSE(CutsWords(*text)) << text->Shown();
      }
      look(language.code + "-" + std::to_string(width));
    }
  }
}

/// The same once all has come to rest, and its pictures are kept.
inline void ExpectTextsFit(Engine& engine, const std::string& name) {
  for (int i = 0; i < 45; ++i) engine.Frame(1.0 / 60);
  ExpectTextsFit(engine, [&](const std::string& view) {
    if (!view.ends_with("3840")) KeepPicture(engine.renderer.Shot(), name + "-" + view);
  });
}

}  // namespace engine
