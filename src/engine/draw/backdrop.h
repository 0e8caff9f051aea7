#pragma once

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/math.h"
#include "engine/draw/draw_list.h"
#include "engine/draw/texture.h"

namespace engine {

/// All of a frame that stands still and lies on nothing that moves, kept as one picture. Where no graphics card draws,
/// walls, floors and furniture are most of the work, and copying them costs next to nothing.
class Backdrop {
 public:
  /// Looks what has changed since the last frame; false when the picture has to be made anew, out of `Still`.
  bool Fits(const DrawList& frame, int width, int height);
  /// Puts the picture into its place.
  void Show(unsigned framebuffer) const {
    if (keptPixels > 0) Copy(picture->Framebuffer(), framebuffer);
  }
  /// Keeps what has been drawn so far.
  void Keep(unsigned framebuffer) const {
    if (keptPixels > 0) Copy(framebuffer, picture->Framebuffer());
  }
  /// Nothing stays as it was, whatever the next frame looks like.
  void Forget() { triangles.clear(); }

  /// What the frame draws into the picture, and what it draws over it. Both have all masks, and none of the vertices.
  const DrawList& Still() const { return still; }
  const DrawList& Moving() const { return moving; }

 private:
  struct Triangle {
    bool Calm() const;

    uint64_t shape = 0, look = 0;  ///< Stand for its place and picture, and for its colour and material.
    Rect box;
    int steady = 0;  ///< For how many frames it has looked the same,
    int before = 0;  ///< and for how many it did so before it changed its colour.
    bool mask = false, kept = false;
  };
  using Boxes = std::vector<Rect>;

  void Read(const DrawList& frame);
  /// Stands for what the texture shows.
  uint64_t LookOf(unsigned texture);
  /// Follows the triangles from the last frame to this one; false when one that was kept is gone or has changed.
  bool Follow(const std::vector<Triangle>& last);
  bool LiesOnWhatMoves() const;
  /// What is worth keeping now, and how many pixels that is.
  std::pair<std::vector<bool>, float> Choose() const;
  void Divide(const DrawList& frame);
  void Copy(unsigned from, unsigned to) const;

  std::unique_ptr<Target> picture;
  std::vector<Triangle> triangles;
  float keptPixels = 0;
  int frames = 0;  ///< Since it was last chosen what to keep.
  uint64_t newLooks = 0;
  DrawList still, moving;
};

}  // namespace engine
