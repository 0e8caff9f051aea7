/*
 * Draws each glyph once per key and keeps it on large texture pages. Find looks the key up, has
 * the font draw what is new, packs it in rows on the last page and uploads it. The first Find of a
 * frame may throw all pages away, so glyphs and texture pointers it returned must not be kept into
 * another frame.
 */
#include "engine/text/glyph_atlas.h"

#include <algorithm>

#include "engine/draw/sprite_page.h"
#include "engine/text/font.h"

namespace engine {

namespace {

constexpr int PageSize = 1024;
constexpr size_t MostPages = 8;

}  // namespace

size_t GlyphAtlas::Hash::operator()(const Key& key) const {
  // The fields are shifted to places of their own, yet overlap with the pointer's bits; equal
  // hashes do no harm, since keys are compared in full.
  uint64_t mixed = reinterpret_cast<uintptr_t>(key.font) ^ uint64_t(key.glyph) << 40 ^ uint64_t(key.size) << 24 ^
                   uint64_t(key.outline) << 8 ^ key.shift;
  return size_t((mixed ^ mixed >> 31) * 0x9e3779b97f4a7c15u);
}

const GlyphAtlas::Glyph& GlyphAtlas::Find(const Key& key) {
  if (frame != SpritePage::frame) MakeRoom();
  // Entered before drawing, so that a blank or oversized glyph is remembered too, with no texture,
  // and not drawn again.
  auto [found, added] = glyphs.try_emplace(key);
  Glyph& glyph = found->second;
  if (!added) return glyph;
  Font::Bitmap bitmap =
      key.font->Draw(key.glyph, float(key.size) / Steps, float(key.shift) / Steps, float(key.outline) / Steps);
  // A free pixel on every side, so that a glyph drawn between pixels fades out instead of showing its neighbours.
  int width = bitmap.width + 2, height = bitmap.height + 2, x = 0, y = 0;
  if (bitmap.coverage.empty() || width > PageSize || height > PageSize) return glyph;
  // Only the last page is tried. A glyph that passed the size check fits on an empty page, so the
  // second Place cannot fail.
  if (pages.empty() || !Place(pages.back(), width, height, x, y)) {
    pages.push_back({std::make_unique<Texture>(PageSize, PageSize, Texture::Kind::Glyphs)});
    Place(pages.back(), width, height, x, y);
  }
  std::vector<uint8_t> framed(size_t(width) * size_t(height));
  for (int row = 0; row < bitmap.height; ++row)
    std::copy_n(&bitmap.coverage[size_t(row) * size_t(bitmap.width)], bitmap.width,
                &framed[size_t(row + 1) * size_t(width) + 1]);
  pages.back().texture->Write(x, y, width, height, framed.data());
  constexpr float size = PageSize;
  // Left and top move out by the free pixel. The part begins at the lower edge with a negative
  // height: at y 100 and height 20 it runs from 120/1024 back by 20/1024.
  glyph = {pages.back().texture.get(),
           float(bitmap.left - 1),
           float(bitmap.top + 1),
           float(width),
           float(height),
           {float(x) / size, float(y + height) / size, float(width) / size, -float(height) / size}};
  return glyph;
}

bool GlyphAtlas::Place(Page& page, int width, int height, int& x, int& y) {
  // The next row begins below the tallest glyph of this one: at x 1000, a width of 30 passes 1024,
  // so x returns to 0 and y grows by the row's height.
  if (page.x + width > PageSize) {
    page.y += page.rowHeight;
    page.x = page.rowHeight = 0;
  }
  if (page.y + height > PageSize) return false;
  x = page.x;
  y = page.y;
  page.x += width;
  page.rowHeight = std::max(page.rowHeight, height);
  return true;
}

/// Between frames nothing refers to the pages, so that they can be begun anew when there are too many.
void GlyphAtlas::MakeRoom() {
  frame = SpritePage::frame;
  // Within a frame the count may pass the limit; the glyphs go along with the pages because they
  // point to their textures.
  if (pages.size() <= MostPages) return;
  glyphs.clear();
  pages.clear();
}

}  // namespace engine
