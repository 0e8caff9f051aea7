#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/math.h"
#include "engine/draw/texture.h"

namespace engine {

class Font;

/// Pictures of glyphs, each drawn at the very size and place within a pixel at which it is shown.
class GlyphAtlas {
 public:
  /// Pixels are cut into so many steps to either side.
  static constexpr int Steps = 4;

  struct Key {
    const Font* font;
    uint32_t glyph;
    uint16_t size;     ///< In steps of a pixel.
    uint16_t outline;  ///< In steps of a pixel.
    uint8_t shift;     ///< In steps of a pixel.
    bool operator==(const Key&) const = default;
  };
  struct Glyph {
    const Texture* texture = nullptr;  ///< None when there is nothing to show.
    float left, top, width, height;    ///< In pixels, from the pen.
    Rect part;
  };

  const Glyph& Find(const Key& key);

 private:
  struct Hash {
    size_t operator()(const Key& key) const;
  };
  struct Page {
    std::unique_ptr<Texture> texture;
    int x = 0, y = 0, rowHeight = 0;
  };
  bool Place(Page& page, int width, int height, int& x, int& y);
  void MakeRoom();

  std::unordered_map<Key, Glyph, Hash> glyphs;
  std::vector<Page> pages;
  uint64_t frame = 0;
};

}  // namespace engine
