#pragma once

#include <limits>
#include <span>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/text/rich_text.h"

namespace engine {

class Material;
class Painter;
template <class T>
class Type;

/// How a text is written, in units of the layout.
struct TextStyle {
  enum class Across { Left, Center, Right };
  enum class Upright { Top, Middle, Bottom };

  float size = 36;
  float smallestSize = 0;  ///< Above 0, a text that does not fit its area is written smaller, but not below this.
  FontWeight weight = FontWeight::Medium;
  Color color{0.29f, 0.17f, 0.12f, 1};
  Across across = Across::Center;
  Upright upright = Upright::Middle;
  bool wrap = true;
  bool tags = true;
  float lineSpacing = 1;
  float letterSpacing = 0;
  float outline = 0;  ///< Its width; it goes around the letters and under them.
  Color outlineColor{0.29f, 0.17f, 0.12f, 1};
  Vec2 shadow;  ///< How far the shadow falls; none when it is zero.
  Color shadowColor{0.29f, 0.17f, 0.12f, 0.35f};
  const TextPictures* pictures = nullptr;  ///< What <sprite=0> shows.

  /// The colour, which labels have of their own, is left out.
  static void Describe(Type<TextStyle>& type);
  bool operator==(const TextStyle&) const = default;
};

/// One character of a text as it lies in its area. They come in the order in which they are read.
struct TextCharacter {
  char32_t character = 0;
  bool visible = false;
  Rect box;
  float baseline = 0;
  int line = 0;
  int link = -1;
  const Sprite* picture = nullptr;  ///< Set when it is a picture in the text.
  Affine bend;                      ///< Moves it on top of the layout, until the text is laid out again.
};

/// A text laid out in an area: wrapped, aligned, right-to-left where its script is. It is worked out when something is
/// asked of it after a change, and needs no graphics context until it is drawn.
class TextLayout {
 public:
  void Set(std::string_view text, const TextStyle& style, const Rect& area);
  const std::string& Text() const { return text; }
  const TextStyle& Style() const { return style; }

  /// The room it takes when no line may be longer than `width`.
  Vec2 PreferredSize(float width = std::numeric_limits<float>::infinity());
  /// What the lines cover.
  Rect Bounds();
  int Lines();
  /// 1, or less when the text is written smaller to fit.
  float Shrink();
  std::span<TextCharacter> Characters();
  /// The id of the link at a point; null when there is none.
  const std::string* LinkAt(Vec2 point);

  /// `tint` multiplies all colours, pictures included.
  void Draw(Painter& painter, const Affine& place, const Color& tint = {}, const Material* material = nullptr);

 private:
  struct Glyph {
    const Font* font;
    uint32_t id;
    Vec2 offset;  ///< From the start of its cluster.
  };
  /// Characters that are shown by the same glyphs; lines are broken between them.
  struct Cluster {
    size_t start = 0, count = 1;
    size_t firstGlyph = 0, glyphs = 0;
    size_t stretch = 0;
    float width = 0, ascent = 0, descent = 0;
    uint8_t level = 0;  ///< Odd when it is read from right to left.
    bool space = false, breakAfter = false, newLine = false;
    Vec2 position;
  };
  struct Line {
    size_t first = 0, end = 0;
    float width = 0, ascent = 0, descent = 0;
  };
  struct Measure {
    Vec2 size;
    bool wordsWhole = true;
  };

  void Shape();
  void ShapeParagraph(size_t start, size_t end);
  void ShapeRun(size_t start, size_t end, const Font& font, int script, uint8_t level, size_t stretch);
  void AddPicture(size_t at, uint8_t level, size_t stretch);
  Measure Break(float width, std::vector<Line>& into) const;
  /// The same, but where the last of centred lines were short, they share the words: none stands there alone.
  Measure BreakEvenly(float width, std::vector<Line>& into) const;
  void Arrange();
  void PlaceLine(const Line& line, Vec2 start, int number);
  /// `color` is that of an outline or a shadow; the letters themselves have their own.
  void DrawLayer(Painter& painter, const Affine& toPixels, Vec2 move, float outline, const Color* color,
                 const Color& tint, const Material* material);

  std::string text;
  TextStyle style;
  Rect area;
  bool shaped = false, arranged = false;

  RichText rich;
  std::vector<Glyph> glyphs;
  std::vector<Cluster> clusters;
  std::vector<Line> lines;
  std::vector<TextCharacter> characters;
  float shrink = 1;
  Rect bounds;

  Affine lastPlace{{0, 0}, {0, 0}, {0, 0}};
  float drawnScale = 0;  ///< Pixels a unit for which the glyphs were drawn.
  bool still = true;
};

}  // namespace engine
