#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/text/font.h"

namespace engine {

class Sprite;

/// A list of pictures that texts can show in their lines by number.
struct TextPictures {
  std::vector<const Sprite*> sprites;
};

/// The look that tags give to a stretch of text.
struct TextLook {
  FontWeight weight = FontWeight::Medium;
  float size = 0;
  Color color;
  int link = -1;                    ///< Which of the links it belongs to.
  const Sprite* picture = nullptr;  ///< Shown in place of the character.
  bool operator==(const TextLook&) const = default;
};

/// A text taken apart into characters and their looks. Known tags are <b>, <color=#rrggbb>, <size=40>, <size=120%>,
/// <alpha=#AA>, <sprite=0>, <sprite=ui/coin> and <link=id>; anything else stays as it is written.
struct RichText {
  struct Stretch {
    size_t end;
    TextLook look;
  };

  std::u32string characters;
  std::vector<Stretch> stretches;  ///< One after the other; the last one ends where the text does.
  std::vector<std::string> links;

  static RichText Plain(std::string_view text, const TextLook& look);
  static RichText Parse(std::string_view text, const TextLook& look, const TextPictures* pictures);
};

}  // namespace engine
