#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/single.h"

struct hb_font_t;

namespace engine {

enum class FontWeight { Medium, Bold };

/// One font file: shapes text, and gives the pictures of its glyphs.
class Font {
 public:
  /// A glyph's coverage, one byte a pixel, and where it lies from the pen: `left` to the right, `top` upwards.
  struct Bitmap {
    int left = 0, top = 0, width = 0, height = 0;
    std::vector<uint8_t> coverage;
  };

  ~Font();
  /// Null when the file is not there or is no font.
  static std::unique_ptr<Font> Open(const std::string& file);

  bool Has(char32_t character) const;
  /// For a size of 1: the way from the baseline up, and down, that lines keep free.
  float Ascent() const { return ascent; }
  float Descent() const { return descent; }
  hb_font_t* Shaper() const { return shaper; }
  /// Shaping counts in these parts of the size.
  int UnitsPerSize() const { return unitsPerSize; }

  /// `pixels` is the size; `shift` moves the glyph right by a part of a pixel; `outline` thickens it on all sides.
  Bitmap Draw(uint32_t glyph, float pixels, float shift, float outline) const;

 private:
  Font() = default;

  void* face = nullptr;
  hb_font_t* shaper = nullptr;
  int unitsPerSize = 1000;
  float ascent = 1, descent = 0.25f;
};

class GlyphAtlas;

/// The fonts that the game writes in: one for its looks, and others for the scripts that it lacks.
class Fonts : public Single<Fonts> {
 public:
  /// Fonts are opened when something is written in them.
  explicit Fonts(const std::string& folder);
  ~Fonts();

  /// Throws when the file is missing.
  const Font& Main(FontWeight weight);
  /// The font for a character, the given one if that can show it.
  const Font& For(char32_t character, FontWeight weight, const Font* preferred = nullptr);

  /// Where drawn glyphs are kept; made on first use, which needs the graphics context.
  GlyphAtlas& Atlas();

 private:
  /// A font in its two weights; either may be missing.
  using Family = std::array<std::unique_ptr<Font>, 2>;

  std::string folder;
  Family main;
  std::vector<Family> others;
  std::unique_ptr<GlyphAtlas> atlas;
};

}  // namespace engine
