/*
 * Opens font files, renders single glyphs and picks a font for each character. Each file is opened
 * twice, by FreeType for the pictures and by HarfBuzz for shaping. Draw sets the size on the
 * font's face and uses one stroker common to all fonts, so calls must not overlap between threads.
 * Fonts opens its files on demand and keeps them, since callers hold references to the fonts it
 * returns.
 */
#include "engine/text/font.h"

#include <ft2build.h>
#include <hb-ot.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/text/glyph_atlas.h"

namespace engine {

namespace {

/// Tried in this order for what the game's own font lacks.
constexpr const char* Others[][2] = {
    {"NotoSans-Regular.ttf", "NotoSans-Bold.ttf"},
    {"NotoSansArabic-Regular.ttf", "NotoSansArabic-Bold.ttf"},
    {"NotoSansHebrew-Regular.ttf", "NotoSansHebrew-Bold.ttf"},
    {"NotoSansThai-Regular.ttf", "NotoSansThai-Bold.ttf"},
    {"NotoSansDevanagari-Regular.ttf", "NotoSansDevanagari-Bold.ttf"},
    {"NotoSansCJK-Regular.ttc", "NotoSansCJK-Bold.ttc"},
};

struct Library {
  FT_Library library = nullptr;
  FT_Stroker stroker = nullptr;
  Library() {
    if (FT_Init_FreeType(&library) != 0 || FT_Stroker_New(library, &stroker) != 0)
      throw std::runtime_error("FreeType does not start");
  }
  // Closing the library also ends every face still open, so a Font has to be gone before this
  // runs.
  ~Library() {
    FT_Stroker_Done(stroker);
    FT_Done_FreeType(library);
  }
};

Library& FreeType() {
  static Library library;
  return library;
}

}  // namespace

std::unique_ptr<Font> Font::Open(const std::string& file) {
  FT_Face face = nullptr;
  // Face 0 is the first one in the file, which matters for the .ttc collections; HarfBuzz is given
  // the same index below.
  if (FT_New_Face(FreeType().library, file.c_str(), 0, &face) != 0) return nullptr;
  std::unique_ptr<Font> font(new Font);
  font->face = face;
  hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
  hb_face_t* shaped = hb_face_create(blob, 0);
  font->shaper = hb_font_create(shaped);
  font->unitsPerSize = int(hb_face_get_upem(shaped));
  // The shaper holds its own reference to the face, and the face to the blob, so both can be
  // released here.
  hb_face_destroy(shaped);
  hb_blob_destroy(blob);
  hb_font_extents_t extents;
  if (hb_font_get_h_extents(font->shaper, &extents)) {
    // Turned into parts of the size: with 1000 units, 800 and -200 become 0.8 and 0.2, the way
    // down counting as positive. Without extents the defaults of the class stay.
    font->ascent = float(extents.ascender) / float(font->unitsPerSize);
    font->descent = -float(extents.descender) / float(font->unitsPerSize);
  }
  return font;
}

Font::~Font() {
  if (shaper) hb_font_destroy(shaper);
  if (face) FT_Done_Face(static_cast<FT_Face>(face));
}

// Index 0 is the glyph for missing characters.
bool Font::Has(char32_t character) const { return FT_Get_Char_Index(static_cast<FT_Face>(face), character) != 0; }

Font::Bitmap Font::Draw(uint32_t glyph, float pixels, float shift, float outline) const {
  auto ftFace = static_cast<FT_Face>(face);
  // FreeType counts in 64ths of a point, and at 72 dots per inch a point is a pixel: 12.5 pixels
  // give 800. Sizes below one pixel are raised to 64.
  FT_Set_Char_Size(ftFace, 0, std::max(FT_F26Dot6(std::lround(pixels * 64)), FT_F26Dot6(64)), 72, 72);
  Bitmap bitmap;
  FT_Glyph image = nullptr;
  // Ready-made bitmaps are refused because the stroker needs an outline, and hinting is off so
  // that shapes are not pulled onto whole pixels.
  if (FT_Load_Glyph(ftFace, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0 ||
      FT_Get_Glyph(ftFace->glyph, &image) != 0)
    return bitmap;
  if (outline > 0) {
    FT_Stroker_Set(FreeType().stroker, FT_Fixed(std::lround(outline * 64)), FT_STROKER_LINECAP_ROUND,
                   FT_STROKER_LINEJOIN_ROUND, 0);
    // Takes the outer border, which filled gives the whole thickened glyph and not a hollow ring.
    // The last argument frees the unstroked image and puts the new one in its place.
    FT_Glyph_StrokeBorder(&image, FreeType().stroker, false, true);
  }
  FT_Vector origin{FT_Pos(std::lround(shift * 64)), 0};
  // On success the bitmap replaces the outline in `image`, on failure the outline stays; either
  // way one FT_Done_Glyph below frees it.
  if (FT_Glyph_To_Bitmap(&image, FT_RENDER_MODE_NORMAL, &origin, true) == 0) {
    auto drawn = reinterpret_cast<FT_BitmapGlyph>(image);
    const FT_Bitmap& from = drawn->bitmap;
    bitmap.left = drawn->left;
    bitmap.top = drawn->top;
    bitmap.width = int(from.width);
    bitmap.height = int(from.rows);
    bitmap.coverage.resize(size_t(from.width) * from.rows);
    // Copied row by row, since FreeType's rows may be further apart than their width.
    for (unsigned y = 0; y < from.rows; ++y)
      std::copy_n(from.buffer + ptrdiff_t(y) * from.pitch, from.width, &bitmap.coverage[size_t(y) * from.width]);
  }
  FT_Done_Glyph(image);
  return bitmap;
}

Fonts::Fonts(const std::string& folder) : folder(folder + "/") {}
Fonts::~Fonts() = default;

const Font& Fonts::Main(FontWeight weight) {
  auto& font = main[size_t(weight)];
  if (font) return *font;
  std::string file = folder + (weight == FontWeight::Bold ? "Quicksand-Bold.ttf" : "Quicksand-Medium.ttf");
  font = Font::Open(file);
  if (!font) throw std::runtime_error("The font " + file + " is missing");
  return *font;
}

const Font& Fonts::For(char32_t character, FontWeight weight, const Font* preferred) {
  if (preferred && preferred->Has(character)) return *preferred;
  if (Main(weight).Has(character)) return Main(weight);
  for (size_t i = 0; i < std::size(Others); ++i) {
    // The list grows in step with the loop, so each family is opened once. A missing file leaves a
    // null that is not tried again.
    if (others.size() <= i) others.push_back({Font::Open(folder + Others[i][0]), Font::Open(folder + Others[i][1])});
    const auto& [regular, bold] = others[i];
    // The wanted weight if it is there, else the other one. With both missing this is null, and
    // the next family is tried.
    const auto& font = (weight == FontWeight::Bold && bold) || !regular ? bold : regular;
    if (font && font->Has(character)) return *font;
  }
  // No font has the character; the caller still gets one to write with.
  return Main(weight);
}

GlyphAtlas& Fonts::Atlas() {
  if (!atlas) atlas = std::make_unique<GlyphAtlas>();
  return *atlas;
}

}  // namespace engine
