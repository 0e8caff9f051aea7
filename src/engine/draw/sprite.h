#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/draw/sprite_page.h"

namespace engine {

/// One picture of the game's art. Its measures are known in every run; its pixels are read when it is first drawn.
/// Measures are in units of the 1920 × 1080 layout, seen from the lower left corner.
class Sprite {
 public:
  struct Border {
    float left = 0, bottom = 0, right = 0, top = 0;
    bool operator==(const Border&) const = default;
  };
  /// Where its pixels are at one level of detail. The empty margins around a picture are not kept.
  struct Placement {
    std::shared_ptr<SpritePage> page;
    Rect visible;  ///< The kept part, in the sprite's own measures.
    Rect part;     ///< The same on the page, from 0 to 1; its height is negative where the first row is the top one.
  };

  /// A picture may be drawn so much larger than it is before the next finer one is worth its memory.
  static constexpr float Stretch = 1.25f;

  Sprite(std::string name, Vec2 size) : name(std::move(name)), size(size) {}
  /// A whole picture as a sprite, for what is downloaded or made while the game runs.
  static std::shared_ptr<Sprite> Of(Picture picture);
  static std::shared_ptr<Sprite> Of(std::shared_ptr<Target> target);

  const std::string& Name() const { return name; }
  Vec2 Size() const { return size; }
  /// Its place around its pivot.
  Rect Bounds() const { return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y}; }
  /// The placement to draw now, on a screen of that many pixels a layout unit. While a better one is still being
  /// read, another that is there takes its place; null when the picture cannot be read at all.
  const Placement* At(float pixelsPerUnit) const;

  Vec2 pivot{0.5f, 0.5f};
  Border border;  ///< What keeps its size when the sprite is drawn sliced.
  std::vector<Placement> placements;

 private:
  std::string name;
  Vec2 size;
};

/// A sprite out of the sheets for those who keep theirs: it needs nobody for that.
inline std::shared_ptr<const Sprite> Lasting(const Sprite* sprite) { return {std::shared_ptr<const Sprite>(), sprite}; }

/// Places all over the solid part of a sprite, from its pivot. Reads the picture anew.
std::vector<Vec2> SolidPlaces(const Sprite& sprite);

}  // namespace engine
